// The face of a coin in space, in the colour of its mesh: a rim, and the app's mark in relief.
float Relief(vec2 at) {
  vec2 mark = (at - vec2(.49, .47)) * 4.4 + 1.;
  float head = max(length(mark - 1.) - 1., max(mark.x, mark.y) - 1.);
  float wing = max(length(mark - vec2(0., 1.)) - 1., max(-mark.x, 1. - mark.y));
  float beak = max(max(1.06 - mark.x, mark.y - 1.), .7 * (mark.x - mark.y - 1.));
  float rim = smoothstep(.405, .425, length(at - .5));
  return max(rim, smoothstep(.03, -.03, min(min(head, wing - .02), beak)));
}

vec4 Look() {
  float high = Relief(place);
  float slope = Relief(place + .009) - Relief(place - .009);
  float along = dot(place - .5, vec2(.8, .75)) + 1.1 * normal.x - .9 * normal.y + .12;
  float metal = .8 + .2 * high - .2 * along + .3 * slope;
  float band = smoothstep(.2, 0., abs(along));
  // Its shadows are warmer than its lights.
  vec3 shade = pow(vec3(max(metal, 0.)), vec3(.8, 1.35, 2.2));
  return vec4(shade + vec3(.1, .2, 1.2) * band * band * (.35 + .4 * high), 1.);
}
