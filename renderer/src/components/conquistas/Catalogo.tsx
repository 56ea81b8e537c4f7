import { useState } from 'react'
import { type Conquista, MAX_DESTAQUES } from '#comum/tipos/conquistas.ts'
import { ESTADOS, type Filtro, filtrar, JOGOS, SEM_FILTRO } from '../../lib/conquistas/filtros.ts'
import { igual } from '../../lib/estado/igual.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { Botao } from '../base/controles/Botao.tsx'
import { Vazio } from '../base/estados/Estado.tsx'
import { IconSearch } from '../icons/index.ts'
import { Cartao } from './cartao/Cartao.tsx'

interface Escolha {
  destaques: readonly string[]
  onDestacar: (id: string) => void
}

function Secao({ titulo, itens, destaques, onDestacar }: Escolha & { titulo: string; itens: readonly Conquista[] }) {
  if (!itens.length) return null
  return (
    <section className="cq-secao" aria-label={titulo}>
      <h2>
        {titulo} <small>{itens.length}</small>
      </h2>
      <ul className="cq-grade">
        {itens.map((c) => (
          <Cartao
            key={c.id}
            c={c}
            destacada={destaques.includes(c.id)}
            podeDestacar={destaques.length < MAX_DESTAQUES}
            onDestacar={onDestacar}
          />
        ))}
      </ul>
    </section>
  )
}

/** The filters, and the cards that pass them. */
export function Catalogo({ conquistas, ...escolha }: Escolha & { conquistas: readonly Conquista[] }) {
  const [filtro, setFiltro] = useState(SEM_FILTRO)
  const mudar = (mudanca: Partial<Filtro>) => setFiltro({ ...filtro, ...mudanca })
  const { doJogo, emAndamento, desbloqueadas } = filtrar(conquistas, filtro)
  return (
    <>
      <div className="cq-filtros">
        <Abas
          className="cq-jogos"
          rotulo="Jogo"
          abas={JOGOS}
          atual={filtro.jogo}
          onTrocar={(jogo) => mudar({ jogo })}
        />
        <fieldset className="cq-estados" aria-label="Estado">
          {ESTADOS.map((estado) => (
            <button
              key={estado.id}
              type="button"
              aria-pressed={estado === filtro.estado}
              onClick={() => mudar({ estado })}
            >
              {estado.rotulo} <small>{doJogo.filter(estado.passa).length}</small>
            </button>
          ))}
        </fieldset>
        <input
          type="search"
          className="cq-busca"
          placeholder="Buscar conquista…"
          aria-label="Buscar conquista"
          spellCheck={false}
          value={filtro.busca}
          onChange={(e) => mudar({ busca: e.target.value })}
        />
      </div>
      <Secao titulo="Em andamento" itens={emAndamento} {...escolha} />
      <Secao titulo="Desbloqueadas" itens={desbloqueadas} {...escolha} />
      {!emAndamento.length && !desbloqueadas.length && (
        <Vazio icone={<IconSearch size={22} />} titulo="Nenhuma conquista com esse filtro.">
          {!igual(filtro, SEM_FILTRO) && <Botao onClick={() => setFiltro(SEM_FILTRO)}>Limpar filtros</Botao>}
        </Vazio>
      )}
    </>
  )
}
