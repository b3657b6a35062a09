// The fine upright ribs of a lenticular print, as light and shade over what lies below. Too fine for the screen,
// they fade instead of shimmering.
uniform float _Ribs = 92.;
uniform float _Strength = .07;

vec4 Look() {
  vec4 face = Picture(uv);
  float across = place.x * _Ribs;
  float rib = _Strength * sin(6.2832 * across) * smoothstep(.45, .25, fwidth(across));
  float inside = step(abs(place.x - .5), .47) * step(abs(place.y - .5), .475);
  return face + (1. - face.a) * inside * vec4(vec3(max(rib, 0.)), abs(rib));
}
