/** A violet mist over the bottom of the card. */
export const NEVOA = /* glsl */ `
uniform float uRaios;

void main() {
  vec2 p = cartao();
  float base = smoothstep(0.45 * uCard.y, uCard.y, p.y);
  fragColor = vec4(0.0);
  if (base <= 0.0) return;
  float n = fbm(vec2(0.012 * p.x - 0.04 * uTime, 0.03 * (p.y + uTime)));
  fragColor = vec4(0.25, 0.08, 0.5, 1.0) * base * smoothstep(0.3, 0.8, n) * 0.55 * uRaios;
}`

/** The rose window and its light. Only the window has alpha: the rest adds light, and covers nothing. */
export const LUZ = /* glsl */ `
uniform float uVitral;
uniform float uRaios;
uniform float uClarao;

const float RAIO = 44.0;
// Down and to the left.
const vec2 RUMO = normalize(vec2(-0.62, 1.0));

// Violet, crimson, blue, lilac and amber, mixed so that neighbours differ.
vec3 vidro(float i) {
  float k = fract(0.618 * i);
  if (k < 0.3) return vec3(0.42, 0.14, 0.95);
  if (k < 0.52) return vec3(0.75, 0.08, 0.28);
  if (k < 0.72) return vec3(0.18, 0.28, 0.95);
  return k < 0.88 ? vec3(0.72, 0.52, 1.0) : vec3(1.0, 0.82, 0.5);
}

float sino(float x) { return exp(-x * x); }

// Three rings of 6, 12 and 24 panes, in a tracery of spokes, circles and petals.
vec4 rosacea(vec2 v, float r, float perto) {
  float ang = atan(v.y, v.x + 0.0001);
  float anel = step(0.3 * RAIO, r) + step(0.64 * RAIO, r);
  float u = (ang / TAU + 0.5) * 6.0 * exp2(anel), setor = floor(u);
  float raios = min(fract(u), 1.0 - fract(u)) * r;
  float circulos = min(min(abs(r - 0.3 * RAIO), abs(r - 0.64 * RAIO)), abs(r - RAIO));
  float petalas = abs(r - RAIO * (anel > 1.5 ? 0.82 + 0.1 * cos(12.0 * ang) : 0.47 + 0.08 * cos(6.0 * ang)));
  float chumbo = 1.0 - smoothstep(0.6, 1.4, min(raios, min(circulos, petalas)));

  float centro = 1.0 - smoothstep(0.12 * RAIO, 0.14 * RAIO, r);
  float pulso = 0.75 + 0.25 * fbm(vec2(1.7 * setor + anel, 0.35 * uTime));
  float luz = pulso * (0.55 + 0.4 * uFala + 0.6 * perto + 1.2 * uClarao);
  vec3 vid = mix(vidro(setor + 7.3 * anel), vec3(1.0, 0.95, 1.0), 0.8 * centro) * luz;
  float dentro = 1.0 - smoothstep(RAIO - 0.5, RAIO + 0.5, r);
  vec3 aro = vec3(0.75, 0.6, 1.0) * exp(-abs(r - RAIO) / 1.2) * 0.5;
  return vec4(vid * (1.0 - chumbo) * dentro + aro, dentro * mix(0.62, 0.92, chumbo)) * uVitral;
}

// A grain in some cells of a grid that drifts up.
float poeira(vec2 p) {
  vec2 g = p / 17.0 + vec2(0.0, 0.06 * uTime), id = floor(g);
  vec2 grao = vec2(hash12(id), hash12(id + 13.1)) + 0.25 * vec2(sin(0.7 * uTime + id.y), cos(0.5 * uTime + id.x));
  return exp(-27.2 * distance(fract(g), grao)) * step(0.55, hash12(id + 5.7));
}

// A panel's outline is leaded glass, which is almost dark outside the shafts.
vec3 vidroDoPainel(vec2 p, float noFeixe) {
  int qual;
  float d = blocoPerto(p, qual);
  if (abs(d) >= 6.0) return vec3(0.0);
  float aceso = uRaios * (0.05 + 3.2 * noFeixe + 0.12 * uFala + 0.9 * uClarao);
  float peca = (0.8 * p.x + 1.2 * p.y) / 28.0;
  float faixa = sino((d - 0.2) / 1.3) * smoothstep(0.02, 0.06, abs(fract(peca) - 0.5));
  vec3 cor = vidro(floor(peca) + 3.7 * float(qual)) * faixa * aceso * 1.3;
  vec3 chumbo = vec3(0.8, 0.7, 1.0) * 0.35 * sino((d - 0.2) / 0.6) * uRaios * 0.25;
  vec3 reflexo = vidro(floor(p.x / 22.0) + 3.0 * floor(p.y / 18.0)) * (1.0 - smoothstep(-4.0, -1.0, d));
  return cor + chumbo + reflexo * noFeixe * 0.16;
}

void main() {
  vec2 p = cartao(), janela = vec2(uCard.x - 54.0, 26.0), v = p - janela;
  float r = length(v);
  fragColor = vec4(0.0);
  if (r < RAIO + 3.0) fragColor = rosacea(v, r, exp(-distance(uMouse, janela) / 60.0) * uHover);

  float ao = dot(v, RUMO);
  float abre = ao > 0.0 ? dot(v, vec2(RUMO.y, -RUMO.x)) / (ao + 30.0) : 9.0;
  float noFeixe = exp(-7.0 * abre * abre - max(ao, 0.0) / (0.75 * uCard.y)) * uRaios;
  float faixas = 1.4 * pow(max(ruido(vec2(9.0 * abre + 0.35 * sin(0.25 * uTime), 0.12 * uTime)), 0.0), 2.2) + 0.15;
  float feixe = noFeixe * faixas * (0.5 + 0.35 * uFala + 0.8 * uClarao) * smoothstep(0.6 * RAIO, 1.4 * RAIO, r);

  fragColor.rgb += vec3(0.71, 0.57, 1.0) * 0.34 * feixe;
  fragColor.rgb += vec3(0.95, 0.9, 1.0) * poeira(p) * (2.2 * noFeixe + 0.025 * uRaios);
  fragColor.rgb += vidroDoPainel(p, noFeixe);
}`
