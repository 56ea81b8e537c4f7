import { dragoes } from '../enderecos.ts'

/** The game's data on CommunityDragon, a folder for each language. */
export const RAIZ = `${dragoes.comunidade}/latest/plugins/rcp-be-lol-game-data/global`

/** Pages know only this address; the privileged process may fetch the picture elsewhere. */
export const iconeCampeao = (id: number): string => `${RAIZ}/default/v1/champion-icons/${id}.png`
