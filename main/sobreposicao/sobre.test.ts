/*
 * Checks that lugarGuardado gives a saved place back rounded, or undefined where too little would
 * show.
 */
import { expect, test } from 'vitest'
import { lugarGuardado } from './sobre.ts'

/**
 * The second display lies left of the first, hence its negative x.
 */
const telas = [
  { x: 0, y: 0, width: 1920, height: 1040 },
  { x: -1280, y: 200, width: 1280, height: 720 },
]

test.each([
  ['inside the first display', { x: 100, y: 50.4 }, { x: 100, y: 50 }],
  ['just out of its corner', { x: -20, y: -20 }, { x: -20, y: -20 }],
  ['on the second display', { x: -1280, y: 300 }, { x: -1280, y: 300 }],
  ['too near its right edge', { x: 1860, y: 50 }, undefined],
  ['too near its foot', { x: 100, y: 1000 }, undefined],
  ['on a display that is gone', { x: 2500, y: 50 }, undefined],
  ['without a number', { x: '100', y: 50 }, undefined],
  ['never saved', {}, undefined],
])('a place %s', (_, salvo, lugar) => {
  // On the first display x must stay below 1920 - 60 = 1860 and y below 1040 - 40 = 1000.
  expect(lugarGuardado(salvo, telas, { width: 60, height: 40 })).toEqual(lugar)
})
