/*
 * Holds the values that a look draws with, each either four numbers or a texture, and reads and
 * writes them as JSON. The getters go through Find: a block answers from its own values, while a
 * material falls back to what its look declares. Setting a value or keyword to what it already is
 * does nothing, so callers may repeat it without causing a change.
 */
#include "engine/draw/Material.h"

#include "engine/base/Changes.h"
#include "engine/base/records/FieldList.h"
#include "engine/draw/Look.h"
#include "engine/draw/pictures/Texture.h"

namespace Engine {
RECORD(ValueBlock, FIELD(values))
RECORD(Material, FIELD(look), FIELD(keywords), BASE(ValueBlock))

void ReadValue(LookValue& value, const Json& json, Reading& reading) {
  // A slash marks the path of a picture; a text without one is read as a colour.
  if (json.is_string() && json.get_string().find('/') != std::string_view::npos)
    return ReadValue(value.Is.emplace<std::shared_ptr<Texture>>(), json, reading);
  // The numbers start at zero, so 0.5 gives 0.5, 0, 0, 0 and [1, 2] gives 1, 2, 0, 0. That differs
  // from a first value in a look, where a single number fills all four. A list that is too long is
  // reported and leaves zeros.
  Numbers& numbers = value.Is.emplace<Numbers>();
  if (json.is_string()) {
    Color color;
    Codec<Color>::Read(color, json, reading);
    numbers = {color.R, color.G, color.B, color.A};
  } else if (!json.is_array()) {
    Codec<float>::Read(numbers[0], json, reading);
  } else if (json.get_array().size() > numbers.size()) {
    reading.Expected("at most four numbers", json);
  } else {
    for (size_t i = 0; i < json.get_array().size(); ++i) Codec<float>::Read(numbers[i], json.at(i), reading);
  }
}

void WriteValue(const LookValue& value, Json& json) {
  std::visit([&json]<class T>(const T& given) { Codec<T>::Write(given, json); }, value.Is);
}

const LookValue* ValueBlock::Find(const std::string& name) const {
  const auto found = values.find(name);
  return found == values.end() ? nullptr : &found->second;
}

void ValueBlock::Set(const std::string& name, LookValue value) {
  // Compares with the block's own value, not with the look's first one: a value equal to that is
  // still stored and noted.
  if (const LookValue* own = ValueBlock::Find(name); own && *own == value) return;
  values[name] = std::move(value);
  NoteChange();
}

template <class T>
static T As(const LookValue* value) {
  // An absent value and one of the other kind both give an empty T: four zeros, or no texture.
  const T* given = value ? std::get_if<T>(&value->Is) : nullptr;
  return given ? *given : T{};
}

Numbers ValueBlock::GetVector(const std::string& name) const {
  return As<Numbers>(Find(name));
}

Color ValueBlock::GetColor(const std::string& name) const {
  const Numbers numbers = GetVector(name);
  return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

void ValueBlock::SetColor(const std::string& name, const Color& value) {
  SetVector(name, {value.R, value.G, value.B, value.A});
}

std::shared_ptr<Texture> ValueBlock::GetTexture(const std::string& name) const {
  return As<std::shared_ptr<Texture>>(Find(name));
}

const Look& Material::GetLook() const {
  return Look::Named(look);
}

const LookValue* Material::Find(const std::string& name) const {
  // Named with its class, so that this doesn't call itself.
  if (const LookValue* own = ValueBlock::Find(name)) return own;
  const std::vector<Look::Uniform>& uniforms = GetLook().GetUniforms();
  const auto declared = std::ranges::find(uniforms, name, &Look::Uniform::Name);
  return declared == uniforms.end() ? nullptr : &declared->First;
}

bool Material::HasKeyword(const std::string& keyword) const {
  return std::ranges::count(keywords, keyword) > 0;
}

// Keywords are added at the end, and Look::GetProgram tells their orders apart. Turning A off and
// on again makes "A, B" into "B, A", which is compiled as a program of its own.
void Material::SetKeyword(const std::string& keyword, bool on) {
  if (HasKeyword(keyword) == on) return;
  if (on)
    keywords.push_back(keyword);
  else
    std::erase(keywords, keyword);
  NoteChange();
}
}  // namespace Engine
