// Foil: the colours of the rainbow run over the light parts of a picture, along a band of light. In space they
// move as the card turns, on a flat card by themselves.
uniform float _Strength = .3;
uniform float _Light = .34;
uniform float _Speed = .25;

vec4 Look() {
  vec4 face = Picture(uv);
#ifdef IN_SPACE
  float shift = 1.1 * normal.x - .9 * normal.y + .12;
#else
  float shift = 1.2 - 2.4 * fract(_Time * _Speed);
#endif
  float along = dot(place - .5, vec2(.8, .75)) + shift;
  float band = smoothstep(.17, 0., abs(along)) + .4 * smoothstep(.05, 0., abs(along - .2));
  vec3 rainbow = abs(fract(along * 1.6 + vec3(0., .33, .67)) * 2. - 1.) - .5;
  float foil = _Strength * smoothstep(.42, .05, abs(along)) * (.15 + dot(face.rgb, vec3(.3, .59, .11)));
  vec3 lit = clamp(face.rgb + 2. * foil * rainbow * face.a, 0., face.a);
  return vec4(mix(lit, face.aaa, _Light * band * band), face.a);
}
