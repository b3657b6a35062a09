/*
 * Draws a batch with OpenGL ES: DrawBatch clears the target, uploads vertices and joined indices,
 * then makes one draw call per run after Pipeline::Use has set its state. GetPipeline makes
 * programs and buffers on first need and again when the graphics generation changes, so a context
 * must be current. Flat and look vertices have arrays of their own but share one index buffer.
 * Rehearse takes the same path with a single empty triangle.
 */
#include "engine/draw/Pipeline.h"

#include <GLES3/gl3.h>
#include <cstddef>
#include <string>

#include "engine/draw/Calls.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderText.h"
#include "engine/draw/pictures/Surface.h"

namespace Engine {
namespace {
struct Program {
  GLuint Name = 0;
  GLint ToClip = 0;

  void Make(const std::string& color) {
    using namespace ShaderText;
    Name = LinkProgram("the interface's shader", START + VERTEX + "void main() { gl_Position = PassOn(); }",
                       START + FRAGMENT + "void main() { engineColor = " + color + "; }");
    ToClip = glGetUniformLocation(Name, "toClip");
  }
};

void PointAt(GLuint location, GLint count, GLenum type, GLsizei stride, std::size_t offset) {
  glEnableVertexAttribArray(location);
  // Only bytes are normalised, so a colour channel of 255 reaches the shader as 1, while floats
  // pass unchanged.
  glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, stride,
                        reinterpret_cast<const void*>(offset));
}

// Holds vertices of one kind in graphics memory until they are drawn.
struct Vertices {
  GLuint Array = 0, Buffer = 0;

  void Make(GLuint indices, GLsizei stride) {
    glGenVertexArrays(1, &Array);
    glGenBuffers(1, &Buffer);
    glBindVertexArray(Array);
    glBindBuffer(GL_ARRAY_BUFFER, Buffer);
    // The vertex array remembers this binding, so it has to be bound first. It stays bound
    // afterwards, and Pipeline::Make relies on that.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    // These offsets hold for a LookVertex too, since its Vertex comes first. Only the stride
    // differs.
    PointAt(0, 2, GL_FLOAT, stride, offsetof(Vertex, X));
    PointAt(1, 2, GL_FLOAT, stride, offsetof(Vertex, U));
    PointAt(2, 2, GL_FLOAT, stride, offsetof(Vertex, FromBoxX));
    PointAt(3, 4, GL_FLOAT, stride, offsetof(Vertex, Round));
    PointAt(4, 4, GL_UNSIGNED_BYTE, stride, offsetof(Vertex, Fill));
    PointAt(5, 4, GL_UNSIGNED_BYTE, stride, offsetof(Vertex, Line));
  }
  template <class T>
  void Fill(const std::vector<T>& vertices) const {
    if (vertices.empty()) return;
    glBindBuffer(GL_ARRAY_BUFFER, Buffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(T), vertices.data(), GL_STREAM_DRAW);
  }
};

// The shader programs and their buffers, made once for each graphics context and lost with it.
struct Pipeline {
  unsigned Generation = 0;
  Program Full, Texture, Box, Plain;
  Vertices Flat, Looks;

