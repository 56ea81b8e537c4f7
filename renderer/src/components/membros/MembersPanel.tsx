import { andarPor } from '../../lib/pagina/setas.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { VOLUME_NORMAL, volumes } from '../../lib/preferencias/pessoas.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { gruposOnline } from '../../lib/servidores/gruposOnline.ts'
import { useMembrosDoServidor } from '../../lib/servidores/useMembrosDoServidor.ts'
import { Esqueleto } from '../base/estados/Estado.tsx'
import { Row } from './Row.tsx'
import './MembersPanel.css'

const Titulo = ({ titulo, quantos }: { titulo: string; quantos: number }) => (
  <h3 className="mp-grupo" title={titulo}>
    <span>{titulo}</span> — {quantos}
  </h3>
)

function Lista() {
  const membros = useMembrosDoServidor((m) => m.membrosDaTela)
  const cargos = useMembrosDoServidor((m) => m.membrosDoServidor?.cargos)
  const naCall = useMembros((m) => m.naCall)
  const volumeDe = useConfig(volumes)
  // The user is always among them: nobody at all means that presence hasn't answered.
  if (!membros.length) return <Esqueleto linhas={6} />

  const online = gruposOnline(
    membros.filter(({ online }) => online),
    cargos,
  )
  const offline = membros.filter(({ online }) => !online)
  const grupos = offline.length ? [...online, { id: 'offline', titulo: 'Offline', membros: offline }] : online
  return (
    <>
      {!online.length && (
        <>
          <Titulo titulo="Online" quantos={0} />
          <p className="mp-ninguem">ninguém online agora</p>
        </>
      )}
      {/* One flat list: who changes group keeps their row, and the focus if they have it. */}
      {grupos.flatMap(({ id, titulo, membros }) => [
        <Titulo key={`grupo ${id}`} titulo={titulo} quantos={membros.length} />,
        ...membros.map((user) => (
          <Row key={user.name} user={user} live={naCall.has(user.name)} volume={volumeDe[user.name] ?? VOLUME_NORMAL} />
        )),
      ])}
    </>
  )
}

/** Who belongs to the open server: those online by role, then the others. */
export function MembersPanel() {
  return (
    <aside className="mp" aria-label="Membros" onKeyDown={andarPor('.mp-row')}>
      <h2>Membros</h2>
      <div className="mp-scroll">
        <Lista />
      </div>
    </aside>
  )
}
