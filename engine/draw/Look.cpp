/*
 * Turns the text of a look into programs. Reading it notes the uniforms with their first values
 * and takes these values out of the source; GetProgram then compiles on demand, once for each set
 * of defines in a context. Materials fall back to the noted values, and Finish pairs uniforms with
 * their places by index, so both lists must keep the same order. A look that is absent or doesn't
 * compile is drawn with PLAIN.
 */
#include "engine/draw/Look.h"

#include <GLES3/gl3.h>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderText.h"

namespace Engine {
namespace {
constexpr const char* PLAIN = "vec4 Look() { return Picture(uv); }";

// Multiplying the whole position by one factor leaves it where it is on the screen, as the
// division by w takes the factor out again. It makes the values between the corners follow the
// perspective, though.
constexpr const char* LOOK_VERTEX = R"(
layout(location = 6) in vec2 share;
layout(location = 7) in vec4 facing;
out vec2 place;
out vec3 normal;
void main() {
  gl_Position = PassOn() * facing.w;
  place = share;
  normal = facing.xyz;
})";

// The #line starts the count anew, so that the driver's messages name lines of the look's own
// file. That holds because the constructor answers one line for each line it reads.
constexpr const char* BEFORE = R"(
uniform float _Time;
in vec2 place;
in vec3 normal;
float Opacity() { return engineFill.a; }
#line 1
)";

// What stands in space has a box too large to matter: a program of its own would take a megabyte.
constexpr const char* AFTER = "void main() { engineColor = Look() * engineRoundedBox(); }";

std::string TextOf(const std::string& name) {
  if (name == "plain") return PLAIN;
  const Files::Path file = Files::GetContentFolder() / "shaders" / (name + ".glsl");
  if (Files::Has(file)) return Files::Read(file).value_or(PLAIN);
  Log(LogLevel::Error, "There is no look '" + name + "': it belongs in content/shaders/" + name + ".glsl");
  return PLAIN;
}

// Reads "0.3" or "vec2(1, 0.5)". One number stands for all components, as it does in a shader.
Numbers ReadNumbers(std::string text) {
  // Without a bracket, find answers npos, and adding 1 makes that 0: nothing is erased. So
  // "vec2(1, 0.5)" becomes 1, 0.5, 0, 0, while "0.3" fills all four.
  text.erase(0, text.find('(') + 1);
  std::ranges::replace_if(text, [](char letter) { return letter == ',' || letter == ')'; }, ' ');
  std::istringstream words(text);
  Numbers numbers{};
  size_t count = 0;
  for (float number; count < numbers.size() && words >> number;) numbers[count++] = number;
  if (count == 1) numbers.fill(numbers[0]);
  return numbers;
}
}  // namespace

const Look& Look::Named(const std::string& name) {
  static std::map<std::string, Look> looks;
  // Looks stay until the program ends, and a map doesn't move its entries, so the references
  // remain good. A file that changes after its first use isn't read again.
  const auto known = looks.find(name);
  return known != looks.end() ? known->second : looks.emplace(name, Look(name, TextOf(name))).first->second;
}

Look::Look(std::string name, std::string_view text) : name(std::move(name)) {
  std::istringstream lines{std::string(text)};
  for (std::string line; std::getline(lines, line);)
    source += (line.starts_with("uniform ") ? TakeUniform(line) : line) + '\n';
}

// Notes a uniform and its first value. Answers the line without that value, which the driver wouldn't take.
std::string Look::TakeUniform(std::string line) {
  static const std::map<std::string, int> SIZES{
      {"sampler2D", 0}, {"float", 1}, {"vec2", 2}, {"vec3", 3}, {"vec4", 4}};
  // "uniform float _Strength = 0.3;" is noted with size 1 and 0.3, and goes on without its value.
  // A type that isn't in the table, such as int, leaves the line as it was and isn't noted, so no
  // material value reaches it.
  const std::string statement = line.substr(0, line.find(';'));
  const size_t equals = std::min(statement.find('='), statement.size());
  std::string word, type, uniform;
  std::istringstream(statement.substr(0, equals)) >> word >> type >> uniform;
  const auto size = SIZES.find(type);
  if (size == SIZES.end()) return line;
  const Numbers first = equals < statement.size() ? ReadNumbers(statement.substr(equals + 1)) : Numbers{};
  uniforms.push_back({uniform, size->second, {first}});
  return statement.substr(0, equals) + ';';
}

const Look::Program& Look::GetProgram(const std::vector<std::string>& keywords, bool inSpace) const {
  // A source that doesn't mention IN_SPACE gets no define for it, so widgets and meshes share one
  // program.
  std::string defines = inSpace && source.find("IN_SPACE") != source.npos ? "#define IN_SPACE\n" : "";
  for (const std::string& keyword : keywords) defines += "#define " + keyword + '\n';
  Program& program = programs[defines];
  // A new entry has generation 0, which fits no context, as those count from 1. It is therefore
  // compiled at once, like one whose context is gone.
  if (program.Generation != Graphics::Generation()) program = Compile(defines);
  return program;
}

Look::Program Look::Compile(const std::string& defines) const {
  const std::string vertex = ShaderText::START + ShaderText::VERTEX + LOOK_VERTEX;
  const std::string before = ShaderText::START + defines + ShaderText::FRAGMENT + BEFORE;
  GLuint made = LinkProgram("content/shaders/" + name + ".glsl", vertex, before + source + AFTER);
  if (!made) made = LinkProgram("the plain look", vertex, before + PLAIN + AFTER);
  Program program{made, Graphics::Generation(), glGetUniformLocation(made, "toClip"),
                  glGetUniformLocation(made, "_Time")};
  // A uniform that the linked program doesn't use still gets its entry, -1, which glUniform calls
  // ignore.
  for (const Uniform& uniform : uniforms)
    program.Places.push_back(glGetUniformLocation(made, uniform.Name.c_str()));
  return program;
}
}  // namespace Engine
