// A pack in space, or one of its two parts (see PackWrapper.h): plump, with toothed ends, and light where it
// is torn. FOIL gleams like metal, HOLO in all colours. RIBBON is gift wrap in place of a picture.
uniform float _IsLid = 0.;
uniform float _Seam = 0.;
uniform float _Teeth = 1.;
uniform float _Tear = 0.;
uniform float _Shine = 0.;

float Zigzag(float x) { return abs(fract(x) * 2. - 1.); }

vec3 Print() {
#ifdef RIBBON
  float dots = smoothstep(.2, .17, length(fract(place * vec2(6., 9.)) - .5));
  float ribbon = smoothstep(.085, .08, min(abs(place.x - .5), 1.5 * abs(place.y - .6)));
  return mix(vec3(.33, .16, .62) * (1. + .3 * dots), vec3(.96, .78, .3), ribbon);
#else
  return Picture(uv).rgb;
#endif
}

vec4 Look() {
  float pixel = fwidth(place.y);
  float ends = min(place.y, 1. - place.y) - .011 * _Teeth * Zigzag(place.x * 22.);
  float below = place.y - _Seam + _Teeth * (.008 * Zigzag(place.x * 13.) + .006 * Zigzag(place.x * 4.3 + .3));
  // The parts overlap a little, or the seam would show before it is torn.
  float inside = min(ends, (_IsLid > .5 ? -below : below) + pixel);
  float cover = clamp(inside / pixel + .5, 0., 1.);

  vec2 from = 2. * place - 1.;
  vec2 plump = from * from * from * _Teeth;
  vec3 face = Print() * (1. - .22 * abs(plump.x) - .08 * plump.x);
  float along = dot(place - .5, vec2(.8, .75)) + 1.1 * normal.x - .9 * normal.y + .16 * plump.x - _Shine;
  float band = smoothstep(.2, 0., abs(along)) + .5 * smoothstep(.05, 0., abs(along - .24));
#if defined(HOLO)
  vec3 rainbow = abs(fract(along * 1.5 + vec3(0., .33, .67)) * 2. - 1.) - .5;
  face += .55 * rainbow * (.3 + dot(face, vec3(.3, .59, .11)));
  float gleam = .42;
#elif defined(FOIL)
  face *= 1. + .3 * sin(along * 11.);
  float gleam = .55;
#else
  float gleam = .2;
#endif
  face = mix(face, vec3(1.), gleam * band * band);
  float torn = smoothstep(0., .04, 1.04 * _Tear - place.x) * smoothstep(.03, 0., abs(below));
  return vec4(clamp(face + vec3(1., .95, .8) * torn, 0., 1.), 1.) * cover;
}
