// In place of fading, a picture comes in upright slats that widen, first on the left and last on the right. Layers
// that tell how wide they are drawn (their scale, below zero when mirrored) have their slats in the same places.
uniform float _Zoom = 1.;
uniform float _Slats = 44.;
uniform float _Band = .4;  // the share of the width that is changing at one time

vec4 Look() {
  float across = (place.x - .5) * _Zoom + .5;
  float open = clamp((Opacity() * (1. + _Band) - across) / _Band, 0., 1.);
  float pixel = 2. * _Slats * fwidth(across);
  float shown = clamp((open * (1. + pixel) - abs(2. * fract(across * _Slats) - 1.)) / pixel, 0., 1.);
  return Picture(uv) * shown / max(Opacity(), .001);
}
