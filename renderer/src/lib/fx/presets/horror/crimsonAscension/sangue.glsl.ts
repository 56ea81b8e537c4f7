/** A blood mist that sinks behind the card's lower half. */
export const NEVOA = /* glsl */ `
uniform float uSangue;

void main() {
  vec2 p = cartao();
  float base = smoothstep(0.5 * uCard.y, uCard.y, p.y);
  fragColor = vec4(0.0);
  if (base <= 0.0) return;
  float n = fbm(vec2(0.015 * p.x + 0.05 * uTime, 0.02 * p.y - 0.18 * uTime));
  fragColor = vec4(0.42, 0.0, 0.06, 1.0) * base * n * 0.5 * uSangue;
}`

/** A ring round the avatar that fills with flowing blood from the bottom up. */
export const ANEL = /* glsl */ `
uniform float uSangue;
uniform float uOlhos;

vec3 sangueEm(vec2 q, float r, float fora) {
  float ang = atan(q.y, q.x);
  float fluxo = fbm(vec2(3.0 * ang - 0.55 * uTime, 0.35 * r));
  float veio = smoothstep(0.55, 0.85, fbm(vec2(7.0 * ang + 0.9 * uTime, 0.6 * r - 0.4 * uTime)));
  // A wet shine, from the upper left.
  float brilhoLiq = pow(max(dot(q / r, vec2(-0.7071)), 0.0), 18.0) * (1.0 - smoothstep(uAv.z + 2.5, fora, r));
  vec3 sangue = mix(vec3(0.20, 0.0, 0.03), vec3(0.62, 0.02, 0.09), fluxo);
  return sangue + vec3(0.95, 0.25, 0.3) * 0.45 * veio + vec3(1.0, 0.75, 0.78) * 0.6 * brilhoLiq;
}

void main() {
  vec2 q = cartao() - uAv.xy;
  float r = length(q), fora = uAv.z + 7.5;
  fragColor = vec4(0.0);
  if (r < uAv.z - 0.3 || r > fora + 110.0) return;

  float respira = 0.5 + 0.5 * sin(1.6 * uTime);
  float energia = (1.0 - 0.8 * uMudo) * (0.55 + 0.2 * respira + 0.55 * uFala + 1.2 * uOlhos);
  float anel = smoothstep(uAv.z - 0.3, uAv.z + 1.1, r) * (1.0 - smoothstep(fora - 0.6, fora + 0.8, r));
  if (anel > 0.0) {
    float onda = (ruido(vec2(0.18 * q.x + 2.3 * uTime, 0.7 * uTime)) - 0.5) * 5.0;
    float cheio = smoothstep(-1.2, 1.2, q.y - mix(fora + 2.0, -fora - 4.0, uSangue) - onda);
    vec4 liquido = vec4(sangueEm(q, r, fora) * (0.8 + 0.5 * energia), 1.0);
    fragColor = anel * mix(vec4(0.06, 0.0, 0.01, 0.85), liquido, cheio);
  }
  if (r < fora) return;

  float glow = exp((fora - r) / (5.0 + 5.0 * uFala + 8.0 * uOlhos)) * (0.35 + 0.4 * energia) * uSangue;
  fragColor += vec4(0.85, 0.05, 0.16, 0.55) * glow;
  // A dark veil sets the ring off against any cover.
  float sombra = (1.0 - smoothstep(fora, fora + 26.0, r)) * 0.55 * uSangue;
  fragColor.a = min(1.0, max(fragColor.a, sombra * (1.0 - glow)));
}`
