/**
 * Replaces the paragraph's text with each post's money, the change that the timer's observer waits
 * for.
 */
const { ipcRenderer } = require('electron')

ipcRenderer.on('post', (_, post) => {
  document.querySelector('p')?.replaceChildren(String(post.player.state.money))
})
