import { Bloco } from './Bloco.tsx'
import { Cor } from './perfil/Cor.tsx'
import { Efeitos } from './perfil/Efeitos.tsx'
import { FotoECapa } from './perfil/FotoECapa.tsx'
import { Identidade } from './perfil/Identidade.tsx'
import { EstiloDoNome } from './perfil/nome/EstiloDoNome.tsx'
import { Previa } from './perfil/Previa.tsx'
import { SelosEscolha } from './perfil/selos/SelosEscolha.tsx'
import './perfil/Perfil.css'

/** How others see the user, beside their live card. Each block reads its own fields, so a key draws no other. */
export default function Perfil() {
  return (
    <div className="cfg-perfil">
      <div className="cfg-perfil-campos">
        <Bloco titulo="Identidade" descricao="Como a galera te vê na lista de membros, no chat e na call.">
          <Identidade />
        </Bloco>
        <Bloco titulo="Foto e capa" descricao="A foto aparece em todo lugar; a capa fica no topo do seu cartão." metade>
          <FotoECapa />
        </Bloco>
        <Bloco titulo="Cor" descricao="A cor do seu nome e do seu cartão. A automática sai do seu nome." metade>
          <Cor />
        </Bloco>
        <Bloco
          titulo="Estilo do nome"
          descricao="Fonte gótica, degradê e efeito no seu nome: no chat, na lista de membros, na call e no cartão. Na call, o nome acorda quando você fala."
        >
          <EstiloDoNome />
        </Bloco>
        <Bloco
          titulo="Efeito do perfil"
          descricao="Aparece para quem abrir o seu cartão: a entrada toca ao abrir, depois fica calmo nas bordas."
        >
          <Efeitos />
        </Bloco>
        <Bloco titulo="Destaques" descricao="Os selos e as conquistas que aparecem no seu cartão.">
          <SelosEscolha />
        </Bloco>
      </div>
      <Previa />
    </div>
  )
}
