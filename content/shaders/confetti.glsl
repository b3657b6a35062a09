// One spark as a slip of paper with round corners.
vec4 Look() {
  vec2 beyond = abs(uv - .5) - vec2(.32, .08);
  float inside = .14 - length(max(beyond, 0.));
  return vec4(clamp(inside / max(fwidth(uv.x), 1e-4) + .5, 0., 1.));
}
