// Stamped metal where a card's mask is white: the sampler's colours and bands of light run over it as the card
// or the device tilts.
uniform sampler2D _Mask;
uniform sampler2D _Sampler;
uniform vec4 _NormalOffset;
uniform float _Intensity = 1.;

vec4 Look() {
  vec2 toRim = (.5 - abs(place - .5)) * vec2(1., 1.391);
  float stamped = smoothstep(.4, .8, texture(_Mask, place).r) * smoothstep(.022, .03, min(toRim.x, toRim.y));
  float tilt = 1.1 * normal.x - .9 * normal.y + sin(_NormalOffset.x) + sin(_NormalOffset.z);
  float along = dot(place - .5, vec2(.8, .75)) + tilt;
  vec3 metal = texture(_Sampler, vec2(abs(fract(along * .9) * 2. - 1.))).rgb;
  float band = .5 + .5 * cos(along * 11.);
  band *= band * band;
  float across = dot(place, vec2(150., -200.));
  float brushed = .05 * sin(across) * smoothstep(2.5, 1., fwidth(across));
  return vec4(min(metal * (.72 + .45 * band + brushed) + .4 * band * band, 1.), 1.) * stamped * min(_Intensity, 1.);
}
