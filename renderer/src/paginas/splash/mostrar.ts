import type { EstadoSplash } from '#comum/tipos/splash.ts'

const parte = (id: string) => document.getElementById(id) as HTMLElement

const MB = 1024 * 1024
const emMb = (bytes = 0) => (bytes / MB).toFixed(1)

function progresso({ transferido, total = 0, velocidade }: EstadoSplash): string {
  if (total <= 0) return ''
  const ritmo = velocidade ? `  ·  ${emMb(velocidade)} MB/s` : ''
  return `${emMb(transferido)} de ${emMb(total)} MB${ritmo}`
}

/** Without a number the bar only shows that something goes on. */
function encher(percent?: number) {
  const barra = parte('barra')
  barra.classList.toggle('indefinida', percent === undefined)
  if (percent === undefined) {
    barra.removeAttribute('aria-valuenow')
    parte('cheio').style.width = ''
    return
  }
  const largura = Math.min(100, Math.max(0, percent)).toFixed(1)
  barra.setAttribute('aria-valuenow', largura)
  parte('cheio').style.width = `${largura}%`
}

function dizer(estado: string, detalhe = '') {
  parte('estado').textContent = estado
  parte('detalhe').textContent = detalhe
}

export function mostrarVersao(versao: string): void {
  parte('versao').textContent = `v${versao}`
}

/** Shows one state of the update. */
export function mostrar(d: EstadoSplash): void {
  if (d.versao) mostrarVersao(d.versao)
  switch (d.fase) {
    case 'procurando':
      encher()
      dizer('procurando atualizações…')
      break
    case 'baixando':
      encher(d.percent ?? 0)
      dizer(`baixando a versão ${d.versao ?? ''}…`, progresso(d))
      if (d.podePular) parte('pular').hidden = false
      break
    case 'instalando':
      encher(100)
      dizer('instalando — o Murel reabre sozinho')
      parte('pular').hidden = true
      break
    case 'pronto':
      encher(100)
      dizer(d.aviso || 'tudo em dia')
      parte('pular').hidden = true
  }
}

/** The user goes on without the update. */
export function mostrarSaida(): void {
  parte('pular').hidden = true
  dizer('abrindo o Murel…')
}
