// Speaks as native/murel-robrun/ocr.ps1 does, with another engine reading the picture.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname } from 'node:path'
import { createWorker, OEM, PSM } from 'tesseract.js'

const figura = readFileSync(process.argv[process.argv.indexOf('-Arquivo') + 1] ?? '')
/**
 * `langPath` wants the folder of the language data, so the installed package is resolved to its
 * file and cut back below.
 */
const idioma = createRequire(import.meta.url).resolve('@tesseract.js-data/eng/4.0.0_best_int/eng.traineddata.gz')

const leitor = await createWorker('eng', OEM.LSTM_ONLY, { langPath: dirname(idioma), cacheMethod: 'none' })
await leitor.setParameters({ tessedit_pageseg_mode: PSM.SINGLE_LINE })
const { data } = await leitor.recognize(figura)
// Blank lines, such as the one after the final line break, are dropped.
for (const linha of data.text.split('\n')) if (linha) console.log(`linha: ${linha}`)
// A running worker would keep the process alive.
await leitor.terminate()
