// Darkens all that was drawn before it.
uniform float _Alpha = 0.;

vec4 Look() {
  float shown = 1. - _Alpha;  // by its cube: bright things would still look through
  return vec4(0., 0., 0., 1. - shown * shown * shown);
}