  void Make();
  const Program& ProgramFor(Run::Kind kind) const;
  void Use(const Run& run, const std::array<float, 4>& toClip) const;
};

void Pipeline::Make() {
  Generation = Graphics::Generation();
  Full.Make("Picture(uv) * engineRoundedBox()");
  Texture.Make("Picture(uv) * engineFill");
  Box.Make("engineRoundedBox()");
  Plain.Make("engineFill");
  GLuint indices = 0;
  glGenBuffers(1, &indices);
  Flat.Make(indices, sizeof(Vertex));
  Looks.Make(indices, sizeof(LookVertex));
  // Goes to the array of Looks, which was made last and is still bound. Making Flat after it would
  // put these two attributes in the wrong array.
  PointAt(6, 2, GL_FLOAT, sizeof(LookVertex), offsetof(LookVertex, PlaceX));
  PointAt(7, 4, GL_FLOAT, sizeof(LookVertex), offsetof(LookVertex, NormalX));
}

const Program& Pipeline::ProgramFor(Run::Kind kind) const {
  switch (kind) {
    case Run::Kind::Full:
      return Full;
    case Run::Kind::Texture:
      return Texture;
    case Run::Kind::Box:
      return Box;
    default:
      // Opaque runs come here too. They differ from plain ones only in that Use turns blending
      // off.
      return Plain;
  }
}

void Pipeline::Use(const Run& run, const std::array<float, 4>& toClip) const {
  glBindVertexArray(run.Is == Run::Kind::Look ? Looks.Array : Flat.Array);
  if (run.Is == Run::Kind::Look) return run.With.Use(run.Page.get(), toClip);
  const Program& program = ProgramFor(run.Is);
  glUseProgram(program.Name);
  glUniform4fv(program.ToClip, 1, toClip.data());
  if (run.Page) run.Page->Bind();
  (run.Is == Run::Kind::Opaque ? glDisable : glEnable)(GL_BLEND);
  // Colours are premultiplied, so the source counts in full: white at half alpha is 0.5 in each
  // channel and leaves half of what lies below.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

Pipeline& GetPipeline() {
  static Pipeline pipeline;
  if (pipeline.Generation != Graphics::Generation()) pipeline.Make();
  return pipeline;
}
}  // namespace

bool Run::Join(const Run& next) {
  if (Is != next.Is || Page != next.Page || With != next.With) return false;
  // Only the counts add up, so the other run's indices must follow directly on this one's.
  Count += next.Count;
  return true;
}

void DrawBatch(const Batch& batch, const View& view, const std::optional<Box>& within) {
  const Pipeline& pipeline = GetPipeline();

  const Color& ground = view.Ground;
  glViewport(0, 0, view.Width, view.Height);
  (within ? glEnable : glDisable)(GL_SCISSOR_TEST);
  if (within) glScissor(int(within->X), int(within->Y), int(within->Width), int(within->Height));
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  // Premultiplied like all else: red at alpha 0.5 clears to 0.5, 0, 0, 0.5.
  glClearColor(ground.R * ground.A, ground.G * ground.A, ground.B * ground.A, ground.A);
  glClear(GL_COLOR_BUFFER_BIT);
  if (batch.Indices.empty()) return;

  pipeline.Flat.Fill(batch.Vertices);
  pipeline.Looks.Fill(batch.LookVertices);
  // The index buffer is reached through a bound vertex array. Either would do, as both hold the
  // same one.
  glBindVertexArray(pipeline.Flat.Array);
  const Calls calls = JoinRuns(batch);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, calls.Indices.size() * 4, calls.Indices.data(), GL_STREAM_DRAW);

  const float up = view.IsUpsideDown ? -1 : 1;
  // Two scales, then two offsets: at a width of 800, x = 0 comes to -1 and 800 to 1. Upside down,
  // both values for y change sign.
  const std::array toClip{2.f / view.Width, 2 * up / view.Height, -1.f, -up};
  std::size_t first = 0;
  for (const Run& run : calls.Runs) {
    pipeline.Use(run, toClip);
    // The offset is in bytes: after a run of 6 indices the next begins at 24.
    glDrawElements(GL_TRIANGLES, run.Count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(first * 4));
    first += run.Count;
  }
}

void Rehearse(const Run& run) {
  // All three indices name vertex 0, so one vertex in each buffer is enough.
  static constexpr std::uint32_t CORNERS[3]{};
  const Pipeline& pipeline = GetPipeline();
  pipeline.Flat.Fill(std::vector<Vertex>(1));
  pipeline.Looks.Fill(std::vector<LookVertex>(1));
  pipeline.Use(run, {});
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, sizeof CORNERS, CORNERS, GL_STREAM_DRAW);
  glDrawElements(GL_TRIANGLES, 3, GL_UNSIGNED_INT, nullptr);
}
}  // namespace Engine
