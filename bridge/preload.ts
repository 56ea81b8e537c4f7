import { contextBridge, ipcRenderer } from 'electron'
import { limpo } from '#comum/ponte/falha.ts'
import { montarPonte } from '#comum/ponte/index.ts'
import type { Linha } from '#comum/ponte/linhas.ts'

type Metodo = (...args: never[]) => unknown

function metodo(linha: Linha): Metodo {
  const { canal } = linha
  switch (linha.tipo) {
    case 'pedido': {
      const { formar, falhaVazia } = linha
      return (...args) => {
        const resposta = ipcRenderer.invoke(canal, ...(formar ? formar(...args) : args))
        return falhaVazia === undefined ? resposta : limpo(resposta, falhaVazia)
      }
    }
    case 'mensagem':
      return (...args) => ipcRenderer.send(canal, ...args)
    case 'evento':
      return (ouvir: (...valores: unknown[]) => void) => {
        const entregar = (_: unknown, ...valores: unknown[]) => ouvir(...valores)
        ipcRenderer.on(canal, entregar)
        return () => {
          ipcRenderer.removeListener(canal, entregar)
        }
      }
  }
}

contextBridge.exposeInMainWorld('murelApp', montarPonte(metodo))
