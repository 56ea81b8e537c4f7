/*
 * A workbench where one effect plays on a card while its place, quality ceiling, options and
 * signals are changed. `Efeitos` holds the choices. Some signals are merged into the person's
 * profile through ESTADOS, some alter how the effect is played, and others go out through
 * `useSinais` to state that lives outside React's tree. `Faixas` lists the presets as member rows,
 * to try their hover effects.
 */
import { useEffect, useMemo, useRef, useState } from 'react'
import { Botao } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { Campo } from '../../../renderer/src/components/base/controles/Campo.tsx'
import { HoverFxMembros } from '../../../renderer/src/components/membros/HoverFxMembros.tsx'
import '../../../renderer/src/components/membros/MembersPanel.css'
import { EfeitoEmVideo } from '../../../renderer/src/components/perfil/efeito/EfeitoEmVideo.tsx'
import { EfeitoMotor } from '../../../renderer/src/components/perfil/efeito/EfeitoMotor.tsx'
import { publicarAmbiente } from '../../../renderer/src/lib/fx/ambiente.ts'
import { normalizarOpcoes, type OpcaoDoEfeito, type Opcoes } from '../../../renderer/src/lib/fx/ficha.ts'
import type { Nivel } from '../../../renderer/src/lib/fx/motor/qualidade.ts'
import { informarOrcamento, useOrcamento } from '../../../renderer/src/lib/fx/orcamento.ts'
import { EFEITOS } from '../../../renderer/src/lib/fx/presets/index.ts'
import type { Membro } from '../../../renderer/src/lib/presenca/membros.ts'
import { Cartao, CONTEXTOS, DONA, FICHAS, type Onde, porNaChamada } from '../efeitos/Cartao.tsx'
import { ENSAIO } from '../efeitos/ensaio.ts'

export const titulo = 'Efeitos do cartão'

/**
 * A value of any type with the name shown for it, in the order in which the select lists them.
 */
type Alternativas<T> = readonly (readonly [valor: T, nome: string])[]

const NIVEIS: Alternativas<Nivel> = [
  ['ultra', 'Ultra'],
  ['medio', 'Médio'],
  ['baixo', 'Baixo'],
]
const LUGARES: Alternativas<Onde> = [
  ['miniatura', 'Miniatura'],
  ['previa', 'Prévia'],
  ['compacto', 'Cartão compacto'],
  ['completo', 'Perfil completo'],
]

/** What each state adds to the owner's profile. */
const ESTADOS: Record<string, Partial<Membro>> = {
  Jogando: { jogo: 'Counter-Strike 2', atividade: 'Counter-Strike 2' },
  Música: {
    spotify: {
      trackId: 'a',
      name: 'Canção',
      artist: 'Banda',
      cover: null,
      isPlaying: true,
      progressMs: 0,
      durationMs: 0,
    },
  },
  'Ao vivo': { aoVivo: { plataforma: 'twitch', url: '', titulo: 'Subindo de elo', jogo: 'CS2', espectadores: 12 } },
  'Recém-chegada': { recemChegou: true },
}
/**
 * These words are also the lookup keys: `useSinais` and `Efeitos` search for them by exact text,
 * and the rest are keys of ESTADOS. A word changed only here would still toggle its button, but do
 * nothing more.
 */
const SINAIS = [
  'Falando',
  'Mudo',
  ...Object.keys(ESTADOS),
  'Momentos seguidos',
  'Transmitindo',
  'Menos movimento',
  'Pausado',
]

/**
 * A select that can choose values of any type, even whole effect records. The DOM carries only
 * strings, so the options hold positions, and the value is read back from `entre` by index.
 */
function Escolha<T>({
  rotulo,
  entre,
  valor,
  onMudar,
}: {
  rotulo: string
  entre: Alternativas<T>
  valor: T
  onMudar: (valor: T) => void
}) {
  // `valor` is matched by identity, so it must be the very object or primitive listed: 'medio' in
  // NIVEIS gives 1, while an equal copy of a record gives -1 and matches no option. If the chosen
  // index finds nothing, the current value is kept.
  return (
    <Campo rotulo={rotulo}>
      {(ligacao) => (
        <select
          {...ligacao}
          value={entre.findIndex(([este]) => este === valor)}
          onChange={({ target }) => onMudar(entre[target.selectedIndex]?.[0] ?? valor)}
        >
          {entre.map(([, nome], i) => (
            <option key={nome} value={i}>
              {nome}
            </option>
          ))}
        </select>
      )}
    </Campo>
  )
}

function alternativasDe(opcao: OpcaoDoEfeito): Alternativas<Opcoes[string] | undefined> {
  if (opcao.tipo === 'liga')
    return [
      [true, 'Sim'],
      [false, 'Não'],
    ]
  // 'auto' comes first and the phases follow by number, so two names yield the values 'auto', 0
  // and 1.
  if (opcao.tipo === 'fase') return [['auto', 'A sua'], ...opcao.valores.map((nome, i) => [i, nome] as const)]
  return opcao.valores.map(({ id, nome }) => [id, nome])
}

