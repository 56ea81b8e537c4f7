// Keys and mouse buttons as Windows' virtual-key codes, which is how the system-wide watcher sees them.

export const SHIFT = 16
export const CTRL = 17
export const ALT = 18
export const MAIOR_COMBO = 4

const F1 = 112
const F24 = 135

const ORDEM: Record<number, number> = { [CTRL]: 0, [SHIFT]: 1, [ALT]: 2 }
const DEPOIS = 9

/** Punctuation is named as printed on the Brazilian ABNT2 keyboard. */
const NOMES: Record<number, string> = {
  ...{ 1: 'Botão esquerdo', 2: 'Botão direito', 4: 'Botão do meio', 5: 'Mouse 4', 6: 'Mouse 5' },
  ...{ 8: 'Backspace', 9: 'Tab', 13: 'Enter', 16: 'Shift', 17: 'Ctrl', 18: 'Alt', 19: 'Pause', 20: 'Caps Lock' },
  ...{ 27: 'Esc', 32: 'Espaço', 33: 'Page Up', 34: 'Page Down', 35: 'End', 36: 'Home' },
  ...{ 37: '←', 38: '↑', 39: '→', 40: '↓', 45: 'Insert', 46: 'Delete', 91: 'Windows', 92: 'Windows', 93: 'Menu' },
  ...Object.fromEntries(Array.from({ length: 10 }, (_, n) => [96 + n, `Num ${n}`])),
  ...{ 106: 'Num *', 107: 'Num +', 109: 'Num -', 110: 'Num ,', 111: 'Num /', 194: 'Num .' },
  ...{ 144: 'Num Lock', 145: 'Scroll Lock' },
  ...{ 186: 'Ç', 187: '=', 188: ',', 189: '-', 190: '.', 191: ';', 192: "'", 193: '/' },
  ...{ 219: '´', 220: ']', 221: '[', 222: '~', 226: '\\' },
}

/** Left and right modifiers are one key each. */
const MODIFICADORES: Record<string, number> = { Control: CTRL, Shift: SHIFT, Alt: ALT, AltGraph: ALT }

/** The left and right buttons are missing on purpose: they can never be a shortcut. */
const BOTOES: Record<number, number> = { 1: 4, 3: 5, 4: 6 }

export const teclaValida = (v: unknown): v is number => typeof v === 'number' && Number.isInteger(v) && v > 0 && v < 255

export const ehTeclaF = (vk: number): boolean => vk >= F1 && vk <= F24

/** Ctrl, Shift, Alt, then the others as they came. */
export const ordenar = (vks: readonly number[]): number[] =>
  vks.toSorted((a, b) => (ORDEM[a] ?? DEPOIS) - (ORDEM[b] ?? DEPOIS))

export function nomeDaTecla(vk: number): string {
  const letra = String.fromCharCode(vk)
  if (/[0-9A-Z]/.test(letra)) return letra
  return NOMES[vk] ?? (ehTeclaF(vk) ? `F${vk - F1 + 1}` : `Tecla ${vk}`)
}

export const nomeDoAtalho = (vks: readonly number[] = []): string => ordenar(vks).map(nomeDaTecla).join(' + ')

/** A button's hint, with its shortcut if it has one. */
export const comAtalho = (dica: string, vks: readonly number[]): string =>
  vks.length ? `${dica} (${nomeDoAtalho(vks)})` : dica

export const vkDoTeclado = ({ key, keyCode }: { key: string; keyCode: number }): number | null =>
  MODIFICADORES[key] ?? (teclaValida(keyCode) ? keyCode : null)

export const vkDoMouse = (botao: number): number | null => BOTOES[botao] ?? null

/** Whether a combination is held. An empty one never is. */
export const bate = (vks: readonly number[], apertadas: ReadonlySet<number>): boolean =>
  vks.length > 0 && vks.every((vk) => apertadas.has(vk))
