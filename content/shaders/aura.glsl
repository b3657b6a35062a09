// Tongues of light around a card. It is drawn 0.14 of the card's width larger on every side.
uniform vec4 _Color = vec4(1.);
uniform float _Intensity = 1.;

vec4 Look() {
  vec2 at = (place - .5) * vec2(1.28, 1.671);
  vec2 corner = abs(at) - vec2(.435, .6305);
  float outside = length(max(corner, 0.)) + min(max(corner.x, corner.y), 0.) - .065;
  float around = at.x * 17. + 2. * sin(at.y * 9. + _Time * 1.7), upward = at.y * 15. + _Time * 3.;
  float tongue = .5 + .25 * (sin(around + _Time) + sin(upward + 2. * sin(at.x * 11. - _Time * 1.3)));
  float left = max(0., 1. - abs(outside) / (outside > 0. ? mix(.05, .135, tongue) : mix(.04, .09, tongue)));
  float light = left * left * (.55 + .45 * tongue);
  float core = light * light * light;
  return vec4(_Color.rgb * light + vec3(.5, .45, .3) * core, .4 * light) * _Intensity;
}
