// Darkens all that was drawn before it.
uniform float _Alpha = 0.;

vec4 Look() {
  return vec4(0., 0., 0., _Alpha);
}
