// Counter-Strike as the app meets it: a folder in a Steam library, posts, and a window with a button.
import { globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { escrever } from '../../windows/maquina.mjs'

/** Steam, known to the registry, with the game in its second library. Answers the game's `cfg` folder. */
export function instalarSteam(dados: string): string {
  const [steam, biblioteca] = [join(dados, 'Instalações/Steam'), join(dados, 'D\\SteamLibrary')]
  const cfg = join(biblioteca, 'steamapps/common/Counter-Strike Global Offensive/game/csgo/cfg')
  for (const pasta of [join(steam, 'steamapps'), cfg]) mkdirSync(pasta, { recursive: true })
  const entradas = [steam, biblioteca].map(
    (pasta, i) => `\t"${i}"\n\t{\n\t\t"path"\t\t"${pasta.replaceAll('\\', '\\\\')}"\n\t}\n`,
  )
  writeFileSync(join(steam, 'steamapps/libraryfolders.vdf'), `"libraryfolders"\n{\n${entradas.join('')}}\n`)
  escrever(dados, 'registro', `HKCU\\Software\\Valve\\Steam SteamPath=${steam}\n`)
  return cfg
}

/** Starts the game, which reads who wants its state now and never again. */
export function abrirCs2(cfg: string) {
  const ouvintes = globSync('gamestate_integration_*.cfg', { cwd: cfg }).map((arquivo) => {
    const texto = readFileSync(`${cfg}/${arquivo}`, 'utf8')
    const valor = (chave: string) => texto.match(new RegExp(`"${chave}"\\s+"([^"]*)"`))?.[1] ?? ''
    return { uri: valor('uri'), auth: { token: valor('token') } }
  })
  return {
    ouvido: ouvintes.length > 0,
    /** Like the game, it doesn't mind that nobody listens. */
    async postar(post: object): Promise<void> {
      for (const { uri, auth } of ouvintes) {
        const pedido = { method: 'POST', body: JSON.stringify({ ...post, auth }, null, '\t') }
        await fetch(uri, pedido)
          .then((resposta) => resposta.text())
          .catch(() => {})
      }
    },
  }
}

/** Puts the game in front, with the prompt of a found match or without. */
export function mostrarJanela(dados: string, tela: 'menu' | 'partida achada'): void {
  escrever(dados, 'frente', 'Counter-Strike 2\n0 0 1920 1080')
  escrever(dados, 'tela', tela === 'menu' ? '' : '852 412 216 84 36b752 ACEITAR\n')
}
