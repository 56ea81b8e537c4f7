/*
 * Lets the user try profile effects on a preview and put one on their profile. Efeitos holds the
 * current try-on as a Prova; choosing a tile or a colour phase goes through provar, which replaces
 * it and replays the entrance. Nothing is saved until Usar writes the effect and its phase to the
 * configuration. The tiles and Usar read that configuration themselves, so their "in use" marks
 * follow it without props from above.
 */
import { memo, startTransition, useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { type Ficha, RARIDADES } from '../../../lib/fx/ficha.ts'
import { EFEITO_POR_ID, resolverEfeito } from '../../../lib/fx/presets/index.ts'
import { efeitosDaLoja, marcasDoEfeito, nomesDasFases, ORDEM_RARIDADE } from '../../../lib/loja/efeitos.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { usePalco } from '../../../lib/loja/usePalco.ts'
import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Radio, Radios } from '../../base/controles/Radio.tsx'
import { IconSparkles } from '../../icons/index.ts'
import { EfeitoOpcao } from '../../perfil/efeito/EfeitoOpcao.tsx'
import { daRaridade, Raridade } from '../../perfil/efeito/Raridade.tsx'
import { tingido } from '../../perfil/selos/tingido.ts'
import { Secao } from '../pecas/blocos.tsx'
import { Provador } from '../pecas/Provador.tsx'
import './Efeitos.css'

interface Prova {
  id: string
  /**
   * Index into the names from nomesDasFases. Undefined means no phase was picked, and 0 is a valid
   * phase, so test against undefined and not for truthiness.
   */
  fase?: number
  /** It was put on the profile since it was chosen. */
  usado?: true
}

/**
 * Compares the resolved effect and not the raw setting, so the tiles, the first selection and Usar
 * agree on what is in use.
 */
const useEfeitoAtual = () => useConfig((c) => resolverEfeito(c.efeito))

/** The tab is painted first, and its tiles follow. A deferred value alone would still make it into the first frame. */
function useJaPintou(): boolean {
  const [pintou, setPintou] = useState(false)
  useEffect(() => {
    // The frame callback starts a transition, so rendering the tiles can be interrupted by more
    // urgent updates such as a click. The cleanup cancels the frame if the tab closes before it
    // runs.
    const quadro = requestAnimationFrame(() => startTransition(() => setPintou(true)))
    return () => cancelAnimationFrame(quadro)
  }, [])
  return pintou
}

/**
 * With memo, choosing another effect renders just the two tiles whose ativo changes. This relies
 * on onProvar keeping its identity, which is why provar is wrapped in useCallback; an inline
 * function would render the whole grid on each click.
 */
const Opcao = memo(function Opcao({
  ficha,
  ativo,
  onProvar,
}: {
  ficha: Ficha
  ativo: boolean
  onProvar: (prova: Prova) => void
}) {
  // Looks at the effect alone. A tile stays marked even when a different phase of the same effect
  // is being tried, a case Usar tells apart.
  const emUso = useEfeitoAtual() === ficha.id
  return (
    <EfeitoOpcao efeito={ficha} ativo={ativo} selo={emUso && 'em uso'} onEscolher={() => onProvar({ id: ficha.id })} />
  )
})

function Grade({
  lista,
  escolhido,
  onProvar,
}: {
  lista: readonly Ficha[]
  escolhido: string
  onProvar: (prova: Prova) => void
}) {
  const [filtro, setFiltro] = useState<Ficha['raridade'] | null>(null)
  // Only the tiles wait for the first paint. The counts below use lista, so the filter row shows
  // its final numbers from the start.
  const pronta = useJaPintou() ? lista : []
  // Serves as both label and test: a count of 0 is falsy, so filter(quantos) leaves out rarities
  // without effects. The counts ignore the chosen filter and don't change when it does.
  const quantos = (raridade: Ficha['raridade']) => lista.filter((ficha) => ficha.raridade === raridade).length
  return (
    <div className="loja-efeitos-lista">
      <Radios rotulo="Raridade" className="loja-opcoes">
        <Radio marcado={!filtro} onEscolher={() => setFiltro(null)}>
          Todos <small>{lista.length}</small>
        </Radio>
        {ORDEM_RARIDADE.filter(quantos).map((raridade) => (
          <Radio
            key={raridade}
            {...daRaridade(raridade)}
            marcado={filtro === raridade}
            onEscolher={() => setFiltro(raridade)}
          >
            {RARIDADES[raridade]} <small>{quantos(raridade)}</small>
          </Radio>
        ))}
      </Radios>
      <div className="loja-efeitos-grade">
        {pronta
          .filter(({ raridade }) => !filtro || raridade === filtro)
          .map((ficha) => (
            <Opcao key={ficha.id} ficha={ficha} ativo={ficha.id === escolhido} onProvar={onProvar} />
          ))}
      </div>
    </div>
  )
}

