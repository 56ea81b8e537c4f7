import { type ChangeEvent, useRef } from 'react'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import {
  aplicarFundo,
  ESCURO_MAX,
  ESCURO_MIN,
  esquecerFundoSalvo,
  type Fundo,
  normalizarFundo,
  prepararImagem,
  temaDe,
  urlDoFundoSalvo,
} from '../../../lib/tema/index.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo } from '../../base/controles/Campo.tsx'
import { Opcao } from './Opcao.tsx'
import './FundoEscolha.css'

interface Props {
  /** The configured choice, whatever it holds. */
  fundo: unknown
  tema: string
  onFundo: (fundo: Fundo) => void
}

/** What lies behind the app: the theme's art, only its colour, or a picture of the user's own. */
export function FundoEscolha({ fundo, tema, onFundo }: Props) {
  const { tipo, escuro } = normalizarFundo(fundo)
  const { dado: imagem, mostrar: setImagem } = useCarga(urlDoFundoSalvo)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const seletor = useRef<HTMLInputElement>(null)

  async function escolher({ target }: ChangeEvent<HTMLInputElement>) {
    const arquivo = target.files?.[0]
    // Emptied, so that the same file can be picked again.
    target.value = ''
    if (!arquivo) return
    const usada = await fazer(async () => {
      await murelApp.salvarFundo(await prepararImagem(arquivo))
      const url = await urlDoFundoSalvo({ recarregar: true })
      setImagem(url)
      // The choice may stay the same while the picture behind the app is another.
      aplicarFundo({ tipo: 'proprio', escuro }, url)
      onFundo({ tipo: 'proprio', escuro })
    })
    if (!usada) setErro((texto) => texto || 'Não consegui usar essa imagem.')
  }

  const remover = () =>
    fazer(async () => {
      await murelApp.apagarFundo()
      esquecerFundoSalvo()
      setImagem(undefined)
      onFundo({ tipo: 'tema', escuro })
    })

  const opcao = (este: Fundo['tipo']) => ({
    escolhida: este === tipo,
    onClick: () => onFundo({ tipo: este, escuro }),
  })
  return (
    <>
      <div className="fundos">
        <Opcao nome="Do tema" descricao="a arte ou a animação do tema" {...opcao('tema')}>
          <AmostraDoTema id={tema} />
        </Opcao>
        <Opcao nome="Só a cor" descricao="sem imagem, mais limpo" {...opcao('liso')}>
          <span className="opcao-amostra" />
        </Opcao>
        <Opcao
          nome="Sua imagem"
          descricao={imagem ? 'a que você escolheu' : 'escolha uma abaixo'}
          disabled={!imagem}
          {...opcao('proprio')}
        >
          <span
            className="opcao-amostra fundos-propria"
            style={imagem ? { backgroundImage: `url("${imagem}")` } : {}}
          />
        </Opcao>
      </div>

      <div className="fundos-acoes">
        <input
          ref={seletor}
          type="file"
          hidden
          accept="image/png,image/jpeg,image/webp,image/gif,image/bmp,image/avif"
          onChange={escolher}
        />
        <Botao estilo="cheio" ocupado={ocupado} onClick={() => seletor.current?.click()}>
          {ocupado ? 'Preparando…' : imagem ? 'Trocar imagem' : 'Escolher imagem'}
        </Botao>
        {imagem && (
          <Botao disabled={ocupado} onClick={remover}>
            Remover
          </Botao>
        )}
        {erro && <p role="alert">{erro}</p>}
      </div>

      {tipo === 'proprio' && imagem && (
        <Campo
          rotulo="Escurecer a imagem"
          dica={`${Math.round(escuro * 100)}% · mais escuro deixa o chat mais fácil de ler`}
        >
          {(ligacao) => (
            <input
              {...ligacao}
              type="range"
              min={ESCURO_MIN}
              max={ESCURO_MAX}
              step={0.05}
              value={escuro}
              disabled={ocupado}
              onChange={(e) => onFundo({ tipo, escuro: e.target.valueAsNumber })}
            />
          )}
        </Campo>
      )}
      <p className="cfg-dica">
        As cores continuam sendo as do tema. Com uma imagem sua, os temas animados ficam parados no fundo; volte para
        "Do tema" para ver a animação.
      </p>
    </>
  )
}

/** The scene art in the theme's hue; the light and plain themes have soft lights in its place. */
function AmostraDoTema({ id }: { id: string }) {
  const { claro, liso, fundo } = temaDe(id)
  if (!claro && !liso) return <span className="opcao-amostra fundos-arte" />
  const [luz, baixo, alto] = fundo?.cores ?? []
  const background = luz
    ? `radial-gradient(at 100% 0, ${luz}aa, transparent 70%), linear-gradient(${alto}, ${baixo})`
    : `radial-gradient(at 100% 0, rgb(var(--accent-rgb) / ${claro ? 0.12 : 0.18}), transparent 70%), var(--bg-0)`
  return <span className="opcao-amostra" style={{ background }} />
}
