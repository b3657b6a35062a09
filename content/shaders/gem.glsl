// A cut stone in space, in the colour of its mesh. Its facets light up in turn as it moves.
vec4 Look() {
  const float TABLE = .14, GIRDLE = .4, TIP = .93;
  bool isCrown = place.y < GIRDLE;
  float down = isCrown ? (place.y - TABLE) / (GIRDLE - TABLE) : (place.y - GIRDLE) / (TIP - GIRDLE);
  float reach = isCrown ? mix(.28, .49, down) : .49 * (1. - down);
  float inside = min(reach - abs(place.x - .5), place.y - TABLE);

  float across = 1.5 + 1.5 * (place.x - .5) / max(reach, .001);  // three facets wide
  float within = 2. * abs(fract(across) - .5);
  float facet = floor(across) + (isCrown ? .37 + (within > down ? .5 * sign(fract(across) - .5) + .13 : 0.) : 0.);
  float line = smoothstep(.008, 0., min(abs(place.y - GIRDLE), reach / 3. * abs(within - (isCrown ? down : 1.))));

  float turn = sin(2.3 * facet + 5. * normal.x - 4. * normal.y + 1.);
  float light = (isCrown ? 1. : .78 - .2 * down) + .2 * turn;
  vec3 stone = pow(vec3(light), vec3(3., 1.3, .6)) + vec3(.8, .25, .1) * (line + .6 * smoothstep(.85, 1., turn));
  return vec4(stone, 1.) * clamp(inside / fwidth(place.x) + .5, 0., 1.);
}
