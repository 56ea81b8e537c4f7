type Parada = () => unknown

const aoSair: Parada[] = []
const aoFecharAJanela: Parada[] = []
const aoPerderAPagina: Parada[] = []

/** One stop that fails keeps no other from running. */
function pararTodas(paradas: Parada[]) {
  for (const parar of paradas) {
    try {
      parar()
    } catch (erro) {
      console.error('[murel] parada falhou:', erro)
    }
  }
}

/** For what runs as long as the program. Stops run in the order in which they were registered. */
export function pararAoSair(parar: Parada): void {
  aoSair.push(parar)
}

/** For what lives as long as the main window. Also runs at quit, so maybe twice. */
export function pararComAJanela(parar: Parada): void {
  aoFecharAJanela.push(parar)
  pararAoSair(parar)
}

/**
 * For what the main page starts and, once crashed, closed or loaded anew, can't end any more. Also runs at quit, so maybe
 * twice.
 */
export function pararComAPagina(parar: Parada): void {
  aoPerderAPagina.push(parar)
  pararAoSair(parar)
}

let saindo = false
/** Whether the program is on its way out, so that nothing is to be brought back. */
export const estaSaindo = (): boolean => saindo

export function programaSaindo(): void {
  saindo = true
  pararTodas(aoSair)
}
export const janelaFechada = (): void => pararTodas([...aoPerderAPagina, ...aoFecharAJanela])
export const paginaPerdida = (): void => pararTodas(aoPerderAPagina)