function Usar({ prova: { id, fase, usado }, onUsado }: { prova: Prova; onUsado: () => void }) {
  const faseGuardada = useConfig((c) => c.efeitoOpcoes?.['fase'])
  // Without a picked phase, the effect counts as in use whatever phase is saved. With phase 1
  // picked and 0 saved it doesn't, and the button comes back so the new phase can be applied.
  const emUso = useEfeitoAtual() === id && (fase === undefined || fase === faseGuardada)

  function usar() {
    // With no phase picked the options are written as an empty object, not as a fase key holding
    // undefined.
    onConfigChange({ efeito: id, efeitoOpcoes: fase === undefined ? {} : { fase } })
    onUsado()
  }

  if (!emUso)
    return (
      <Botao estilo="cheio" onClick={usar}>
        Usar no meu perfil
      </Botao>
    )
  return (
    <p className="loja-feito" role="status">
      {usado ? 'Pronto, já está no seu perfil.' : 'É o seu efeito agora.'}
    </p>
  )
}

export function Efeitos() {
  const { inicial = '' } = useLoja()
  const admin = useConfig((c) => c.account?.role === 'admin')
  const efeitoAtual = useEfeitoAtual()
  // Kept stable between renders, so each tile gets the same ficha and its memo holds. It is
  // rebuilt only when the admin role changes.
  const lista = useMemo(() => efeitosDaLoja(admin), [admin])
  // The first selection is the effect another tab asked for, if a preset exists, then the one in
  // use, then the first in the list. It is read once on mount, so a later change of inicial
  // doesn't move the selection.
  const [prova, setProva] = useState<Prova>({
    id: EFEITO_POR_ID.has(inicial) ? inicial : efeitoAtual || (lista[0]?.id ?? ''),
  })
  const { chave, ativo, palco, repetir } = usePalco()
  const painel = useRef<HTMLElement>(null)

  const provar = useCallback(
    (nova: Prova) => {
      // The object is replaced, not merged. Choosing a tile drops the phase of the previous
      // effect, and any choice drops usado, so the confirmation text belongs to the last effect
      // applied from here.
      setProva(nova)
      repetir()
      // In a narrow window the try-on stands above the grid, and may have scrolled away.
      if (painel.current && getComputedStyle(painel.current).position !== 'sticky')
        painel.current.scrollIntoView({ block: 'nearest' })
    },
    [repetir],
  )

  // An id with no preset leaves out the try-on panel, but the grid still renders and another
  // effect can be chosen.
  const ficha = EFEITO_POR_ID.get(prova.id)
  const fases = ficha ? nomesDasFases(ficha) : []
  return (
    <Secao
      titulo="Efeitos de perfil"
      nota="Todos os efeitos de hoje são grátis e continuam grátis. Clique para experimentar no seu cartão; os exclusivos do Murel+ chegam junto com os novos drops."
    >
      <div className="loja-efeitos">
        {ficha && (
          <aside ref={painel} className="loja-prova" aria-label="Provador" data-escuro {...tingido(ficha.cor)}>
            <div className="loja-palco" {...palco}>
              <Provador efeito={ficha.id} fase={prova.fase} chave={chave} ativo={ativo} />
            </div>
            <div className="loja-prova-texto">
              <h3>
                {ficha.nome} <Raridade raridade={ficha.raridade} />
              </h3>
              <p className="loja-nota">{ficha.descricao}</p>
              {fases.length > 1 && (
                <Radios rotulo="Fase de cor" className="loja-opcoes">
                  {fases.map((nome, fase) => (
                    <Radio key={nome} marcado={fase === prova.fase} onEscolher={() => provar({ id: ficha.id, fase })}>
                      {nome}
                    </Radio>
                  ))}
                </Radios>
              )}
              <ul className="loja-fila">
                {marcasDoEfeito(ficha).map((marca) => (
                  <li key={marca} className="loja-marca">
                    {marca}
                  </li>
                ))}
              </ul>
              <div className="loja-fila">
                <Usar prova={prova} onUsado={() => setProva({ ...prova, usado: true })} />
                <Botao onClick={repetir}>Repetir a entrada</Botao>
              </div>
              <span className="loja-gratis">
                <IconSparkles size={14} /> Grátis
              </span>
            </div>
          </aside>
        )}
        <Grade lista={lista} escolhido={prova.id} onProvar={provar} />
      </div>
    </Secao>
  )
}
