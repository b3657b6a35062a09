// The light of a celebration's theme, over the whole screen and in the colour of its widget. BEAMS: floodlights
// that sweep down. FORGE: heat from below. RINGS: ripples around the middle. Else its picture, fading downward.
#ifdef BEAMS
float Beam(vec2 lamp, float slant) {
  vec2 from = place - lamp;
  return smoothstep(.5, .15, abs(from.x / from.y - slant)) * smoothstep(.95, 0., from.y);
}
#endif

vec4 Look() {
#if defined(BEAMS)
  float sweep = .3 * sin(.6 * _Time);
  return vec4(.8 * (Beam(vec2(-.05, -.04), .9 + sweep) + Beam(vec2(1.05, -.04), -.9 - sweep)));
#elif defined(FORGE)
  float flames = .05 * sin(9. * place.x + 1.3 * _Time) + .035 * sin(17. * place.x - 2.1 * _Time);
  float heat = smoothstep(.3, 1.1, place.y + flames);
  return vec4(heat * heat);
#elif defined(RINGS)
  float away = length((place - vec2(.5, .37)) * vec2(1., 2.1));
  return vec4(smoothstep(1.5, 0., away) * (.55 + .45 * smoothstep(-.15, .15, sin(24. * away - .9 * _Time))));
#else
  return Picture(uv) * smoothstep(1., .25, place.y);
#endif
}
