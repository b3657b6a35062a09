// The side of a card in space: the colour of its face's rim, in shade where it looks down or away.
vec4 Look() {
  vec4 rim = Picture(mix(vec2(.5), uv, .975));
  return vec4(rim.rgb * (.5 + .22 * normal.y + .2 * normal.z), rim.a);
}
