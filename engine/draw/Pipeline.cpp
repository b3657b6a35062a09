#include "engine/draw/Pipeline.h"

#include <GLES3/gl3.h>
#include <cstddef>
#include <string>

#include "engine/base/Log.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Surface.h"

namespace Engine {
namespace {
constexpr const char* VERTEX_SHADER = R"(#version 300 es
precision highp float;
uniform vec2 perPixel;
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec2 fromBox;
layout(location = 3) in vec4 box;
layout(location = 4) in vec4 fill;
layout(location = 5) in vec4 line;
out vec2 uv;
out vec2 p;
flat out vec4 s;
out vec4 inner;
flat out vec4 outer;
void main() {
  gl_Position = vec4(at * perPixel - 1., 0., 1.);
  uv = texel;
  p = fromBox;
  s = box;
  inner = fill;
  outer = line;
})";

// s: half width, half height, radius and border of the rounded box. d: how far outside its edge a pixel lies.
constexpr const char* FRAGMENT_SHADER = R"(#version 300 es
precision highp float;
uniform sampler2D picture;
in vec2 uv;
in vec2 p;
flat in vec4 s;
in vec4 inner;
flat in vec4 outer;
out vec4 color;
void main() {
  vec2 q = abs(p) - s.xy + s.z;
  float d = length(max(q, 0.)) + min(max(q.x, q.y), 0.) - s.z;
  color = texture(picture, uv) * mix(outer, inner, clamp(.5 - d - s.w, 0., 1.)) * clamp(.5 - d, 0., 1.);
})";

constexpr const char* PLAIN_SHADER = R"(#version 300 es
precision highp float;
in vec4 inner;
out vec4 color;
void main() {
  color = inner;
})";

GLuint Compile(GLenum kind, const char* source) {
  const GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  GLint done = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
  if (!done) {
    char text[1024] = "";
    glGetShaderInfoLog(shader, sizeof text, nullptr, text);
    Log(LogLevel::Error, std::string("The graphics driver refuses the interface's shader: ") + text);
  }
  return shader;
}

struct Program {
  GLuint Name = 0;
  GLint PerPixel = 0;

  void Make(const char* fragmentShader);
  void Use(int width, int height) const;
};

void Program::Make(const char* fragmentShader) {
  Name = glCreateProgram();
  for (GLuint shader :
       {Compile(GL_VERTEX_SHADER, VERTEX_SHADER), Compile(GL_FRAGMENT_SHADER, fragmentShader)}) {
    glAttachShader(Name, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(Name);
  PerPixel = glGetUniformLocation(Name, "perPixel");
}

void Program::Use(int width, int height) const {
  glUseProgram(Name);
  glUniform2f(PerPixel, 2.f / width, 2.f / height);
}

// The programs and their buffers, made once for each context and lost with it.
struct Pipeline {
  unsigned Generation = 0;
  Program Full, Plain;
  GLuint Buffers[2] = {};

  void Make();
  void PointAt(GLuint location, GLint count, GLenum type, std::size_t offset);
};

void Pipeline::PointAt(GLuint location, GLint count, GLenum type, std::size_t offset) {
  glEnableVertexAttribArray(location);
  glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                        reinterpret_cast<const void*>(offset));
}

void Pipeline::Make() {
  Generation = Graphics::Generation();
  Full.Make(FRAGMENT_SHADER);
  Plain.Make(PLAIN_SHADER);
  glGenBuffers(2, Buffers);
}
}  // namespace

void DrawBatch(const Batch& batch, int width, int height, const Color& ground) {
  static Pipeline pipeline;
  if (pipeline.Generation != Graphics::Generation()) pipeline.Make();

  glViewport(0, 0, width, height);
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glClearColor(ground.R * ground.A, ground.G * ground.A, ground.B * ground.A, ground.A);
  glClear(GL_COLOR_BUFFER_BIT);
  if (batch.Indices.empty()) return;

  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glBindBuffer(GL_ARRAY_BUFFER, pipeline.Buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, batch.Vertices.size() * sizeof(Vertex), batch.Vertices.data(),
               GL_STREAM_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, pipeline.Buffers[1]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, batch.Indices.size() * 4, batch.Indices.data(), GL_STREAM_DRAW);
  pipeline.PointAt(0, 2, GL_FLOAT, offsetof(Vertex, X));
  pipeline.PointAt(1, 2, GL_FLOAT, offsetof(Vertex, U));
  pipeline.PointAt(2, 2, GL_FLOAT, offsetof(Vertex, FromBoxX));
  pipeline.PointAt(3, 4, GL_FLOAT, offsetof(Vertex, Round));
  pipeline.PointAt(4, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Fill));
  pipeline.PointAt(5, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Line));

  std::size_t first = 0;
  for (const Run& run : batch.Runs) {
    const bool isFull = run.Is == Run::Kind::Full;
    (isFull ? pipeline.Full : pipeline.Plain).Use(width, height);
    if (isFull) run.Page->Bind();
    (run.Is == Run::Kind::Opaque ? glDisable : glEnable)(GL_BLEND);
    glDrawElements(GL_TRIANGLES, run.Count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(first * 4));
    first += run.Count;
  }
}
}  // namespace Engine
