import { CANTO } from '../../kit/index.ts'
import { FAIXAS } from './vizinhos.ts'

/** What the materials' shaders share: where a material lies on the card, grain, colour mixing and ridges. */
export const KIT_GLSL = /* glsl */ `
uniform vec4 uVizinhos[${FAIXAS}];

// Below this weight a pixel stays clear, and nothing more is worked out for it.
const float NADA = 0.002;

// A smooth step that may fall as well as rise; the built-in one is undefined when its edges fall.
float degrau(float de, float ate, float x) {
  float k = clamp((x - de) / (ate - de), 0.0, 1.0);
  return k * k * (3.0 - 2.0 * k);
}

float sino(float x) { return exp(-x * x); }

// 1 while a progress is under way, 0 at either of its ends.
float emCurso(float k) { return step(0.001, k) * (1.0 - step(0.999, k)); }

// The distance to the card's outline, positive inside.
float dentroDaBorda(vec2 p) { return -caixa(p, uCard * 0.5, uCard * 0.5, ${CANTO}.0); }

float foraDoAvatar(vec2 p) { return degrau(uAv.z + 1.5, uAv.z + 4.5, distance(p, uAv.xy)); }

// Where a material may lie at all.
float noCartao(vec2 p) { return degrau(-0.5, 0.8, dentroDaBorda(p)) * foraDoAvatar(p); }

// Whole down to the cover's last pixel: a bright cover would shine through as a line.
float naAlturaDaCapa(vec2 p) { return degrau(uCapa + 3.0, uCapa, p.y); }

float soCapa(vec2 p) { return noCartao(p) * naAlturaDaCapa(p); }

// The cover, and a frame this wide round the whole card.
float zonaMaterial(vec2 p, float moldura) {
  return noCartao(p) * max(naAlturaDaCapa(p), degrau(moldura, moldura * 0.5, dentroDaBorda(p)));
}

// As blocoPerto, among the blocks that are within the material's reach.
float blocoVizinho(vec2 p, out int qual) {
  ivec2 vizinhos = ivec2(uVizinhos[clamp(int(${FAIXAS}.0 * p.y / uCard.y), 0, ${FAIXAS - 1})].xy);
  float melhor = 1e5;
  qual = -1;
  for (int i = vizinhos.x; i < vizinhos.y; i++) {
    float d = ateOBloco(p, i);
    if (d < melhor && uBlocoTipo[i] < 2.5) { melhor = d; qual = i; }
  }
  return melhor;
}

// A trim that hugs a block's outline, by the distance to it.
float aroDoBloco(float d, float largura) {
  return degrau(largura, 0.45 * largura, d) * degrau(-0.35 * largura, -0.05 * largura, d);
}

// The direction that leads away from a block.
vec2 saindoDoBloco(vec2 p, int qual) {
  vec2 meio = 0.5 * uBlocos[qual].zw;
  vec2 doCentro = p - uBlocos[qual].xy - meio;
  vec2 alem = abs(doCentro) - meio + uBlocoR[qual];
  return sign(doCentro) * (min(alem.x, alem.y) > 0.0 ? normalize(alem) : step(alem.yx, alem));
}

// Film grain, from -0.5 to 0.5.
float grao(vec2 p) { return hash12(floor(p) + 17.0 * floor(24.0 * uTime)) - 0.5; }

vec3 linearDe(vec3 c) {
  return mix(c / 12.92, pow(max((c + 0.055) / 1.055, 0.0), vec3(2.4)), step(0.04045, c));
}

vec3 gamaDe(vec3 c) {
  c = max(c, 0.0);
  return mix(12.92 * c, 1.055 * pow(max(c, 0.0), vec3(1.0 / 2.4)) - 0.055, step(0.0031308, c));
}

// The vector stands on the left, so each line of a matrix is one of its rows.
vec3 paraOklab(vec3 c) {
  vec3 lms = linearDe(c) * mat3(
    0.4122214708, 0.5363325363, 0.0514459929,
    0.2119034982, 0.6806995451, 0.1073969566,
    0.0883024619, 0.2817188376, 0.6299787005);
  return pow(max(lms, 0.0), vec3(1.0 / 3.0)) * mat3(
    0.2104542553, 0.7936177850, -0.0040720468,
    1.9779984951, -2.4285922050, 0.4505937099,
    0.0259040371, 0.7827717662, -0.8086757660);
}

vec3 deOklab(vec3 c) {
  vec3 lms = c * mat3(
    1.0, 0.3963377774, 0.2158037573,
    1.0, -0.1055613458, -0.0638541728,
    1.0, -0.0894841775, -1.2914855480);
  return gamaDe(lms * lms * lms * mat3(
    4.0767416621, -3.3077115913, 0.2309699292,
    -1.2684380046, 2.6097574011, -0.3413193965,
    -0.0041960863, -0.7034186147, 1.7076147010));
}

// Mixed as the eye would: no grey half way between two hues.
vec3 misturaOk(vec3 a, vec3 b, float k) { return deOklab(mix(paraOklab(a), paraOklab(b), k)); }

// From the middle colour outwards, to either end.
vec3 rampa3(vec3 a, vec3 b, vec3 c, float k) { return misturaOk(b, k < 0.5 ? a : c, abs(2.0 * k - 1.0)); }

// Noise that peaks along narrow ridges.
float cristas(vec2 p) {
  float soma = 0.0, peso = 0.5;
  for (int i = 0; i < 4; i++) {
    float n = 1.0 - abs(2.0 * ruido(p) - 1.0);
    soma += peso * n * n;
    p = mat2(0.8, -0.6, 0.6, 0.8) * p * 2.1;
    peso *= 0.5;
  }
  return soma;
}
`
