import type { Canal, Permissao, TipoDeCanal } from '#comum/tipos/servidores.ts'
import { decidirVerificacao } from '../servidores/verificacao.ts'
import type { Morador } from './morador.ts'
import { paisagem } from './pintura.ts'

const USOS_DO_CONVITE = 50

interface Planta {
  /** Channels besides "geral" of each kind and "Assistir junto", which every server has. */
  textos?: readonly string[]
  vozes?: readonly string[]
  membros?: readonly Morador[]
  /** With a hue it gets an icon and a cover. */
  matiz?: number
  /** With a presentation it is verified and listed, which takes a hue and two members too. */
  descricao?: string
}

/** A server made as its owner would make it; the owner has done `habilitarDono`. */
export async function criarServidor(dono: Morador, nome: string, planta: Planta = {}) {
  const { textos = [], vozes = [], membros = [], matiz, descricao } = planta
  const { termos } = await dono.fazer('GET /servers/requisitos')
  const id: string = (await dono.fazer('POST /servers', { name: nome, termos }))['servidor'].id

  for (const name of textos) await dono.fazer(`POST /channels?server=${id}`, { kind: 'text', name, server: id })
  for (const name of vozes) await dono.fazer(`POST /channels?server=${id}`, { kind: 'voice', name, server: id })
  const canais: Canal[] = (await dono.fazer(`GET /channels?server=${id}`))['channels']

  const convidar = async (): Promise<string> =>
    (await dono.fazer(`POST /servers/${id}/convites`, { dias: 7, usos: USOS_DO_CONVITE }))['codigo']
  let convite = ''
  for (const [n, membro] of membros.entries()) {
    if (n % USOS_DO_CONVITE === 0) convite = await convidar()
    await membro.fazer(`POST /convites/${convite}/entrar`, {})
  }

  if (matiz !== undefined) {
    const imagens = { icone: paisagem(128, 128, matiz), capa: paisagem(480, 180, matiz) }
    for (const [tipo, body] of Object.entries(imagens)) {
      await dono.ir(`POST /servers/${id}/imagem/${tipo}`, { body, headers: { 'content-type': 'image/png' } })
    }
  }
  if (descricao) {
    await dono.fazer(`PATCH /servers/${id}/perfil`, { descricao })
    await dono.fazer(`POST /servers/${id}/verificacao`, {})
    decidirVerificacao(dono.servico.pecas, id, 'aprovado')
    await dono.fazer(`PATCH /servers/${id}/perfil`, { listado: true })
  }

  const idDe = (tipo: TipoDeCanal) => (canal: string) => {
    const achado = canais.find(({ kind, name }) => kind === tipo && name === canal)
    if (!achado) throw new Error(`${nome} não tem o canal ${canal}.`)
    return achado.id
  }
  const cargosDe = new Map<Morador, string[]>()
  return {
    id,
    nome,
    dono,
    /** A channel's id, by its name. */
    texto: idDe('text'),
    voz: idDe('voice'),
    /** Answers a new invite's code. */
    convidar,
    async criarCargo(name: string, color: string, permissions: Permissao[], quem: readonly Morador[]) {
      const { role } = await dono.fazer(`POST /roles?server=${id}`, { name, color, permissions })
      for (const membro of quem) {
        const roles = [...(cargosDe.get(membro) ?? []), role.id]
        cargosDe.set(membro, roles)
        await dono.fazer(`PUT /roles/members/${membro.id}?server=${id}`, { roles })
      }
    },
  }
}

export type ServidorDeExemplo = Awaited<ReturnType<typeof criarServidor>>
