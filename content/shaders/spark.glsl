// One spark: a bright core in a soft halo. STAR gives it four rays, DIAMOND makes it a flat piece with sharp
// edges. Its light adds to what lies below, the more the lower _Cover is.
uniform float _Cover = .35;

vec4 Look() {
  vec2 from = abs(uv - .5) * 2.;
  float left = max(0., 1. - length(from));
#if defined(DIAMOND)
  float inside = 1. - from.x - from.y;
  return vec4(clamp(inside / max(fwidth(inside), 1e-4), 0., 1.));
#elif defined(STAR)
  float light = min(1., left * (smoothstep(.035, 0., from.x * from.y) + .9 * left * left));
#else
  float light = .55 * left * left + .6 * smoothstep(.55, .75, left);
#endif
#ifndef DIAMOND
  return vec4(1., 1., 1., _Cover) * light;
#endif
}
