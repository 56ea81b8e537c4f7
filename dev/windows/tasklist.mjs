// Plays `tasklist [/FI "IMAGENAME eq <name>"] [/FO CSV] [/NH]` as a Windows in Portuguese prints it.
import { imagemDe, processos } from './maquina.mjs'

const SEMPRE = ['System Idle Process', 'System', 'svchost.exe', 'explorer.exe']
const TITULOS = ['Nome da imagem', 'Identificação pessoal', 'Nome da sessão', 'Sessão#', 'Uso de memória']
/** The table cuts what doesn't fit; a negative width aligns to the right. */
const COLUNAS = [25, -8, 16, -11, -12]

const args = process.argv.slice(2)
/** @param {string} chave */
const valorDe = (chave) => (args.includes(chave) ? args[args.indexOf(chave) + 1] : undefined)

/** @param {string[]} campos */
const emCsv = (campos) => campos.map((campo) => `"${campo}"`).join(',')

/** @param {string[]} campos */
const emTabela = (campos) =>
  COLUNAS.map((largura, i) => {
    const campo = (campos[i] ?? '').slice(0, Math.abs(largura))
    return largura > 0 ? campo.padEnd(largura) : campo.padStart(-largura)
  }).join(' ')

const filtro = valorDe('/FI')
const procurada = filtro?.match(/^IMAGENAME eq (.+)$/i)?.[1]?.toLowerCase()
if (filtro && !procurada) {
  console.error('ERRO: o filtro de pesquisa não pode ser reconhecido.')
  process.exit(1)
}

const tarefas = [...SEMPRE, ...processos().map(imagemDe)]
  .map((imagem, i) => [imagem, String(i * 1204), 'Console', '1', `${i * 97 + 8}.312 K`])
  .filter(([imagem]) => !procurada || imagem?.toLowerCase() === procurada)

function linhas() {
  if (!tarefas.length) return ['INFORMAÇÕES: nenhuma tarefa em execução correspondente aos critérios especificados.']
  const comTitulos = !args.includes('/NH')
  if (valorDe('/FO') === 'CSV') return (comTitulos ? [TITULOS, ...tarefas] : tarefas).map(emCsv)
  const tracos = TITULOS.map(() => '='.repeat(25))
  return ['', ...(comTitulos ? [TITULOS, tracos, ...tarefas] : tarefas).map(emTabela)]
}

process.stdout.write(`${linhas().join('\r\n')}\r\n`)
