export const RASTRO = 32
export const BRASAS = 18

/**
 * The railing at one moment of the loop. Its forms come as pictures, sharp and blurred twice; places are in the railing's
 * own 100 units.
 */
export const CENA = /* glsl */ `#version 300 es
precision highp float;
uniform sampler2D formas, relevo, halo;
/** Where the light is, and where it was: it burns at the head and cools down behind it. */
uniform vec2 rastro[${RASTRO}];
/** Place, brightness and size of each ember. */
uniform vec4 brasas[${BRASAS}];
/** 0 to 1 and back, once in the loop. */
uniform float folego;
out vec4 cor;

const vec3 VIOLETA = vec3(.36, .19, .95), LILAS = vec3(.70, .56, 1.), BRANCO = vec3(1., .96, 1.);

void main() {
  vec2 tela = vec2(textureSize(formas, 0));
  vec2 uv = gl_FragCoord.xy / tela;
  vec2 tudo = vec2(uv.x, 1. - uv.y) * 100.;
  vec2 p = (tudo - vec2(11, -3)) / .78; // in the railing's own units
  float forma = texture(formas, uv).r;
  vec2 px = 1.5 / tela;
  vec2 queda = vec2(texture(relevo, uv + vec2(px.x, 0)).r - texture(relevo, uv - vec2(px.x, 0)).r,
                    texture(relevo, uv + vec2(0, px.y)).r - texture(relevo, uv - vec2(0, px.y)).r);
  vec3 normal = normalize(vec3(-queda * 9., 1.));

  float quente = 0., perto = 0., brilho = 0.;
  for (int i = 0; i < ${RASTRO}; i++) {
    vec2 d = p - rastro[i];
    float forca = pow(1. - float(i) / ${RASTRO}., 2.2);
    quente = max(quente, forca * exp(-dot(d, d) / 22.));
    perto = max(perto, forca * exp(-dot(d, d) / 190.));
    vec3 luz = normalize(vec3(vec2(-d.x, d.y), 9.));
    brilho = max(brilho, forca * exp(-dot(d, d) / 420.) * pow(max(dot(normal, luz), 0.), 6.));
  }

  float alto = p.y > 100. ? .62 : smoothstep(95., 8., p.y); // under the ground stands the name
  vec3 ceu = normalize(vec3(-.35, .8, .6));
  float lateral = max(dot(normal, ceu), 0.);
  vec3 ferro = mix(VIOLETA * 1.1, mix(LILAS, BRANCO, .35), alto) * (.42 + .68 * lateral);
  ferro += LILAS * brilho * 1.1 + BRANCO * quente * 1.3;

  float aura = texture(halo, uv).r;
  vec3 ar = aura * (VIOLETA * (.16 + .1 * folego) + mix(VIOLETA, LILAS, .45) * perto * 1.5);

  float fogo = 0.;
  for (int i = 0; i < ${BRASAS}; i++) {
    vec2 d = p - brasas[i].xy;
    fogo += brasas[i].z * exp(-dot(d, d) / brasas[i].w);
  }

  vec3 luz = mix(ar, ferro, forma) + mix(LILAS, BRANCO, .3) * fogo * 1.1;
  // Nothing may touch the edge of the picture.
  vec2 borda = smoothstep(0., 7., min(tudo, 100. - tudo));
  cor = vec4(luz * borda.x * borda.y, 1.);
}
`
