import { type ComponentProps, useRef } from 'react'
import { useApi } from '../../../lib/estado/escopo.ts'
import { useFocoRetomado } from '../../../lib/pagina/foco.ts'
import { useCapa } from '../../../lib/perfil/capas.ts'
import { useEdicao } from '../../../lib/perfil/useEdicao.ts'
import { onConfigChange, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Imagem } from '../../base/Imagem.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { useVisual } from './useVisual.ts'

interface Props extends ComponentProps<typeof Botao> {
  accept: string
  onArquivo: (arquivo: File) => void
}

function EscolherArquivo({ accept, onArquivo, ...botao }: Props) {
  const seletor = useRef<HTMLInputElement>(null)
  return (
    <>
      <Botao tamanho="pequeno" {...botao} onClick={() => seletor.current?.click()} />
      <input
        ref={seletor}
        type="file"
        hidden
        accept={accept}
        onChange={({ target }) => {
          const arquivo = target.files?.[0]
          // Or the same file couldn't be picked again.
          target.value = ''
          if (arquivo) onArquivo(arquivo)
        }}
      />
    </>
  )
}

function Foto() {
  const { nome, avatar, cor } = useVisual()
  const ocupada = useEdicao((e) => e.fotoOcupada)
  const trocar = useEdicao((e) => e.trocarFoto)
  const linha = useRef<HTMLDivElement>(null)
  useFocoRetomado(linha)
  return (
    <div ref={linha} className="cfg-perfil-midia">
      <Avatar name={nome} src={avatar} cor={cor} size={64} />
      <strong>Foto</strong>
      <p className="cfg-dica">PNG, JPG ou WebP. Ela é recortada em círculo.</p>
      <div>
        <EscolherArquivo accept="image/*" ocupado={ocupada} onArquivo={trocar}>
          {ocupada ? 'Processando…' : 'Trocar foto'}
        </EscolherArquivo>
        {avatar && (
          <Botao estilo="nu" tamanho="pequeno" onClick={() => onConfigChange({ avatar: '' })}>
            Remover
          </Botao>
        )}
      </div>
    </div>
  )
}

function Capa() {
  const { corAtual } = useVisual()
  const capa = useConfig((c) => c.capa)
  const imagem = useCapa(useApi(), capa)
  const ocupada = useEdicao((e) => e.capaOcupada)
  const trocar = useEdicao((e) => e.trocarCapa)
  const linha = useRef<HTMLDivElement>(null)
  useFocoRetomado(linha)
  const convite = capa ? 'Trocar capa' : 'Escolher capa'
  return (
    <div ref={linha} className="cfg-perfil-midia">
      <span className="cfg-perfil-capa" style={{ background: corAtual }}>
        <Imagem fontes={[imagem]} />
      </span>
      <strong>Capa</strong>
      <p className="cfg-dica">PNG, JPG, WebP ou GIF — o GIF anima no cartão.</p>
      <div>
        <EscolherArquivo
          accept="image/png,image/jpeg,image/webp,image/gif"
          title="PNG, JPG, WebP ou GIF — o GIF anima no cartão"
          ocupado={ocupada}
          onArquivo={trocar}
        >
          {ocupada ? 'Subindo…' : convite}
        </EscolherArquivo>
        {capa && (
          <Botao estilo="nu" tamanho="pequeno" onClick={() => onConfigChange({ capa: '' })}>
            Tirar capa
          </Botao>
        )}
      </div>
    </div>
  )
}

export function FotoECapa() {
  const erro = useEdicao((e) => e.erroDeMidia)
  return (
    <>
      {erro && <Alerta aVista>{erro}</Alerta>}
      <Foto />
      <Capa />
    </>
  )
}
