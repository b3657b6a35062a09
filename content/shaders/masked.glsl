// Light that breathes in a card's face where its mask is white, with a halo around. It spares the rim.
uniform sampler2D _Mask;
uniform vec4 _Color = vec4(1.);
uniform float _Intensity = 1.;

vec4 Look() {
  vec2 toRim = (.5 - abs(place - .5)) * vec2(1., 1.391);
  float inside = smoothstep(.022, .04, min(toRim.x, toRim.y));
  float core = smoothstep(.2, .9, texture(_Mask, place).r);
  float halo = textureLod(_Mask, place, 4.5).r;
  float wave = .5 + .5 * sin(_Time * 1.8 - dot(place, vec2(3., 5.)));
  vec3 light = _Color.rgb * (.55 * core + .65 * halo) + .25 * core * wave * wave;
  return vec4(light, .8 * core + .2 * halo) * (.3 + .7 * wave) * inside * _Intensity;
}
