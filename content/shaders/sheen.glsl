// A band of light with the rainbow at its edges, that moves over a card as it or the device tilts. _Sweep moves
// it too: at -1 and 1 it has left the card.
uniform vec4 _Color = vec4(1.);
uniform vec4 _NormalOffset;
uniform float _Sweep = 0.;
uniform float _Intensity = 1.;

vec4 Look() {
  float tilt = 1.1 * normal.x - .9 * normal.y + sin(_NormalOffset.x) + sin(_NormalOffset.z);
  float along = dot(place - .5, vec2(.8, .75)) + tilt - 1.1 * _Sweep;
  float band = smoothstep(.13, 0., abs(along)) + .6 * smoothstep(.03, 0., abs(along + .17));
  vec3 rainbow = .55 + .36 * cos(along * 16. + vec3(0., 2.1, 4.2));
  vec3 light = .5 * band * band * _Color.rgb + .24 * rainbow * smoothstep(.34, .06, abs(along));
  return vec4(light, .35 * dot(light, vec3(.33))) * _Intensity;
}
