/*
 * Compiles both shaders, links them, and reports a failure once, at the end.
 */
#include "engine/draw/Shader.h"

#include <GLES3/gl3.h>

#include "engine/base/Log.h"

namespace Engine {
unsigned LinkProgram(const std::string& name, const std::string& vertexShader,
                     const std::string& fragmentShader) {
  const GLuint program = glCreateProgram();
  std::string said;
  char text[1024] = "";
  for (const auto& [kind, source] :
       {std::pair{GL_VERTEX_SHADER, vertexShader.c_str()}, {GL_FRAGMENT_SHADER, fragmentShader.c_str()}}) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    glGetShaderInfoLog(shader, sizeof text, nullptr, text);
    said += text;
    glAttachShader(program, shader);
    // Only marks the shader: it lives on while it is attached, and goes with the program.
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  GLint done = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &done);
  // Checking the link is enough, since a shader that didn't compile makes it fail. The compiler's
  // words, if there are any, go before the linker's.
  if (done) return program;
  glGetProgramInfoLog(program, sizeof text, nullptr, text);
  Log(LogLevel::Error, "The graphics driver refuses " + name + ": " + (said.empty() ? text : said));
  glDeleteProgram(program);
  return 0;
}
}  // namespace Engine
