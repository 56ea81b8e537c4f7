import { HORROR } from '../../../renderer/src/lib/fx/presets/horror/fichas.ts'
import { provarEfeitos } from '../efeitos/provas.ts'

provarEfeitos(HORROR)
