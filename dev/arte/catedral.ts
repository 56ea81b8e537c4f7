/** One number from 0 to 1 for each point. */
export const SORTE = `
float sorte(vec2 p) {
  vec3 q = fract(vec3(p.xyx) * 0.1031);
  q += dot(q, q.yzx + 33.33);
  return fract((q.x + q.y) * q.z);
}
`

/** A gothic nave seen from its door, marched ray by ray. All light is one number: the colour comes with the print. */
export const CATEDRAL = `#version 300 es
precision highp float;
uniform vec2 tamanho;
uniform vec2 tremor; // part of a pixel, another one for each sample
uniform float semente;
uniform float parte; // of the whole light that one sample brings
out vec4 saida;

const float LARGURA = 4.3; // from the middle of the nave to its pillars
const float TRAMO = 5.2; // from pillar to pillar
const float FUNDO = 34.0; // the wall with the rose
const float VOLTA = 10.9; // where the vault begins
const vec3 ROSA = vec3(0.0, VOLTA + 1.0, FUNDO);
const float RAIO = 3.3;
const vec3 SOL = normalize(vec3(0.03, 0.66, 1.0)); // towards the light behind the rose

${SORTE}
float ruido(vec3 p) {
  vec3 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  vec2 a = i.xy + i.z * vec2(37.0, 17.0);
  vec2 b = a + vec2(37.0, 17.0);
  float baixo = mix(mix(sorte(a), sorte(a + vec2(1, 0)), f.x), mix(sorte(a + vec2(0, 1)), sorte(a + vec2(1, 1)), f.x), f.y);
  float alto = mix(mix(sorte(b), sorte(b + vec2(1, 0)), f.x), mix(sorte(b + vec2(0, 1)), sorte(b + vec2(1, 1)), f.x), f.y);
  return mix(baixo, alto, f.z);
}

float nuvens(vec3 p) {
  return 0.5 * ruido(p) + 0.25 * ruido(2.1 * p + 3.1) + 0.125 * ruido(4.3 * p + 7.7) + 0.0625 * ruido(8.9 * p);
}

/** Distance to a pointed arch: straight below 0, two arcs of radius r above. */
float arco(float u, float v, float meia, float r) {
  return v < 0.0 ? abs(u) - meia : length(vec2(abs(u) + r - meia, v)) - r;
}

/** The rose: negative in the glass, positive on the stone. */
float rosa(vec2 p) {
  p /= RAIO;
  float r = length(p), a = atan(p.x, p.y);
  const float PASSO = 6.2831853 / 12.0;
  float n = mod(a + 0.5 * PASSO, PASSO) - 0.5 * PASSO;
  vec2 petala = r * vec2(sin(n), cos(n));
  float m = mod(a, PASSO) - 0.5 * PASSO;
  vec2 entre = r * vec2(sin(m), cos(m));
  float d = r - 0.15;
  d = min(d, max(arco(petala.x, petala.y - 0.56, 0.115, 0.19), 0.235 - petala.y + 0.9 * abs(petala.x)));
  d = min(d, length(entre - vec2(0.0, 0.845)) - 0.085);
  d = min(d, length(petala - vec2(0.0, 0.9)) - 0.05);
  return RAIO * max(d, r - 0.98);
}

/** A tall window of two lights under a small round one. */
float janela(vec2 p, float meia, float altura) {
  float fora = max(arco(p.x, p.y - altura, meia, 2.0 * meia), -p.y);
  float luz = max(arco(abs(p.x) - 0.5 * meia, p.y - altura + 0.35 * meia, 0.42 * meia, 0.9 * meia), -p.y);
  float olho = length(p - vec2(0.0, altura + 0.72 * meia)) - 0.34 * meia;
  return max(fora, min(luz, olho));
}

/** Where the wall of the nave is open on the upper row. */
float clerestorio(float z, float y) {
  return janela(vec2(z, y - VOLTA + 0.4), 1.25, 2.6);
}

float lancetas(vec2 p) {
  float x = abs(p.x) < 1.0 ? p.x : abs(p.x) - 2.05;
  float altura = abs(p.x) < 1.0 ? 3.1 : 2.4;
  return max(arco(x, p.y - 2.4 - altura, 0.72, 1.5), 2.4 - p.y);
}

float tubo(float a, float b, float r) {
  return length(vec2(a, b)) - r;
}

/** An iron railing before the altar, open in the middle. */
float grade(vec3 p) {
  vec2 q = vec2(mod(abs(p.x), 0.44) - 0.22, p.y);
  float lanca = max(abs(q.x) - 0.035, q.y - 2.3);
  float ponta = max(abs(q.x) + 0.4 * abs(q.y - 2.3) - 0.11, abs(q.y - 2.3) - 0.28);
  float dobra = abs(mod(abs(p.x), 1.76) - 0.88);
  float barras = min(abs(p.y - 1.35 - 0.55 * dobra), abs(p.y - 0.35)) - 0.045;
  float ferro = max(min(min(lanca, ponta), barras), 1.5 - abs(p.x));
  return max(ferro, abs(p.z - 12.5) - 0.03);
}

float cena(vec3 p) {
  float x = abs(p.x);
  float z = mod(p.z, TRAMO) - 0.5 * TRAMO; // 0 in the middle of an arch
  float pilar = 0.5 * TRAMO - abs(z);

  // The wall of the nave, opened by the arcade below and the windows above.
  float vao = arco(z, p.y - 3.9, 1.85, 3.1);
  float parede = max(LARGURA - x, x - LARGURA - 1.0);
  float d = max(parede, -max(vao, p.y - 8.0));
  d = max(d, -max(clerestorio(z, p.y) - 0.05, x - LARGURA - 0.12));
  // Between them a row of small blind arches.
  float cega = max(arco(mod(z, 0.66) - 0.33, p.y - 9.25, 0.21, 0.42), 8.55 - p.y);
  d = max(d, -max(max(cega, abs(z) - 1.98), x - LARGURA - 0.3));
  // Rolls of stone around every arch, and down as shafts.
  d = min(d, tubo(vao - 0.02, x - LARGURA, 0.13));
  d = min(d, tubo(vao + 0.16, x - LARGURA - 0.28, 0.12));
  d = min(d, tubo(vao - 0.30, x - LARGURA + 0.02, 0.07));
  d = min(d, tubo(vao + 0.30, x - LARGURA - 0.6, 0.12));
  // The shafts that carry the vault.
  float haste = min(tubo(pilar, x - LARGURA + 0.08, 0.2), tubo(pilar - 0.24, x - LARGURA + 0.02, 0.1));
  d = min(d, haste);
  // Capitals that open upwards, bases, and mouldings along the wall.
  float colunas = min(min(haste, tubo(vao - 0.02, x - LARGURA, 0.13)), tubo(vao + 0.16, x - LARGURA - 0.28, 0.12));
  float sobe = clamp((p.y - 3.45) / 0.5, 0.0, 1.0);
  d = min(d, max(colunas - 0.03 - 0.13 * sobe * sobe, abs(p.y - 3.7) - 0.3));
  d = min(d, max(colunas - 0.19, abs(p.y - 4.04) - 0.07));
  d = min(d, max(haste - 0.09, abs(p.y - VOLTA) - 0.14));
  d = min(d, max(colunas - 0.2 + 0.25 * clamp(p.y - 0.25, 0.0, 0.5), p.y - 0.7));
  d = min(d, tubo(p.y - 7.9, x - LARGURA, 0.13));
  d = min(d, tubo(p.y - 8.35, x - LARGURA, 0.06));

  // The vault: one pointed barrel along the nave, one across every bay, ribs where they meet.
  float longo = arco(p.x, p.y - VOLTA, LARGURA, 1.25 * LARGURA);
  float curto = arco(z, p.y - VOLTA, 0.5 * TRAMO, 6.9);
  d = min(d, max(max(-longo, -curto), x - LARGURA - 0.9));
  d = min(d, tubo(longo + 0.05, pilar, 0.2));
  d = min(d, max(tubo(longo + 0.03, 0.7 * (longo - curto), 0.13), VOLTA - p.y));
  d = min(d, max(tubo(longo + 0.02, p.x, 0.1), VOLTA - p.y));

  d = min(d, grade(p));

  // The aisles.
  d = min(d, LARGURA + 5.0 - x);
  d = min(d, max(7.6 - p.y, LARGURA + 0.5 - x));
  d = min(d, FUNDO - p.z);
  d = min(d, p.y);
  return d;
}

vec3 normal(vec3 p) {
  vec2 e = vec2(0.004, -0.004);
  return normalize(e.xyy * cena(p + e.xyy) + e.yyx * cena(p + e.yyx) + e.yxy * cena(p + e.yxy) + e.xxx * cena(p + e.xxx));
}

/** How much of the light behind the rose reaches a point in the nave. */
float feixe(vec3 p, float macio) {
  vec3 q = p + SOL * (FUNDO - p.z) / SOL.z;
  float longe = (FUNDO - p.z) / FUNDO;
  float borda = 0.04 + macio + 0.5 * longe;
  return 1.0 - smoothstep(-borda, 0.6 * borda, rosa(q.xy - ROSA.xy));
}

/** Moonlight through the upper windows on the right. */
float lua(vec3 p, float macio) {
  const vec3 L = normalize(vec3(1.0, 0.95, 0.38));
  vec3 q = p + L * (LARGURA - p.x) / L.x;
  float z = mod(q.z, TRAMO) - 0.5 * TRAMO;
  float borda = 0.05 + macio;
  return q.z > FUNDO ? 0.0 : 1.0 - smoothstep(-borda, borda, clerestorio(z, q.y));
}

float sombra(vec3 p, vec3 n) {
  float soma = 0.0;
  for (int i = 1; i <= 5; i++) {
    float h = 0.09 * float(i * i);
    soma += max(0.0, h - cena(p + n * h)) / h;
  }
  return clamp(1.0 - 0.3 * soma, 0.0, 1.0);
}

/** Panes of glass between leads: brighter and darker ones, in a lattice of lozenges. */
float vidraca(vec2 p) {
  vec2 q = vec2(p.x + 0.6 * p.y, p.x - 0.6 * p.y) * 2.6;
  vec2 chumbo = abs(fract(q) - 0.5);
  return (0.55 + 0.6 * sorte(floor(q) + 40.0)) * (0.35 + 0.65 * smoothstep(0.5, 0.42, max(chumbo.x, chumbo.y)));
}

float vidro(vec3 p) {
  float z = mod(p.z, TRAMO) - 0.5 * TRAMO;
  float x = abs(p.x);
  if (p.z > FUNDO - 0.1) {
    vec2 q = p.xy - ROSA.xy;
    vec2 polar = vec2(atan(q.x, q.y) * 12.0 / 6.2831853 + 0.5, 2.1 * length(q));
    vec2 chumbo = abs(fract(polar * vec2(2.0, 1.0)) - 0.5) / vec2(4.0, 2.1) * vec2(length(q), 1.0);
    float painel = (0.75 + 0.5 * sorte(floor(polar) + 60.0)) * (0.55 + 0.45 * smoothstep(0.0, 0.035, min(chumbo.x, chumbo.y)));
    float naRosa = (1.0 - smoothstep(-0.03, 0.03, rosa(q))) * (1.6 - 0.33 * length(q)) * painel;
    return 1.1 * naRosa + 1.1 * vidraca(p.xy) * (1.0 - smoothstep(-0.03, 0.03, lancetas(p.xy)));
  }
  if (x > LARGURA + 4.9) return 0.5 * vidraca(p.zy) * (1.0 - smoothstep(-0.03, 0.03, janela(vec2(z, p.y - 2.0), 0.95, 2.3)));
  if (x > LARGURA + 0.1 && x < LARGURA + 0.3 && p.y > VOLTA - 0.7) return (p.x > 0.0 ? 0.9 : 0.5) * vidraca(p.zy) * (1.0 - smoothstep(-0.03, 0.03, clerestorio(z, p.y)));
  return 0.0;
}

float luz(vec3 p, vec3 n) {
  float pedra = 0.75 + 0.5 * nuvens(p * vec3(1.7, 1.7, 1.7));
  if (p.y < 0.02) {
    vec2 laje = abs(fract(p.xz / 1.3) - 0.5);
    pedra *= 0.55 + 0.45 * smoothstep(0.5, 0.47, max(laje.x, laje.y)) * (0.7 + 0.3 * sorte(floor(p.xz / 1.3)));
  } else {
    float fiada = floor(p.y / 0.62);
    vec2 bloco = vec2(fract((abs(n.x) > 0.5 ? p.z : p.x) / 1.1 + 0.5 * mod(fiada, 2.0)), fract(p.y / 0.62));
    bloco = abs(bloco - 0.5);
    pedra *= 0.8 + 0.2 * smoothstep(0.5, 0.46, max(bloco.x, bloco.y));
  }
  vec3 daRosa = ROSA - p;
  float d2 = dot(daRosa, daRosa);
  float difusa = max(0.0, 0.25 + 0.75 * dot(n, daRosa * inversesqrt(d2)));
  float direta = max(0.0, dot(n, SOL)) * feixe(p, 0.0);
  float lunar = max(0.0, dot(n, normalize(vec3(1.0, 0.95, 0.38)))) * lua(p, 0.02);
  float ceu = 0.5 + 0.5 * n.y;
  // What the floor throws back where the rose lands.
  vec3 doChao = vec3(0.0, 0.3, FUNDO - ROSA.y * SOL.z / SOL.y) - p;
  float c2 = dot(doChao, doChao);
  float rebatida = p.y < 0.02 ? 0.0 : max(0.0, 0.3 + 0.7 * dot(n, doChao * inversesqrt(c2)));
  return pedra * sombra(p, n) * (9.0 * rebatida / (50.0 + c2) + 46.0 * difusa / (90.0 + d2) + 1.6 * direta + 0.45 * lunar + 0.03 + 0.02 * ceu);
}

void main() {
  vec2 uv = (gl_FragCoord.xy + tremor - 0.5 * tamanho) / tamanho.y;
  vec3 de = vec3(0.0, 2.1, 0.6);
  vec3 raio = normalize(vec3(uv.x, uv.y + 0.075, 0.72));

  float t = 0.0;
  for (int i = 0; i < 220; i++) {
    float d = cena(de + raio * t);
    if (d < 0.0008 * t || t > 60.0) break;
    t += 0.8 * d;
  }
  vec3 p = de + raio * t;
  vec3 n = normal(p);
  float cor = vidro(p) + luz(p, n);

  // Worn stone shines a little.
  if (p.y < 0.02) {
    vec3 r = reflect(raio, normalize(n + 0.014 * vec3(ruido(p * 2.0) - 0.5, 0.0, ruido(p * 2.0 + 9.0) - 0.5)));
    float s = 0.05;
    for (int i = 0; i < 90; i++) {
      float d = cena(p + r * s);
      if (d < 0.002 * s || s > 50.0) break;
      s += 0.9 * d;
    }
    vec3 q = p + r * s;
    float brilho = pow(1.0 - max(0.0, -dot(raio, n)), 4.0);
    cor += (vidro(q) + luz(q, normal(q))) * (0.03 + 0.25 * brilho);
  }

  // The air: dust in the light, thicker near the floor.
  const int PASSOS = 72;
  float passo = t / float(PASSOS);
  float ar = 0.0, passa = 1.0;
  float desvio = sorte(gl_FragCoord.xy + 61.0 * semente);
  for (int i = 0; i < PASSOS; i++) {
    vec3 q = de + raio * passo * (float(i) + desvio);
    float densidade = 0.011 + 0.03 * exp(-0.55 * q.y) + 0.02 * smoothstep(0.35, 0.75, nuvens(q * vec3(0.35, 0.55, 0.3)));
    vec3 daRosa = ROSA - q;
    float dentro = abs(q.x) < LARGURA ? 1.0 : 0.25;
    float clara = dentro * (3.2 * feixe(q, 0.03) + 0.7 * lua(q, 0.05)) + 20.0 / (40.0 + dot(daRosa, daRosa)) + 0.03;
    float some = exp(-densidade * passo);
    ar += passa * (1.0 - some) * clara;
    passa *= some;
  }
  saida = parte * vec4(cor * passa + ar, ar, 0.0, 1.0);
}
`
