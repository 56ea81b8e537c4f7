const { contextBridge, ipcRenderer } = require('electron')

contextBridge.exposeInMainWorld('vazio', () => ipcRenderer.invoke('vazio'))
