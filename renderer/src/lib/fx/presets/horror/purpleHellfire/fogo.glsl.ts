/** Flames on the card's outline, tall on top and low on the sides, and low ones on the panels' upper edges. */
export const FOGO = /* glsl */ `
uniform float uChama;
uniform float uAltura;
uniform float uClarao;

const float CANTO = 16.0;
// Clipped by the card, the fire stands inside it: in the margin beside the text, and lower on top, where it is tall.
const float RECUO = 8.0;
const float RECUO_DO_TOPO = 26.0;

// Deep violet at a flame's edge, white in its core.
vec3 paleta(float f) {
  vec3 c = mix(vec3(0.10, 0.0, 0.22), vec3(0.42, 0.06, 0.78), smoothstep(0.0, 0.35, f));
  c = mix(c, vec3(0.70, 0.36, 1.0), smoothstep(0.3, 0.62, f));
  c = mix(c, vec3(0.92, 0.80, 1.0), smoothstep(0.6, 0.85, f));
  return mix(c, vec3(1.0), smoothstep(0.86, 1.0, f));
}

float linguas(vec2 p) {
  vec2 uv = vec2(0.05 * p.x, 0.017 * p.y + 1.7 * uTime);
  return smoothstep(0.32, 0.78, fbm(uv + vec2(0.0, 0.8 * fbm(0.7 * uv + 0.2 * uTime))));
}

float calorDoContorno(vec2 p, vec2 centro, vec2 meioFogo, float alcance, float lingua, float miudo) {
  p.x += (fbm(vec2(0.022 * p.y + 0.9 * uTime, 0.01 * p.x)) - 0.5) * mix(8.0, 18.0, uFora);
  float d = caixa(p, centro, meioFogo, CANTO);
  float corpo = clamp(1.0 - d / max(1.0, alcance * (0.18 + 1.75 * lingua)), 0.0, 1.0);
  float fogo = corpo * sqrt(corpo) * (0.62 + 0.4 * miudo) * (0.5 + 0.55 * lingua);
  // An ember line holds the shape while the flames are low.
  float filete = exp(-abs(d) / 1.3) * 0.22 * (0.6 + 0.4 * lingua);
  return fogo * smoothstep(-7.0, 0.0, d) + filete;
}

// How long a panel's flames can be: they stand on its upper edge.
float alcanceNoPainel(vec2 p, float topo, float altura) {
  return (25.0 - 22.0 * smoothstep(topo - 1.0, topo + 6.0, p.y)) * altura;
}

float calorDoPainel(vec2 p, int qual, float altura, float lingua, float miudo) {
  p.x += (fbm(vec2(0.05 * p.y + 1.3 * uTime, 0.02 * p.x)) - 0.5) * 6.0;
  float d = ateOBloco(p, qual);
  float topo = uBlocos[qual].y;
  // They catch one after another, down the card.
  float aceso = smoothstep(0.45, 0.6, uChama - 0.45 * topo / uCard.y);
  float alcance = max(1.0, alcanceNoPainel(p, topo, altura) * (0.2 + 1.6 * lingua));
  float fogo = pow(max(1.0 - max(d, 0.0) / alcance, 0.0), 1.6) * step(-1.5, d) * (0.6 + 0.4 * miudo);
  return (0.72 * fogo + 0.16 * exp(-abs(d) / 1.1)) * aceso;
}

void main() {
  fragColor = vec4(0.0);
  vec2 p = cartao(), meio = 0.5 * uCard;
  vec2 desce = (1.0 - uFora) * vec2(0.0, 0.5 * (RECUO_DO_TOPO - RECUO));
  vec2 centro = meio + desce, q = p - centro;
  vec2 meioFogo = meio - desce - (1.0 - uFora) * RECUO;
  vec2 fuga = q - clamp(q, CANTO - meioFogo, meioFogo - CANTO);
  float baixo = fuga.y / max(length(fuga), 0.0001);

  // 0 under the card, 1 over it, the same way up both sides.
  float s = atan(abs(q.x) + 0.0001, q.y) / (0.5 * TAU);
  float aceso = 1.0 - smoothstep(uChama - 0.12, uChama, s);
  float adiante = 9.0 * (s - uChama);
  float frente = exp(-adiante * adiante) * step(uChama, 1.02);
  float mouse = exp(-distance(p, uMouse) / 70.0) * uHover;
  float altura = uAltura * (1.0 + 0.55 * uFala + 1.3 * uClarao + 0.7 * mouse + 0.9 * frente) * (1.0 - 0.45 * uMudo);
  float alcance = (24.0 + 64.0 * max(0.0, -baixo) - 14.0 * max(0.0, baixo)) * altura;

  // The noise is what costs: leave wherever the longest tongue, at its widest sway, can't come.
  float d = caixa(p, centro, meioFogo, CANTO);
  bool noContorno = aceso > 0.0 && d > -16.0 && d < 1.8 * alcance + 9.0;
  int qual = -1;
  float db = 1e5;
  if (caixa(p, meio, meio, CANTO) < 0.0) db = blocoPerto(p, qual);
  bool noPainel = qual >= 0 && db > -4.5 && db < 1.6 * alcanceNoPainel(p, uBlocos[max(qual, 0)].y, altura) + 3.0;
  if (!noContorno && !noPainel) return;

  float lingua = linguas(p);
  float miudo = fbm(vec2(0.11 * p.x, 0.05 * p.y + 3.1 * uTime));
  float f = 0.0, fB = 0.0;
  if (noContorno) f = min(1.0, calorDoContorno(p, centro, meioFogo, alcance, lingua, miudo) * aceso);
  if (noPainel) fB = min(1.0, calorDoPainel(p, qual, altura, lingua, miudo));
  float borda = bordaDoCanvas(20.0);
  float a = smoothstep(0.03, 0.4, f) * (uFora > 0.5 ? borda : bordaDoCanvas(RECUO));
  float aB = smoothstep(0.05, 0.45, fB) * borda * (1.0 - a);
  // Less alpha than colour: a flame's core adds light to what lies under it.
  fragColor = vec4(paleta(f) * a + paleta(fB) * aB, 0.92 * a + 0.3 * aB);
}`

/** A violet heat behind the card's lower half and along its edges. */
export const CALOR = /* glsl */ `
uniform float uChama;

void main() {
  vec2 p = cartao();
  float n = fbm(vec2(0.018 * p.x, 0.02 * p.y + 0.35 * uTime));
  float base = 0.9 * smoothstep(0.55 * uCard.y, uCard.y, p.y) + 0.25 * (1.0 - smoothstep(0.0, 90.0, p.y));
  float borda = 0.6 * (1.0 - smoothstep(0.0, 26.0, min(p.x, uCard.x - p.x)));
  float a = clamp((base + borda) * n * 0.55 * uChama, 0.0, 1.0);
  fragColor = vec4(mix(vec3(0.16, 0.02, 0.32), vec3(0.45, 0.12, 0.85), n), 1.0) * a;
}`
