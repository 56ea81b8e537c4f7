/** A ring of living light round a void behind the face, and the shock wave of its opening. */
export const ORB = /* glsl */ `
uniform float uOrb;
uniform float uOnda;
uniform float uComeu;
uniform float uRelogio;

const vec3 VIOLETA = vec3(0.52, 0.22, 1.0);
const vec3 ESPECTRAL = vec3(0.93, 0.9, 1.0);

vec3 gradienteEm(vec3 p) {
  p = fract(p * vec3(0.1031, 0.11369, 0.13787));
  p += dot(p, p.yxz + 19.19);
  return 2.0 * fract((p.xxy + p.yzz) * p.zyx) - 1.0;
}

float vertice(vec3 celula, vec3 d, vec3 canto) {
  d -= canto - (canto.x + canto.y + canto.z) / 6.0;
  float peso = max(0.6 - dot(d, d), 0.0);
  return peso * peso * peso * peso * dot(d, gradienteEm(celula + canto));
}

// Simplex noise, from -1 to 1.
float snoise3(vec3 p) {
  vec3 celula = floor(p + (p.x + p.y + p.z) / 3.0);
  vec3 d = p - celula + (celula.x + celula.y + celula.z) / 6.0;
  vec3 ordem = step(d.yzx, d), resto = 1.0 - ordem.zxy;
  float pontas = vertice(celula, d, vec3(0.0)) + vertice(celula, d, vec3(1.0));
  return 31.316 * (pontas + vertice(celula, d, min(ordem, resto)) + vertice(celula, d, max(ordem, resto)));
}

float light1(float i, float k, float d) { return i / (1.0 + k * d); }
float light2(float i, float k, float d) { return i / (1.0 + k * d * d); }

// The ring wobbles at about 0.8 of the unit, and a bright spot runs round it.
vec3 orb(vec2 uv, float relogio) {
  float len = length(uv);
  float m = 0.5 + 0.5 * snoise3(vec3(0.65 * uv, 0.5 * relogio));
  float r0 = mix(0.76, 0.84, m), d0 = abs(len - r0);
  float glow = light1(1.0, 10.0, d0) * (1.0 - smoothstep(r0, 1.05 * r0, len)) * smoothstep(0.8 * r0, 0.95 * r0, len);
  float clareia = 0.5 + 0.5 * cos(atan(uv.y, uv.x) + 2.0 * relogio);
  float spot = light2(1.5, 5.0, distance(uv, r0 * vec2(cos(relogio), -sin(relogio)))) * light1(1.0, 50.0, d0);
  float faixa = (1.0 - smoothstep(0.6 + 0.2 * m, 1.0, len)) * smoothstep(0.6, 0.8, len);
  vec3 col = mix(vec3(0.03, 0.0, 0.08), mix(VIOLETA, ESPECTRAL, clareia * clareia), glow);
  return clamp((col + spot * ESPECTRAL) * faixa, 0.0, 1.0);
}

// Three arms that wind into the void.
float espiral(vec2 d, float r, float borda, float relogio) {
  float braco = 0.5 + 0.5 * sin(3.0 * atan(d.y, d.x) + 9.0 * log(max(r, 1.0) / uAv.z) - 2.2 * relogio);
  float rosto = 0.9 * uAv.z;
  return pow(max(braco, 0.0), 6.0) * smoothstep(rosto, max(borda, rosto + 0.01), r);
}

void main() {
  vec2 d = cartao() - uAv.xy;
  float r = length(d);
  float tam = 1.55 * uAv.z * max(0.001, uOrb), borda = 0.8 * tam;
  vec3 col = vec3(0.0);
  float a = 0.0;

  if (r < tam) {
    // The very centre has no angle.
    if (r < 0.01) d.x = 0.01;
    float vazio = 1.0 - smoothstep(0.86 * borda, 0.98 * borda, r);
    col = orb(vec2(d.x, -d.y) / tam, uRelogio) * (1.1 + 0.6 * uFala + 0.8 * uComeu) * (1.0 - 0.6 * uMudo);
    col += VIOLETA * 0.25 * espiral(d, r, borda, uRelogio) * vazio;
    a = max(max(col.r, max(col.g, col.b)), 0.96 * vazio * smoothstep(0.0, 0.4, uOrb));
  }

  float halo = exp(min(borda - r, 0.0) / 26.0) * 0.45 * uOrb * step(borda, r);
  col += VIOLETA * 0.25 * halo;
  a = max(a, 0.6 * halo);

  if (uOnda > 0.0 && uOnda < 1.0) {
    float adiante = r - borda - 420.0 * uOnda, forca = 1.0 - uOnda;
    float anel = exp(-abs(adiante) / 3.0) * forca;
    col += ESPECTRAL * 1.3 * anel + VIOLETA * exp(-abs(adiante + 12.0) / 9.0) * 0.6 * forca;
    a = max(a, anel);
  }
  fragColor = min(vec4(col, a), 1.0);
}`
