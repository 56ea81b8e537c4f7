import { type FocusEvent, useEffect, useRef } from 'react'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useNovidades } from '../../../lib/novidades/useNovidades.ts'
import { useVersao } from '../../../lib/pagina/useVersao.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconSparkles, IconX } from '../../icons/index.ts'
import './AvisoNovidades.css'

const DURACAO_MS = 12_000

function Aviso({ versao }: { versao: string }) {
  const fechar = useNovidades((n) => n.fecharAviso)
  const marcarVista = useNovidades((n) => n.marcarVista)
  const mudar = useNavegacao((n) => n.mudar)
  const focoAnterior = useRef<HTMLElement>(null)

  // Left alone it marks nothing as seen: the rail's dot stays.
  useEffect(() => {
    const relogio = setTimeout(fechar, DURACAO_MS)
    return () => clearTimeout(relogio)
  }, [fechar])

  function lembrar({ currentTarget, relatedTarget }: FocusEvent) {
    if (relatedTarget instanceof HTMLElement && !currentTarget.contains(relatedTarget)) {
      focoAnterior.current = relatedTarget
    }
  }

  function sair() {
    focoAnterior.current?.focus()
    fechar()
  }

  function ver() {
    sair()
    mudar({ novidadesAbertas: true })
  }

  function dispensar() {
    sair()
    marcarVista()
  }

  return (
    <div className="aviso-novidades" role="status" onFocus={lembrar}>
      <IconSparkles size={20} />
      <p>
        O Murel foi atualizado para a <strong>{versao}</strong>.
      </p>
      <Botao estilo="cheio" tamanho="pequeno" onClick={ver}>
        Ver novidades
      </Botao>
      <BotaoIcone rotulo="Dispensar" onClick={dispensar}>
        <IconX />
      </BotaoIcone>
    </div>
  )
}

/** Tells of an update, once the notes of this very version are out. It stays out of a shared screen. */
export function AvisoNovidades() {
  const versaoApp = useVersao()
  const pendente = useNovidades((n) => n.naoLida && !n.avisoFechado && n.atual?.version === versaoApp)
  const coberto = useNavegacao((n) => n.novidadesAbertas || n.settingsOpen)
  const sharing = useChamada((c) => c.sharing)
  return pendente && !coberto && !sharing && <Aviso versao={versaoApp} />
}
