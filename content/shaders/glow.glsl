// A soft spot in the colour of its mesh or widget, gone at the rim: light, or a shadow.
vec4 Look() {
  float left = max(0., 1. - 2. * length(place - .5));
  return vec4(left * mix(left, 1., .5));
}
