/*
 * Sets OpenGL up to draw with a material's look, and hashes what that drawing depends on. A value
 * is looked up by name: in the block laid over the material if that has it, else in the material,
 * which falls back to the look's first value. Use and GetFingerprint find program, blending,
 * surfaces and values through the same helpers, so a new value that Use sends to the program
 * belongs in the fingerprint too.
 */
#include "engine/draw/Finish.h"

#include <GLES3/gl3.h>
#include <boost/container_hash/hash.hpp>

#include "engine/base/Changes.h"
#include "engine/base/Time.h"
#include "engine/draw/Look.h"
#include "engine/draw/pictures/Surface.h"
#include "engine/draw/pictures/Texture.h"

namespace Engine {
namespace {
const ValueBlock& HolderOf(const Finish& finish, const std::string& name) {
  return finish.Over && finish.Over->Has(name) ? *finish.Over : *finish.Of;
}

// One white pixel stands in for an absent texture or one without a surface, as multiplying by
// white changes nothing. The reference outlasts the local pointer, since the material or its block
// still holds the texture.
Surface& SurfaceOf(const Finish& finish, const std::string& name) {
  static Surface white(Bitmap{1, 1, {255, 255, 255, 255}});
  const std::shared_ptr<Texture> texture = HolderOf(finish, name).GetTexture(name);
  return texture && texture->GetSurface() ? *texture->GetSurface() : white;
}

// Looks answer premultiplied colours, which hold their alpha already: a source that is to be multiplied by
// its alpha counts in full.
GLenum BlendOf(const Finish& finish, const std::string& name, GLenum usual, GLenum sourceAlpha) {
  const ValueBlock& holder = HolderOf(finish, name);
  // The number is cut to a whole one, so 5.7 counts as 5. An absent value becomes -1 and takes the
  // usual factor, as does a number that isn't listed.
  switch (holder.Has(name) ? int(holder.GetNumber(name)) : -1) {
    case 0:
      return GL_ZERO;
    case 1:
      return GL_ONE;
    case 2:
      return GL_DST_COLOR;
    case 3:
      return GL_SRC_COLOR;
    case 5:
      return sourceAlpha;
    case 10:
      return GL_ONE_MINUS_SRC_ALPHA;
    default:
      return usual;
  }
}

// Without values this is GL_ONE and GL_ONE_MINUS_SRC_ALPHA. A 5 gives GL_ONE for the source, but
// stays GL_SRC_ALPHA for the target.
std::pair<GLenum, GLenum> BlendOf(const Finish& finish) {
  return {BlendOf(finish, "_SrcBlend", GL_ONE, GL_ONE),
          BlendOf(finish, "_DstBlend", GL_ONE_MINUS_SRC_ALPHA, GL_SRC_ALPHA)};
}

// The time begins anew each hour, since a float counts coarsely after some hours.
float LookTime() {
  return float(std::fmod(GameTime(), 3600));
}
}  // namespace

void Finish::Use(Surface* page, const std::array<float, 4>& toClip) const {
  static constexpr std::array SETTERS{&glUniform1fv, &glUniform2fv, &glUniform3fv, &glUniform4fv};
  const Look& look = Of->GetLook();
  const Look::Program& program = look.GetProgram(Of->GetKeywords(), InSpace);
  glUseProgram(program.Name);
  glUniform4fv(program.ToClip, 1, toClip.data());
  glUniform1f(program.Time, LookTime());
  // The location is -1 in a program that doesn't use the time, and such a one asks for no further
  // frame.
  if (program.Time >= 0) NoteChange();

  // Unit 0 is left to the page, so the first texture goes to unit 1.
  int unit = 0;
  for (size_t i = 0; i < program.Places.size(); ++i) {
    const Look::Uniform& uniform = look.GetUniforms()[i];
    if (uniform.Size > 0) {
      SETTERS[uniform.Size - 1](program.Places[i], 1,
                                HolderOf(*this, uniform.Name).GetVector(uniform.Name).data());
      continue;
    }
    glActiveTexture(GL_TEXTURE0 + ++unit);
    SurfaceOf(*this, uniform.Name).Bind();
    glUniform1i(program.Places[i], unit);
  }
  glActiveTexture(GL_TEXTURE0);
  (page ? *page : SurfaceOf(*this, Material::MAIN_TEXTURE)).Bind();

  const auto [source, target] = BlendOf(*this);
  glEnable(GL_BLEND);
  glBlendFunc(source, target);
}

std::size_t Finish::GetFingerprint() const {
  const Look& look = Of->GetLook();
  const Look::Program& program = look.GetProgram(Of->GetKeywords(), InSpace);
  std::size_t print = program.Name;
  boost::hash_combine(print, BlendOf(*this));
  boost::hash_combine(print, SurfaceOf(*this, Material::MAIN_TEXTURE).GetStamp());
  if (program.Time >= 0) {
    boost::hash_combine(print, LookTime());
    NoteChange();
  }
  for (const Look::Uniform& uniform : look.GetUniforms()) {
    if (uniform.Size > 0)
      boost::hash_combine(print, HolderOf(*this, uniform.Name).GetVector(uniform.Name));
    else
      boost::hash_combine(print, SurfaceOf(*this, uniform.Name).GetStamp());
  }
  return print;
}

// The white pixel may be among them, and a surface may come twice. The pointers own nothing.
std::vector<Surface*> Finish::GetSurfaces() const {
  std::vector<Surface*> surfaces{&SurfaceOf(*this, Material::MAIN_TEXTURE)};
  for (const Look::Uniform& uniform : Of->GetLook().GetUniforms())
    if (uniform.Size == 0) surfaces.push_back(&SurfaceOf(*this, uniform.Name));
  return surfaces;
}
}  // namespace Engine
