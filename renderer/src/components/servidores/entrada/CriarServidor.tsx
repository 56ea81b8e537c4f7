import { useState } from 'react'
import { MAIOR_NOME } from '#comum/tipos/gestao.ts'
import type { Requisitos } from '#comum/tipos/servidores.ts'
import { ouAcharNaLista } from '../../../lib/api/ouAchar.ts'
import { useApi, useEscopo } from '../../../lib/estado/escopo.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import { Formulario } from '../../base/dialogos/Formulario.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { IconLock } from '../../icons/index.ts'
import type { PropsDoPasso } from './passo.ts'

function OQueFalta({ falta, onFechar }: { falta: string[]; onFechar: () => void }) {
  return (
    <Formulario ocupado={false} onEnviar={onFechar}>
      <p>Para criar um servidor, sua conta precisa de:</p>
      <ul className="novo-servidor-falta">
        {falta.map((requisito) => (
          <li key={requisito}>
            <IconLock />
            {requisito}
          </li>
        ))}
      </ul>
      <small className="campo-nota">
        {
          'Isso existe para que todo servidor tenha um dono identificável. Selo azul e verificação em duas etapas ficam em Configurações > Segurança.'
        }
      </small>
      <div className="acoes">
        <Botao type="submit">Fechar</Botao>
      </div>
    </Formulario>
  )
}

function Batismo({
  termos,
  operacao: { ocupado, erro, fazer },
  onFechar,
  onPronto,
}: PropsDoPasso & Pick<Requisitos, 'termos'>) {
  const { api, ler } = useEscopo()
  const [nome, setNome] = useState('')
  const [aceitou, setAceitou] = useState(false)

  async function criar() {
    const batismo = nome.trim()
    const { id } = await ouAcharNaLista(async () => (await api.criarServidor(batismo, termos)).servidor, {
      ver: () => ler(useServidores).servidores,
      reler: ler(useServidores).recarregar,
      serve: (servidor) => servidor.souDono && servidor.nome === batismo,
    })
    await onPronto(id)
  }

  return (
    <Formulario ocupado={ocupado} onEnviar={() => fazer(criar)}>
      <CampoDeTexto
        rotulo="Nome do servidor"
        data-initial-focus
        required
        maxLength={MAIOR_NOME}
        placeholder="ex.: Clube do CS"
        value={nome}
        onMudar={setNome}
      />
      <p>
        O servidor nasce <strong>não verificado</strong>: não aparece em buscas, só entra quem você convidar, e quem
        entra vê que ele é gerido por você.
      </p>
      <label className="novo-servidor-termos">
        <input type="checkbox" checked={aceitou} onChange={(e) => setAceitou(e.target.checked)} />
        Sou responsável pelo que acontece neste servidor e vou moderá-lo. Sei que o Murel pode suspendê-lo se receber
        denúncias procedentes ou ordem legal.
      </label>
      {erro && <Alerta>{erro}</Alerta>}
      <div className="acoes">
        <Botao onClick={onFechar}>Cancelar</Botao>
        <Botao type="submit" estilo="cheio" disabled={!aceitou || !nome.trim()} ocupado={ocupado}>
          {ocupado ? 'Criando…' : 'Criar servidor'}
        </Botao>
      </div>
    </Formulario>
  )
}

export function CriarServidor(passo: PropsDoPasso) {
  const { dado: requisitos, falha, recarregar } = useCarga(useApi().requisitosServidor)
  if (!requisitos)
    return falha ? <Falha texto={falha} onTentar={recarregar} /> : <Carregando texto="Conferindo sua conta…" />
  if (!requisitos.podeCriar) return <OQueFalta falta={requisitos.falta} onFechar={passo.onFechar} />
  return <Batismo {...passo} termos={requisitos.termos} />
}
