/** A development page server in place of the own one. */
export declare const paginaDeDesenvolvimento: string | undefined
export declare const definirEnderecoLocal: (endereco: string) => void
/** The origin that every page is loaded from and checked against. */
export declare const baseRenderer: () => string | undefined
export declare function mesmaOrigem(endereco: string | undefined): boolean
