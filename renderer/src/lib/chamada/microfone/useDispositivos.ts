import { useCallback, useEffect, useState } from 'react'

/** The machine's microphones and outputs, kept current while the component lives. */
export function useDispositivos() {
  const [todos, setTodos] = useState<readonly MediaDeviceInfo[]>()
  const loadDevices = useCallback(() => navigator.mediaDevices.enumerateDevices().then(setTodos, () => {}), [])

  useEffect(() => {
    loadDevices()
    navigator.mediaDevices.addEventListener('devicechange', loadDevices)
    return () => navigator.mediaDevices.removeEventListener('devicechange', loadDevices)
  }, [loadDevices])

  const inputs = todos?.filter(({ kind }) => kind === 'audioinput')
  return {
    /** Undefined until the platform has answered, like `outputs`. */
    inputs,
    outputs: todos?.filter(({ kind }) => kind === 'audiooutput'),
    /** Devices have no names until the microphone was allowed once. */
    needPerm: inputs?.every(({ label }) => !label) ?? false,
    outputSupported: 'setSinkId' in HTMLMediaElement.prototype,
    async grant(): Promise<void> {
      const stream = await navigator.mediaDevices.getUserMedia({ audio: true }).catch(() => null)
      for (const track of stream?.getTracks() ?? []) track.stop()
      await loadDevices()
    },
  }
}
