// Light on a card's face in the colour of its widget, where the picture, a mask, is white. It spares the rim.
uniform float _Intensity = 1.;

vec4 Look() {
  vec2 toRim = (.5 - abs(place - .5)) * vec2(1., 1.391);
  float inside = smoothstep(.025, .05, min(toRim.x, toRim.y));
  return vec4(1., 1., 1., .3) * Picture(uv).r * inside * _Intensity;
}
