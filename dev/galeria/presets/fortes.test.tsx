/*
 * Runs the shared effect trials over the FORTES, NO_CARTAO and CLASSICOS lists.
 */
import { CLASSICOS } from '../../../renderer/src/lib/fx/presets/classicos/fichas.ts'
import { FORTES } from '../../../renderer/src/lib/fx/presets/fortes/fichas.ts'
import { NO_CARTAO } from '../../../renderer/src/lib/fx/presets/noCartao/fichas.ts'
import { provarEfeitos } from '../efeitos/provas.ts'

provarEfeitos([...FORTES, ...NO_CARTAO, ...CLASSICOS])
