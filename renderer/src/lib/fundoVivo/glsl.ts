/** One triangle covers the screen; everything else happens per pixel. */
export const VERT = `#version 300 es
in vec2 position;
void main() {
  gl_Position = vec4(position, 0.0, 1.0);
}
`

/** The first lines of every scene: all that a scene is told. */
export const CABECA = `#version 300 es
precision highp float;
uniform float uTime; // seconds
uniform vec2 uResolution; // pixels of the drawing buffer
uniform vec3 uCor1;
uniform vec3 uCor2;
uniform vec3 uCor3;
out vec4 fragColor;
`

/** Simplex noise in the plane, about -1 to 1. */
export const SNOISE = `
vec3 permutar(vec3 x) {
  return mod((34.0 * x + 1.0) * x, 289.0);
}

float snoise(vec2 v) {
  const vec4 C = vec4(
    0.211324865405187, // (3 - sqrt(3)) / 6: from the skewed grid back to the plane
    0.366025403784439, // (sqrt(3) - 1) / 2: from the plane to the skewed grid
    -0.577350269189626, // 2 * C.x - 1
    0.024390243902439 // 1 / 41
  );
  vec2 i = floor(v + dot(v, C.yy));
  vec2 x0 = v - i + dot(i, C.xx);
  vec2 i1 = x0.x > x0.y ? vec2(1.0, 0.0) : vec2(0.0, 1.0);
  vec4 x12 = x0.xyxy + C.xxzz;
  x12.xy -= i1;
  i = mod(i, 289.0);
  vec3 p = permutar(permutar(i.y + vec3(0.0, i1.y, 1.0)) + i.x + vec3(0.0, i1.x, 1.0));
  vec3 m = max(0.5 - vec3(dot(x0, x0), dot(x12.xy, x12.xy), dot(x12.zw, x12.zw)), 0.0);
  m = m * m * m * m;
  vec3 x = 2.0 * fract(p * C.www) - 1.0;
  vec3 h = abs(x) - 0.5;
  vec3 a0 = x - floor(x + 0.5);
  m *= 1.79284291400159 - 0.85373472095314 * (a0 * a0 + h * h);
  vec3 g = vec3(a0.x * x0.x + h.x * x0.y, a0.yz * x12.xz + h.yz * x12.yw);
  return 130.0 * dot(m, g);
}
`

/** One number from 0 to 1 for each cell of a grid. */
export const celulas = (fatores = '123.34, 456.21', soma = '45.32') => `
float sorte(vec2 celula) {
  vec2 p = fract(celula * vec2(${fatores}));
  p += dot(p, p + ${soma});
  return fract(p.x * p.y);
}
`

/** One number from 0 to 1 for each pixel and frame. Without a sine, which at large coordinates would draw stripes. */
export const GRAO = `
float sorte(vec2 pixel, float quadro) {
  vec3 p = fract(0.1031 * (pixel.xyx + 97.0 * mod(quadro, 512.0)));
  p += dot(p, p.yzx + 33.33);
  return fract((p.x + p.y) * p.z);
}
`
