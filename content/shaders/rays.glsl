// For one large spark: a pool of light, and rays of uneven width that reach beyond it. Its light adds to what lies
// below. RING makes it a thin wave.
uniform float _Pool = .8;
uniform float _Rays = .7;

vec4 Look() {
  vec2 from = (uv - .5) * 2.;
  float left = max(0., 1. - length(from));
#ifdef RING
  float light = smoothstep(0., .025, left) * smoothstep(.3, .02, left);
  light *= .55 * light;
#else
  float angle = atan(from.y, from.x), sway = sin(3. * angle + 1.);
  float ray = smoothstep(-.35, .95, sin(14. * angle + 1.3 * sway)) * (.8 + .2 * sway);
  float light = _Rays * ray * left + _Pool * left * left;
#endif
  return vec4(1., 1., 1., .6) * min(light, 1.);
}
