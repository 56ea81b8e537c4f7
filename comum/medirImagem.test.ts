/*
 * Checks how `medirImagem` reads width and height from the first bytes of each format, and how
 * `enderecoCabe` judges portraits written as data addresses. The headers are spelled in
 * hexadecimal and cut off soon after the size.
 */
import { expect, test } from 'vitest'
import { enderecoCabe, medirImagem } from './medirImagem.ts'

/**
 * Spaces only group the digits; they go before the digits are paired.
 */
const bytes = (hex: string) =>
  Uint8Array.from(hex.replaceAll(' ', '').match(/../g) ?? [], (par) => Number.parseInt(par, 16))

// Every header tells 300 × 20, in its format's own way: 012c is 300 from the high byte, 2c01 from
// the low one, and the moving WebP stores one less, 2b01 for 299. The upside-down BMP holds a
// height of -20.
test.each([
  ['PNG', bytes('89504e470d0a1a0a 0000000d49484452 0000012c 00000014 0802000000')],
  ['GIF', bytes('474946383961 2c01 1400 800000 000000ffffff 21f90401000000 00 2c 0000 0000 0100 0100 00')],
  ['GIF beyond its screen', bytes('474946383761 0100 0100 000000 2c 0000 0000 2c01 1400 00')],
  ['BMP', bytes('424d8646000000000000360000002800 0000 2c010000 14000000 01001800')],
  ['BMP from the top down', bytes('424d8646000000000000360000002800 0000 2c010000 ecffffff 01001800')],
  ['JPEG', bytes('ffd8 ffe0000400aa ffc4000400aa ffc2001108 0014 012c 030122')],
  ['WebP', bytes('5249464644000000 5745425056503820 38000000b004009d012a 2c01 1400 3ed1')],
  ['lossless WebP', bytes('5249464624000000 574542505650384c 170000002f 2bc10400 07d0')],
  ['moving WebP', bytes('5249464630010000 5745425056503858 0a00000002000000 2b0100 130000 414e')],
  [
    'AVIF of tiles',
    bytes('00000020 6674797061766966 69737065 00000000 00000040 00000014 69737065 00000000 0000012c 00000014'),
  ],
])('%s tells its size', (_, inicio) => expect(medirImagem(inicio)).toEqual([300, 20]))

// The PNG and the JPEG are recognised, but reading on runs past the end, which gives undefined
// rather than an error.
test.each([
  ['half a header', bytes('89504e470d0a1a0a 0000')],
  ['an endless JPEG', bytes('ffd8 ffe0ffff')],
  ['a drawing in SVG', bytes('3c7376672077696474683d223122')],
])('%s tells none', (_, inicio) => expect(medirImagem(inicio)).toBeUndefined())

test.each([
  ['a photo', 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', true],
  ['an address elsewhere', 'https://fotos.example/ana.jpg', true],
  // One colour on 16,384 × 16,384.
  [
    'a gigabyte in forty bytes',
    ' DATA:image/webp;base64,UklGRiAAAABXRUJQVlA4TBQAAAAv////D6hWkUvR/wAAAAAAAAAAAA==',
    false,
  ],
  ['bytes that are spelled out', 'data:image/webp,%52IFF', false],
])('%s as a portrait', (_, endereco, cabe) => expect(enderecoCabe(endereco)).toBe(cabe))
