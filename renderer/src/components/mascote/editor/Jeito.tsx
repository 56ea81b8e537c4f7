import { CORES, GATOS } from '#comum/mascote/gatos.ts'
import { LIMITES } from '#comum/mascote/registro.ts'
import type { Editor } from '../../../lib/mascote/useEditorDoMascote.ts'
import { fotoDoGato } from '../../../lib/presenca/fotoDoGato.ts'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { SeloBot } from '../../base/pessoa/SeloBot.tsx'
import { NomeDoMascote } from '../NomeDoMascote.tsx'
import { VidaDoMascote } from '../VidaDoMascote.tsx'
import { Escolha } from './Escolha.tsx'

const AMOSTRAS_DE_COR = CORES.map((cor) => ({ id: cor, nome: cor, amostra: <span style={{ background: cor }} /> }))

const amostrasDeGato = () =>
  Object.entries(GATOS).map(([id, { nome }]) => ({
    id,
    nome,
    amostra: <Avatar name={nome} src={fotoDoGato(id) ?? undefined} size={44} />,
  }))

/** The pet as it would be with what is in the form. */
export function Apresentacao({ mascote, existe, vida }: Editor) {
  const { gato, cor } = mascote
  const nome = mascote.nome || 'Mascote'
  return (
    <>
      <div className="mascote-cabeca">
        <Avatar name={nome} src={fotoDoGato(gato, vida?.fase ?? 'filhote') ?? undefined} cor={cor} size={64} />
        <h3>
          <NomeDoMascote nome={nome} cor={cor} /> <SeloBot />
        </h3>
        <p className="gestao-nota">
          Grátis, sem IA: ele dá boas-vindas e responde ao que você ensinar. Aparece no topo da lista de membros.
        </p>
      </div>
      {existe && vida ? (
        <VidaDoMascote vida={vida} gato={gato} nome={nome} />
      ) : (
        <p className="mascote-recado">
          Ele nasce filhote quando você salvar, e cresce com a turma: conversa, call, gente nova e eventos dão
          experiência.
        </p>
      )}
    </>
  )
}

/** Its name, its coat and its colour. */
export function Jeito({ mascote: { nome, gato, cor }, mudar }: Editor) {
  return (
    <>
      <CampoDeTexto
        rotulo="Nome"
        maxLength={LIMITES.nome}
        placeholder="Gato da Tolva"
        value={nome}
        onMudar={(nome) => mudar({ nome })}
      />
      <div className="mascote-campo">
        <b>Gato</b>
        <Escolha
          rotulo="Gato do mascote"
          tipo="gato"
          opcoes={amostrasDeGato()}
          valor={gato}
          onMudar={(gato) => mudar({ gato })}
        />
      </div>
      <div className="mascote-campo">
        <b>Cor do nome</b>
        <Escolha
          rotulo="Cor do nome"
          tipo="cor"
          opcoes={AMOSTRAS_DE_COR}
          valor={cor}
          onMudar={(cor) => mudar({ cor })}
        />
      </div>
    </>
  )
}
