// Lies on a card that the user doesn't own: a tint, and with BLUR the face beneath it once more, blurred by so many
// pixels.
uniform vec4 _ColorTint = vec4(0., 0., 0., .451);
uniform float _blurX = 0.;
uniform float _blurY = 0.;

vec4 Look() {
  vec4 veil = vec4(_ColorTint.rgb, 1.) * _ColorTint.a;
#ifdef BLUR
  vec2 across = dFdx(uv) * _blurX, up = dFdy(uv) * _blurY;
  vec4 face = vec4(0.);
  // On a spiral: a grid would show as so many sharp copies.
  for (float i = .5; i < 24.; ++i)
    face += Picture(uv + sqrt(i / 24.) * (across * cos(2.4 * i) + up * sin(2.4 * i))) / 24.;
  return veil * face.a + face * (1. - veil.a);
#else
  return veil * Picture(uv).a;
#endif
}
