// Look: a small fragment shader, content/shaders/NAME.glsl. It answers a premultiplied colour, which is then
// multiplied by the colour of the widget or mesh and cut by its outline:
//
//   uniform float _Strength = 0.3;        // a value of the material, and what it is when that has none
//   uniform sampler2D _Mask;              // white when there is none
//   vec4 Look() { return Picture(uv) * (1. + _Strength * texture(_Mask, place).a); }
//
//   vec4 Picture(vec2)   what it would show without a look; `uv` is where this pixel lies in it
//   vec2 place           0 to 1 across the widget or mesh, from its upper left corner
//   vec3 normal          where the surface faces: x to the right, y upward, z to the viewer
//   float Opacity()      by which its answer is going to be multiplied
//   float _Time          seconds. Frames are drawn as long as a look that uses it is seen
//
// Values are floats, vectors and textures; colours arrive as they are, not premultiplied. Keywords of the
// material are defined (#ifdef), and IN_SPACE on a mesh.
#pragma once
#include <map>

#include "engine/draw/Material.h"

namespace Engine {
class Look {
 public:
  struct Uniform {
    std::string Name;
    int Size;  // in numbers; 0: a texture
    LookValue First;
  };
  // A look's program for one set of keywords. It is lost with the context.
  struct Program {
    unsigned Name = 0, Generation = 0;
    int ToClip = -1, Time = -1;
    std::vector<int> Places;  // of the uniforms
  };

  // A look that isn't there is logged, once, and drawn plain.
  static const Look& Named(const std::string& name);

  const std::vector<Uniform>& GetUniforms() const { return uniforms; }
  // Needs a context. A look that doesn't compile is logged with its line, and drawn plain.
  const Program& GetProgram(const std::vector<std::string>& keywords, bool inSpace) const;

 private:
  Look(std::string name, std::string_view text);
  std::string TakeUniform(std::string line);
  Program Compile(const std::string& defines) const;

  std::string name, source;
  std::vector<Uniform> uniforms;
  mutable std::map<std::string, Program> programs;  // by what they define
};
}  // namespace Engine
