import { useState } from 'react'
import type { CargosDoServidor, MembroComCargos } from '#comum/tipos/gestao.ts'
import type { Cargo } from '#comum/tipos/servidores.ts'
import { useApi } from '../../../../lib/estado/escopo.ts'
import { aoEnviar } from '../../../../lib/pagina/aoEnviar.ts'
import { plural } from '../../../../lib/pagina/plural.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import { Foto } from '../../../base/pessoa/Foto.tsx'
import { IconUsers } from '../../../icons/index.ts'
import { Etiqueta, juntar, Marca, Ponto } from './pecas.tsx'
import type { Cargos } from './useCargos.ts'

function Etiquetas({ membro: { admin, roles }, todos }: { membro: MembroComCargos; todos: readonly Cargo[] }) {
  const seus = roles.flatMap((id) => todos.find((cargo) => cargo.id === id) ?? [])
  return (
    <span className="cargos-etiquetas">
      {admin && <Etiqueta name="Administrador" color="var(--gold)" />}
      {seus.map(({ id, name, color }) => (
        <Etiqueta key={id} name={name} color={color} />
      ))}
      {!admin && !seus.length && <small>sem cargo</small>}
    </span>
  )
}

export function AbaMembros({ dado: { members, roles }, cargos }: { dado: CargosDoServidor; cargos: Cargos }) {
  const api = useApi()
  const [busca, setBusca] = useState('')
  /** The chosen member with the roles that are ticked, so that these can't end up as somebody else's, and those they had. */
  const [escolhido, setEscolhido] = useState<Pick<MembroComCargos, 'id' | 'roles'> & { antes: string[] }>()
  const membro = members.find(({ id }) => id === escolhido?.id)
  const marcados = membro && escolhido ? juntar(membro.roles, escolhido.antes, escolhido.roles) : []
  const procurado = busca.trim().toLowerCase()
  const achados = members.filter(({ name }) => name.toLowerCase().includes(procurado))

  function escolher({ id, roles }: MembroComCargos) {
    setEscolhido({ id, roles, antes: roles })
    cargos.limpar()
  }

  return (
    <div className="cargos-colunas">
      <div className="cargos-busca">
        <input
          type="search"
          aria-label="Buscar membro"
          placeholder={`Buscar entre ${plural(members.length, 'membro', 'membros')}`}
          value={busca}
          onChange={(e) => setBusca(e.target.value)}
        />
        <div className="cargos-lista">
          {achados.map((achado) => (
            <button
              key={achado.id}
              type="button"
              className="cargos-item"
              data-membro
              aria-current={achado === membro}
              onClick={() => escolher(achado)}
            >
              <Foto conta={achado.id} nome={achado.name} size={34} />
              <span className="cargos-nome">{achado.name}</span>
              <Etiquetas membro={achado} todos={roles} />
            </button>
          ))}
          {!achados.length && <p className="gestao-vazio">Ninguém com esse nome.</p>}
        </div>
      </div>
      {membro ? (
        <form
          className="cargos-editor"
          onSubmit={aoEnviar(() =>
            cargos.mudar(
              () => api.assignRoles(membro.id, marcados, cargos.server),
              () => escolher({ ...membro, roles: marcados }),
            ),
          )}
        >
          <div className="cargos-campos">
            <h3>
              <Foto conta={membro.id} nome={membro.name} size={44} />
              {membro.name}
            </h3>
            {membro.admin && (
              <p className="gestao-nota">Este membro já é administrador e mantém todas as permissões.</p>
            )}
            <fieldset>
              <legend>Cargos deste membro</legend>
              {roles.map(({ id, name, color }) => (
                <Marca
                  key={id}
                  valor={id}
                  marcados={marcados}
                  onMudar={(roles) => setEscolhido({ id: membro.id, roles, antes: membro.roles })}
                >
                  <Ponto color={color} />
                  <span className="cargos-nome">{name}</span>
                </Marca>
              ))}
              {!roles.length && <p className="gestao-nota">Crie um cargo na aba Cargos para atribuí-lo aqui.</p>}
            </fieldset>
          </div>
          <footer>
            <Botao type="submit" estilo="cheio" ocupado={cargos.ocupado}>
              {cargos.ocupado ? 'Salvando…' : 'Salvar cargos do membro'}
            </Botao>
          </footer>
        </form>
      ) : (
        <div className="cargos-editor">
          <p className="gestao-vazio">
            <IconUsers size={28} />
            Escolha um membro à esquerda para ver e mudar os cargos dele.
          </p>
        </div>
      )}
    </div>
  )
}
