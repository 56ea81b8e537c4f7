/** The official server's own watch-together rooms. */
export const TV_ROOMS: readonly { id: string; label: string }[] = [
  { id: 'youtube', label: 'YouTube' },
  { id: 'cinema', label: 'Cinema' },
]

/** Whether a room belongs to a direct conversation or a group, and so to no server. */
export const isConversa = (room: string | null | undefined): boolean => /^(dm|grupo)_/.test(room ?? '')

export const ehTvFixa = (id: string): boolean => TV_ROOMS.some((sala) => sala.id === id)
