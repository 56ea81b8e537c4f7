/*
 * Holds the GLSL that card effects share: a vertex shader that only places corners, and a prelude
 * that goes in front of each effect's fragment source, which brings its own `main`. Effects start
 * from `cartao()`, which flips y and takes off scale and corner: row 300 of a 400 px canvas, at
 * scale 2 and offset 20, is card y (400 - 300) / 2 - 20 = 30. That point feeds the distance
 * helpers, whose loops stop at `uNBlocos`. `blocoPerto` leaves the name out by its type being
 * above 2.5, while `dentroDeBloco` counts it.
 */
import { MAX_BLOCOS } from '../motor/blocos.ts'

export const VERT = `#version 300 es
in vec2 position;
void main() { gl_Position = vec4(position, 0.0, 1.0); }
`

/** What every card shader is compiled after. Lengths are the card's layout pixels, unless told otherwise. */
export const PRELUDIO = /* glsl */ `#version 300 es
precision highp float;
#define MAX_BLOCOS ${MAX_BLOCOS}

uniform float uTime;
uniform vec2 uRes;       // the canvas, in its own pixels
uniform float uEscala;   // canvas pixels in a layout pixel
uniform vec2 uOff;       // the card's corner in the canvas
uniform vec2 uCard;
uniform vec3 uAv;        // the avatar's centre and radius
uniform float uCapa;     // where the cover ends
uniform float uFora;     // 1 in the outside slot
uniform float uFala;
uniform float uMudo;
uniform float uHover;
uniform vec2 uMouse;
uniform float uSemente;
uniform float uFase;
uniform float uIntensidade;
uniform float uNivel;
uniform vec4 uEstados;   // playing, music, live, newly arrived
uniform vec3 uPalEscura; // sRGB
uniform vec3 uPalDominante;
uniform vec3 uPalAcento;
uniform vec4 uBlocos[MAX_BLOCOS];     // x, y, width, height
uniform float uBlocoR[MAX_BLOCOS];
uniform float uBlocoTipo[MAX_BLOCOS]; // 0 panel, 1 button, 2 chip, 3 name
uniform int uNBlocos;

out vec4 fragColor;      // premultiplied

const float TAU = 6.2831853;

// This pixel on the card, y down.
vec2 cartao() { return vec2(gl_FragCoord.x, uRes.y - gl_FragCoord.y) / uEscala - uOff; }

float hash12(vec2 p) {
  vec3 q = fract(p.xyx * 0.1031);
  q += dot(q, q.yzx + 33.33);
  return fract((q.x + q.y) * q.z);
}

float ruido(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  float cima = mix(hash12(i), hash12(i + vec2(1.0, 0.0)), f.x);
  float baixo = mix(hash12(i + vec2(0.0, 1.0)), hash12(i + 1.0), f.x);
  return mix(cima, baixo, f.y);
}

float fbm(vec2 p) {
  float soma = 0.0, peso = 0.5;
  for (int i = 0; i < 5; i++) {
    soma += peso * ruido(p);
    p = mat2(0.8, -0.6, 0.6, 0.8) * p * 2.03;
    peso *= 0.5;
  }
  return soma;
}

// 0 at the canvas's edge and 1 from this far inside, so that nothing ends in a straight cut.
float bordaDoCanvas(float margem) {
  vec2 d = min(gl_FragCoord.xy, uRes - gl_FragCoord.xy) / uEscala;
  return smoothstep(0.0, margem, min(d.x, d.y));
}

// The distance to a rounded box, negative inside.
float caixa(vec2 p, vec2 centro, vec2 meio, float raio) {
  vec2 d = abs(p - centro) - meio + raio;
  return length(max(d, 0.0)) + min(max(d.x, d.y), 0.0) - raio;
}

float ateOBloco(vec2 p, int i) {
  vec2 meio = uBlocos[i].zw * 0.5;
  return caixa(p, uBlocos[i].xy + meio, meio, uBlocoR[i]);
}

// The distance to the nearest block but the name, and which it is; 1e5 and -1 without any.
float blocoPerto(vec2 p, out int qual) {
  float melhor = 1e5;
  qual = -1;
  for (int i = 0; i < MAX_BLOCOS; i++) {
    if (i >= uNBlocos) break;
    vec2 longe = max(uBlocos[i].xy - p, p - uBlocos[i].xy - uBlocos[i].zw);
    if (uBlocoTipo[i] > 2.5 || max(longe.x, longe.y) > melhor) continue;
    float d = ateOBloco(p, i);
    if (d < melhor) { melhor = d; qual = i; }
  }
  return melhor;
}

float blocoPerto(vec2 p) {
  int qual;
  return blocoPerto(p, qual);
}

// 1 inside any block, the name too.
float dentroDeBloco(vec2 p) {
  float melhor = 1e5;
  for (int i = 0; i < MAX_BLOCOS; i++) {
    if (i >= uNBlocos) break;
    melhor = min(melhor, ateOBloco(p, i));
  }
  return 1.0 - smoothstep(-1.0, 1.0, melhor);
}
#line 1
`
