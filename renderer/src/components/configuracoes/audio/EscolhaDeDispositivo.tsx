import { Campo } from '../../base/controles/Campo.tsx'

interface Props {
  rotulo: string
  /** What a device is called while the platform hides its name. */
  semNome: string
  dispositivos: readonly MediaDeviceInfo[] | undefined
  valor: string
  disabled?: boolean
  onMudar: (deviceId: string) => void
}

export function EscolhaDeDispositivo({ rotulo, semNome, dispositivos, valor, disabled = false, onMudar }: Props) {
  // Without its own option it would pass for the default, which then couldn't be chosen.
  const sumiu = valor && !dispositivos?.some(({ deviceId }) => deviceId === valor)
  return (
    <Campo rotulo={rotulo}>
      {(ligacao) => (
        <select {...ligacao} value={valor} disabled={disabled} onChange={(e) => onMudar(e.target.value)}>
          <option value="">Padrão do sistema</option>
          {dispositivos?.map(({ deviceId, label }) => (
            <option key={deviceId} value={deviceId}>
              {label || semNome}
            </option>
          ))}
          {sumiu && (
            <option value={valor} disabled>
              {dispositivos ? 'Dispositivo desconectado' : semNome}
            </option>
          )}
        </select>
      )}
    </Campo>
  )
}
