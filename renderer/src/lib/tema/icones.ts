import arcoIris from '../../assets/icones/arco-iris.webp'
import gotico from '../../assets/icones/gotico.webp'
import neve from '../../assets/icones/neve.webp'
import ouro from '../../assets/icones/ouro.webp'
import prata from '../../assets/icones/prata.webp'
import sangue from '../../assets/icones/sangue.webp'

export interface IconeDoApp {
  id: string
  nome: string
  imagem: string
}

const PADRAO: IconeDoApp = { id: 'gotico', nome: 'Gótico', imagem: gotico }

/** The variants of the app's icon; the privileged process keeps the same ids. */
export const ICONES_DO_APP: readonly IconeDoApp[] = [
  PADRAO,
  { id: 'prata', nome: 'Prata', imagem: prata },
  { id: 'neve', nome: 'Neve', imagem: neve },
  { id: 'arco-iris', nome: 'Arco-íris', imagem: arcoIris },
  { id: 'sangue', nome: 'Sangue', imagem: sangue },
  { id: 'ouro', nome: 'Ouro', imagem: ouro },
]

export const iconeDoApp = (id: unknown): IconeDoApp => ICONES_DO_APP.find((icone) => icone.id === id) ?? PADRAO
