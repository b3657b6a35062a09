// Two lights that travel around the rim of a card, in the colour of their widget.
uniform float _Speed = 1.2;

vec4 Look() {
  vec2 fromMiddle = (place - .5) * vec2(1., 1.391);
  vec2 toRim = vec2(.5, .696) - abs(fromMiddle);
  float near = 1. - smoothstep(.015, .11, toRim.x * toRim.y / length(toRim + 1e-4));
  float wave = .5 + .5 * sin(2. * atan(fromMiddle.y, fromMiddle.x + 1e-5) - _Time * _Speed);
  return vec4(1., 1., 1., .6) * near * near * (.15 + .85 * wave * wave);
}
