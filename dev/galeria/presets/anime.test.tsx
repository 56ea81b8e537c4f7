/*
 * Runs the shared effect trials over the ANIME and SHOUJO lists.
 */
import { ANIME } from '../../../renderer/src/lib/fx/presets/anime/fichas.ts'
import { SHOUJO } from '../../../renderer/src/lib/fx/presets/shoujo/fichas.ts'
import { provarEfeitos } from '../efeitos/provas.ts'

provarEfeitos([...ANIME, ...SHOUJO])
