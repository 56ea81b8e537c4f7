// What the other team threatens with, and what to buy against it.
import type { CampeaoDoPatch, ItemDoPatch, Tabela } from '#comum/lol/patch.ts'
import { type Item, listarPorId } from './tabela.ts'

const COMO_SE_DIZ: Record<string, string> = {
  AD: 'dano físico',
  AP: 'dano mágico',
  Healing: 'cura',
  CC: 'controle de grupo',
  StrongCC: 'CC pesado',
  HighHealth: 'muita vida',
  HighArmor: 'muita armadura',
  HighMR: 'muita resistência mágica',
  LowArmor: 'pouca armadura',
  LowMR: 'pouca resistência mágica',
  Crit: 'crítico',
  Attacks: 'ataque básico',
  BurstDamage: 'dano explosivo',
  Engage: 'iniciação',
  LongRange: 'alcance',
  Immobile: 'pouca mobilidade',
  Shields: 'escudo',
  Slows: 'lentidão',
  Kiting: 'kite',
  NoSustain: 'pouco sustento',
}

export const nomeDoSinal = (sinal: string): string => COMO_SE_DIZ[sinal] ?? sinal

const ehTanque = ({ dur = 0 }: CampeaoDoPatch) => dur >= 2
const comDano = (time: CampeaoDoPatch[], tipo: CampeaoDoPatch['dano']) =>
  time.filter(({ dano }) => dano === tipo).length

/** The strength of each threat, above 0 and up to 1. */
function lerComposicao(inimigos: CampeaoDoPatch[]): Map<string, number> {
  const n = inimigos.length
  const noPapel = (papel: string) => inimigos.filter(({ papeis }) => papeis?.includes(papel)).length / n
  const media = (campo: 'cc' | 'dur' | 'mob') =>
    inimigos.reduce((soma, campeao) => soma + (campeao[campo] ?? 0), 0) / (3 * n)
  const aPartirDe = (menor: number, valor: number) => (valor >= menor ? valor : 0)
  const misto = comDano(inimigos, 'kMixed') / 2
  const sinais = {
    AD: (comDano(inimigos, 'kPhysical') + misto) / n,
    AP: (comDano(inimigos, 'kMagic') + misto) / n,
    Healing: inimigos.filter(({ cura }) => cura).length / n,
    CC: aPartirDe(0.45, media('cc')),
    StrongCC: aPartirDe(0.62, media('cc')),
    HighHealth: aPartirDe(0.45, media('dur')),
    HighArmor: 0.8 * aPartirDe(0.45, media('dur')),
    Crit: noPapel('marksman'),
    Attacks: noPapel('marksman'),
    BurstDamage: noPapel('assassin'),
    Engage: aPartirDe(0.5, media('mob')),
    Immobile: media('mob') <= 0.3 ? 1 - media('mob') : 0,
  }
  return new Map(Object.entries(sinais).filter(([, forca]) => forca > 0))
}

export function serveParaMim({ perfil }: ItemDoPatch, eu: CampeaoDoPatch | undefined): boolean {
  if (!eu) return true
  if (perfil === 'tanque') return ehTanque(eu)
  return perfil !== (eu.dano === 'kMagic' ? 'fisico' : 'magico')
}

export type ItemContra = Item & { nota: number; motivos: string[] }

interface Pergunta {
  inimigos: CampeaoDoPatch[]
  eu: CampeaoDoPatch | undefined
  itens: Tabela['itens']
  jaNaBuild?: number[]
  quantos?: number
}

/** The best answers, those that cover a new threat first. */
export function sugerirContra({ inimigos, eu, itens, jaNaBuild = [], quantos = 3 }: Pergunta): ItemContra[] {
  const sinais = lerComposicao(inimigos)
  const candidatos = listarPorId(itens)
    .filter((item) => !jaNaBuild.includes(item.id) && serveParaMim(item, eu))
    .flatMap((item) => {
      const motivos = item.contra?.filter((sinal) => sinais.has(sinal)) ?? []
      const nota = motivos.reduce((soma, sinal) => soma + (sinais.get(sinal) ?? 0), 0)
      return motivos.length ? { ...item, motivos, nota } : []
    })
    .sort((a, b) => b.nota - a.nota)

  const cobertos = new Set<string>()
  const novidades = candidatos.filter(({ motivos }) => {
    const antes = cobertos.size
    for (const sinal of motivos) cobertos.add(sinal)
    return cobertos.size > antes
  })
  return [...new Set([...novidades, ...candidatos])].slice(0, quantos)
}

export function resumirComposicao(inimigos: CampeaoDoPatch[]): string | null {
  if (!inimigos.length) return null
  const [fisicos, magicos] = [comDano(inimigos, 'kPhysical'), comDano(inimigos, 'kMagic')]
  const curam = inimigos.filter(({ cura }) => cura).length
  const tanques = inimigos.filter(ehTanque).length
  const maioria = fisicos > magicos ? `${fisicos} de dano físico` : `${magicos} de dano mágico`
  return [
    fisicos === magicos ? 'dano dividido' : maioria,
    curam > 0 && (curam > 1 ? 'muita cura' : 'cura'),
    tanques > 1 && `${tanques} tanques`,
  ]
    .filter(Boolean)
    .join(' · ')
}
