import { useState } from 'react'
import { type CargoCompleto, type CargosDoServidor, type FormaDeCargo, MAIOR_NOME } from '#comum/tipos/gestao.ts'
import { ouAcharNaLista } from '../../../../lib/api/ouAchar.ts'
import { useApi } from '../../../../lib/estado/escopo.ts'
import { aoEnviar } from '../../../../lib/pagina/aoEnviar.ts'
import { plural } from '../../../../lib/pagina/plural.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import { Campo, CampoDeTexto } from '../../../base/controles/Campo.tsx'
import { Etiqueta, juntar, Marca, Ponto } from './pecas.tsx'
import type { Cargos } from './useCargos.ts'

const blank: FormaDeCargo = { name: '', color: '#a78bfa', permissions: [] }

/** What is being edited, and what it was; a new role has no id yet. */
interface Edicao {
  id: string | undefined
  forma: FormaDeCargo
  antes: FormaDeCargo
}

/** A role as it is now, with what was changed here: others may change it meanwhile. */
const comEdicao = (agora: FormaDeCargo, { forma, antes }: Edicao): FormaDeCargo => ({
  name: forma.name === antes.name ? agora.name : forma.name,
  color: forma.color === antes.color ? agora.color : forma.color,
  permissions: juntar(agora.permissions, antes.permissions, forma.permissions),
})

export function AbaCargos({ dado, cargos }: { dado: CargosDoServidor; cargos: Cargos }) {
  const api = useApi()
  const { server, ocupado } = cargos
  const [edicao, setEdicao] = useState<Edicao>({ id: undefined, forma: blank, antes: blank })
  const [confirmando, setConfirmando] = useState(false)
  const { id: escolhido } = edicao
  const guardado = dado.roles.find(({ id }) => id === escolhido)
  const forma = guardado ? comEdicao(guardado, edicao) : edicao.forma
  const sumiu = escolhido && cargos.emDia && !guardado
  const atual = sumiu ? undefined : escolhido
  const editar = (mudanca: Partial<FormaDeCargo>) =>
    setEdicao({ id: escolhido, forma: { ...forma, ...mudanca }, antes: guardado ?? edicao.antes })

  function escolher(cargo?: CargoCompleto) {
    const { name, color, permissions } = cargo ?? blank
    const forma = { name, color, permissions }
    setEdicao({ id: cargo?.id, forma, antes: forma })
    setConfirmando(false)
    cargos.limpar()
  }

  const salvar = () =>
    cargos.mudar(
      async () => {
        setConfirmando(false)
        let { roles } = dado
        const { id } = await ouAcharNaLista(async () => (await api.saveRole(atual, forma, server)).role, {
          ver: () => roles,
          reler: async () => {
            roles = (await api.serverRoles(server)).roles
          },
          serve: ({ name }) => !atual && name === forma.name.trim(),
        })
        setEdicao({ ...edicao, id, forma })
      },
      () => setEdicao((salva) => ({ ...salva, antes: salva.forma })),
    )

  const excluir = (id: string) => cargos.mudar(() => api.deleteRole(id, server).then(() => escolher()))

  return (
    <div className="cargos-colunas">
      <nav className="cargos-lista" aria-label="Cargos existentes">
        <button type="button" className="cargos-item" data-novo aria-current={!atual} onClick={() => escolher()}>
          + Novo cargo
        </button>
        {dado.roles.map((cargo) => {
          const quantos = dado.members.filter(({ roles }) => roles.includes(cargo.id)).length
          return (
            <button
              key={cargo.id}
              type="button"
              className="cargos-item"
              aria-current={cargo.id === atual}
              onClick={() => escolher(cargo)}
            >
              <Ponto color={cargo.color} />
              <span className="cargos-nome">{cargo.name}</span>
              <small title={plural(quantos, 'membro', 'membros')}>{quantos}</small>
            </button>
          )
        })}
      </nav>
      <form className="cargos-editor" onSubmit={aoEnviar(() => forma.name.trim() && salvar())}>
        <div className="cargos-campos">
          <div className="cargos-identidade">
            <CampoDeTexto
              rotulo="Nome do cargo"
              required
              maxLength={MAIOR_NOME}
              placeholder="ex.: Moderador"
              value={forma.name}
              onMudar={(name) => editar({ name })}
            />
            <Campo rotulo="Cor do cargo">
              {(ligacao) => (
                <div className="cargos-cor">
                  <input
                    {...ligacao}
                    type="color"
                    value={forma.color}
                    onChange={(e) => editar({ color: e.target.value })}
                  />
                  <Etiqueta name={forma.name || 'Novo cargo'} color={forma.color} />
                </div>
              )}
            </Campo>
          </div>
          <fieldset>
            <legend>Permissões</legend>
            {Object.entries(dado.permissions).map(([chave, rotulo]) => (
              <Marca
                key={chave}
                valor={chave}
                marcados={forma.permissions}
                onMudar={(permissions) => editar({ permissions })}
              >
                {rotulo}
              </Marca>
            ))}
          </fieldset>
        </div>
        <footer>
          {sumiu && <p role="alert">Alguém excluiu este cargo enquanto você o editava. Salvar cria um cargo novo.</p>}
          {atual && confirmando && (
            <p role="alert">Excluir este cargo retira suas permissões de todos os membros que o possuem.</p>
          )}
          {atual && (
            <Botao
              estilo={confirmando ? 'perigo' : 'nu'}
              className="gestao-excluir"
              onClick={() => (confirmando ? excluir(atual) : setConfirmando(true))}
            >
              {confirmando ? 'Confirmar exclusão' : 'Excluir cargo'}
            </Botao>
          )}
          <Botao type="submit" estilo="cheio" disabled={!forma.name.trim()} ocupado={ocupado}>
            {ocupado ? 'Salvando…' : 'Salvar cargo'}
          </Botao>
        </footer>
      </form>
    </div>
  )
}
