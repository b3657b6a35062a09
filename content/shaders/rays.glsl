// For one large spark: a pool of light, and rays of uneven width that reach beyond it. Its light adds to what lies
// below. RING makes it a thin wave.
uniform float _Pool = .8;
uniform float _Rays = .7;

// The sum of two angles, each given as its cosine and sine.
vec2 Sum(vec2 a, vec2 b) { return vec2(a.x * b.x - a.y * b.y, a.x * b.y + a.y * b.x); }

vec4 Look() {
  vec2 from = (uv - .5) * 2.;
  float away = length(from), left = max(0., 1. - away);
#ifdef RING
  float light = smoothstep(0., .025, left) * smoothstep(.3, .02, left);
  light *= .55 * light;
#else
  // The angle itself would take far longer to find than its multiples.
  vec2 once = from / max(away, 1e-4), twice = Sum(once, once), thrice = Sum(twice, once);
  vec2 seven = Sum(Sum(twice, twice), thrice), fourteen = Sum(seven, seven);
  float sway = dot(thrice, vec2(sin(1.), cos(1.))), more = 1.3 * sway;
  float ray = smoothstep(-.35, .95, fourteen.y * cos(more) + fourteen.x * sin(more)) * (.8 + .2 * sway);
  float light = _Rays * ray * left + _Pool * left * left;
#endif
  return vec4(1., 1., 1., .6) * min(light, 1.);
}
