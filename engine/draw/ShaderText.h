// ShaderText: what the interface's shader and all looks have in common. Its names begin with "engine", so
// that a look is free to choose its own.
#pragma once
#include <string>

namespace Engine::ShaderText {
inline const std::string START = "#version 300 es\nprecision highp float;\n";

// Reads a Vertex. PassOn() hands it to the fragments, and answers its place. Nothing is `flat`, though box
// and line are the same at all corners: without it Mesa's software renderer knows rectangles, and fills them
// faster.
inline const std::string VERTEX = R"(
uniform vec4 toClip;
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec2 fromBox;
layout(location = 3) in vec4 box;
layout(location = 4) in vec4 fill;
layout(location = 5) in vec4 line;
out vec2 uv;
out vec2 engineFromBox;
out vec4 engineBox;
out vec4 engineFill;
out vec4 engineLine;
vec4 PassOn() {
  uv = texel;
  engineFromBox = fromBox;
  engineBox = box;
  engineFill = fill;
  engineLine = line;
  return vec4(at * toClip.xy + toClip.zw, 0., 1.);
}
)";

// engineBox is half width, half height, radius and border of the rounded box. Of a picture's sizes the driver
// would take the nearest, and blur one that is too small by enlarging it: so Picture() leans to the larger.
inline const std::string FRAGMENT = R"(
uniform sampler2D _MainTex;
in vec2 uv;
in vec2 engineFromBox;
in vec4 engineBox;
in vec4 engineFill;
in vec4 engineLine;
out vec4 engineColor;
vec4 Picture(vec2 at) { return texture(_MainTex, at, -.4); }
vec4 engineRoundedBox() {
  vec2 q = abs(engineFromBox) - engineBox.xy + engineBox.z;
  float outside = length(max(q, 0.)) + min(max(q.x, q.y), 0.) - engineBox.z;
  return mix(engineLine, engineFill, clamp(.5 - outside - engineBox.w, 0., 1.)) * clamp(.5 - outside, 0., 1.);
}
)";
}  // namespace Engine::ShaderText