/** Plays the part of the call and of the system. */
function useSinais(ligados: readonly string[]) {
  // Each flag takes its place from the array of words, so both lists must keep the same order.
  const [falando, mudo, transmitindo, menosMovimento] = ['Falando', 'Mudo', 'Transmitindo', 'Menos movimento'].map(
    (sinal) => ligados.includes(sinal),
  )
  // Subscribed to, so that a change made elsewhere runs the second effect again.
  const reduzido = useOrcamento((o) => o.reduzido)
  useEffect(() => {
    // Every value is sent on each change, not only those switched on, so a signal that is turned
    // off is withdrawn as well: the false voice level goes from 0.7 back to 0.
    porNaChamada({ falando, mudo })
    publicarAmbiente({ transmitindo: Boolean(transmitindo) })
    Object.assign(globalThis, { __fxNivelFalso: falando ? 0.7 : 0 })
  }, [falando, mudo, transmitindo])
  // The system's own answer comes back whenever the window's focus changes.
  useEffect(() => {
    // Writes only when the two differ. That restores the chosen setting after another source
    // overwrites it, and stops the effect from setting itself off once they agree.
    if (reduzido !== menosMovimento) informarOrcamento({ reduzido: Boolean(menosMovimento) })
  }, [reduzido, menosMovimento])
}

function Faixas() {
  // The hover layer is given the same element that scrolls the rows, and each row carries its
  // effect's id in `data-efeito`.
  const lista = useRef<HTMLDivElement>(null)
  return (
    <div className="mp" style={{ width: 240, height: 420 }}>
      <div ref={lista} className="mp-scroll">
        <HoverFxMembros scrollRef={lista} />
        {EFEITOS.map(({ id, nome }) => (
          <button key={id} type="button" className="mp-row" data-efeito={id} style={{ height: 44, paddingLeft: 48 }}>
            {nome}
          </button>
        ))}
      </div>
    </div>
  )
}

export default function Efeitos() {
  const [escolhida, setEscolhida] = useState(ENSAIO)
  const [teto, setTeto] = useState<Nivel>('ultra')
  const [onde, setOnde] = useState<Onde>('miniatura')
  // Not cleared when another effect is chosen. The controls show what `normalizarOpcoes` makes of
  // these for the current record, while EfeitoMotor receives them as they are.
  const [opcoes, setOpcoes] = useState<Opcoes>({})
  // Opens paused, so nothing plays until that signal is switched off.
  const [ligados, setLigados] = useState(['Pausado'])
  // Raised to play the effect again. The video takes it as its React key and is mounted anew,
  // while EfeitoMotor gets it as a prop.
  const [chave, setChave] = useState(0)
  useSinais(ligados)

  const seguidos = ligados.includes('Momentos seguidos')
  // Swaps `a` for [1, 1] on copies of the moments, leaving the shared record untouched. Memoised
  // so that the copy keeps its identity between renders; otherwise EfeitoMotor would be handed a
  // new `ficha` each time.
  const ficha = useMemo(() => {
    const momentos = escolhida.momentos.map((momento) => ({ ...momento, a: [1, 1] as const }))
    return seguidos ? { ...escolhida, momentos } : escolhida
  }, [escolhida, seguidos])
  // Merged into a new object, so DONA stays as it is. Signals that ESTADOS lacks, such as
  // 'Pausado', give undefined, which `Object.assign` skips. Where two states set the same field,
  // the one switched on last wins.
  const pessoa: Membro = Object.assign({}, DONA, ...ligados.map((sinal) => ESTADOS[sinal]))
  const pausado = ligados.includes('Pausado')
  const valores = normalizarOpcoes(ficha, opcoes)
  // Builds a new array so that React sees the change, and adds at the end, which keeps the order
  // of switching on that the merge above relies on.
  const alternar = (sinal: string) =>
    setLigados(ligados.includes(sinal) ? ligados.filter((outro) => outro !== sinal) : [...ligados, sinal])

  // The card is keyed by `onde`, so a change of place mounts the card and its effect afresh. A
  // record with a `video` plays through EfeitoEmVideo, which takes no ceiling, options or profile;
  // any other goes to EfeitoMotor.
  return (
    <div className="efeitos">
      <div className="efeitos-mesa">
        <Escolha rotulo="Efeito" entre={FICHAS.map((f) => [f, f.nome])} valor={escolhida} onMudar={setEscolhida} />
        <Escolha rotulo="Onde" entre={LUGARES} valor={onde} onMudar={setOnde} />
        <Escolha rotulo="Nível" entre={NIVEIS} valor={teto} onMudar={setTeto} />
        {Object.entries(ficha.opcoes).map(([nome, opcao]) => (
          <Escolha
            key={nome}
            rotulo={opcao.rotulo}
            entre={alternativasDe(opcao)}
            valor={valores[nome]}
            onMudar={(valor = '') => setOpcoes({ ...opcoes, [nome]: valor })}
          />
        ))}
        <div className="fila">
          {SINAIS.map((sinal) => (
            <button
              key={sinal}
              type="button"
              className="ficha"
              aria-pressed={ligados.includes(sinal)}
              onClick={() => alternar(sinal)}
            >
              {sinal}
            </button>
          ))}
        </div>
        <Botao onClick={() => setChave(chave + 1)}>Tocar de novo</Botao>
      </div>
      <Cartao key={onde} onde={onde} pessoa={pessoa} x={innerWidth - 460} y={110}>
        {ficha.video ? (
          <EfeitoEmVideo key={chave} id={ficha.id} video={ficha.video} pausado={pausado} />
        ) : (
          <EfeitoMotor
            {...{ ficha, teto, chave, pausado, opcoes }}
            contexto={CONTEXTOS[onde]}
            dono={pessoa.name}
            perfil={pessoa}
          />
        )}
      </Cartao>
      <Faixas />
    </div>
  )
}
