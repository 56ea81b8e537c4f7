/** The photo travels in every heartbeat and in a call's metadata. */
export const MAX_CHARS = 6000

const PASSOS = [
  { lado: 128, qualidade: 0.62 },
  { lado: 112, qualidade: 0.58 },
  { lado: 96, qualidade: 0.55 },
  { lado: 80, qualidade: 0.5 },
  { lado: 64, qualidade: 0.5 },
]

/** Fails when the file is no picture. */
export function loadImage(arquivo: Blob): Promise<HTMLImageElement> {
  const endereco = URL.createObjectURL(arquivo)
  return new Promise<HTMLImageElement>((pronta, falhou) => {
    const imagem = new Image()
    imagem.onload = () => pronta(imagem)
    imagem.onerror = falhou
    imagem.src = endereco
  }).finally(() => URL.revokeObjectURL(endereco))
}

/** The picture's centred square as a JPEG data URL of at most `MAX_CHARS`; null when it can't be made that small. */
export async function compressAvatar(arquivo: Blob): Promise<string | null> {
  const imagem = await loadImage(arquivo)
  const { naturalWidth: largura, naturalHeight: altura } = imagem
  const corte = Math.min(largura, altura)
  for (const { lado, qualidade } of PASSOS) {
    const tela = Object.assign(document.createElement('canvas'), { width: lado, height: lado })
    const pincel = tela.getContext('2d')
    if (!pincel) return null
    pincel.imageSmoothingQuality = 'high'
    pincel.drawImage(imagem, (largura - corte) / 2, (altura - corte) / 2, corte, corte, 0, 0, lado, lado)
    const foto = tela.toDataURL('image/jpeg', qualidade)
    if (foto.length <= MAX_CHARS) return foto
  }
  return null
}
