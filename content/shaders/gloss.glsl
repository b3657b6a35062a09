// The face of a card in space: a band of white light that moves over it as it turns.
uniform float _Light = .34;

vec4 Look() {
  vec4 face = Picture(uv);
  float along = dot(place - .5, vec2(.8, .75)) + 1.1 * normal.x - .9 * normal.y + .12;
  float band = smoothstep(.17, 0., abs(along)) + .4 * smoothstep(.05, 0., abs(along - .2));
  return vec4(mix(face.rgb, face.aaa, _Light * band * band), face.a);
}
