import { type Server } from 'node:http'
export declare const PORTA_FIXA = 47615
/** Serves the files of one folder to the program's own windows, and nothing else to anybody. */
export declare function criarServidorDePaginas(pasta: string): Server
/** Starts the page server on its usual port, so that browser storage keeps its origin, or on a free one. */
export declare function servirRendererLocal(pasta?: string): Promise<string>
