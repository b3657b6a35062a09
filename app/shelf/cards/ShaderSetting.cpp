/*
 * Writes one shader setting to a material, by property name, or to a visual of the interface. A
 * fixed setting reads what is there, passes it through Exchange, which may remember it, and writes
 * the result. An adjustable one ignores what is there and mixes its start and end by the eased
 * blend. The value's type selects the accessors at compile time.
 */
#include "app/shelf/cards/ShaderSetting.h"

#include "engine/base/records/FieldList.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/ui/Picture.h"

namespace Corvid {
template <class T>
static constexpr bool IS_TEXTURE = std::is_same_v<T, std::shared_ptr<Texture>>;

// Exactly one branch applies to each type instantiated below. A new type needs a branch here and
// in WriteToMaterial, or this function would end without returning a value.
template <class T>
static T ReadFromMaterial(const Material& material, const std::string& name) {
  // For int the cast drops a fraction: 2.7 becomes 2.
  if constexpr (std::is_arithmetic_v<T>) return T(material.GetNumber(name));
  if constexpr (std::is_same_v<T, Numbers>) return material.GetVector(name);
  if constexpr (std::is_same_v<T, Color>) return material.GetColor(name);
  if constexpr (IS_TEXTURE<T>) return material.GetTexture(name);
}

template <class T>
static void WriteToMaterial(Material& material, const std::string& name, const T& value) {
  if constexpr (std::is_arithmetic_v<T>) material.SetNumber(name, value);
  if constexpr (std::is_same_v<T, Numbers>) material.SetVector(name, value);
  if constexpr (std::is_same_v<T, Color>) material.SetColor(name, value);
  if constexpr (IS_TEXTURE<T>) material.SetTexture(name, value);
}

template <class T>
T ShaderSettingValue<T>::Exchange(const T& present) {
  // Colours and textures keep the first value seen, while numbers and vectors are stored afresh at
  // each call. Say a red visual gets a blue Value with cacheOriginal set: the first call remembers
  // red and returns blue, the second is given blue but still remembers red. Once useOriginal is
  // set, red comes back.
  const bool keepsFirst = std::is_same_v<T, Color> || IS_TEXTURE<T>;
  if (cacheOriginal && !(keepsFirst && lastOriginalValueSet)) {
    lastOriginalValue = present;
    lastOriginalValueSet = true;
  }
  return useOriginal ? lastOriginalValue : Value;
}

template <class T>
void ShaderSettingValue<T>::SetValue(Material& material, double) {
  // The present value has to be read before the write replaces it. The blend has no effect on a
  // fixed setting.
  WriteToMaterial(material, PropertyName, Exchange(ReadFromMaterial<T>(material, PropertyName)));
}

template <class T>
void ShaderSettingValue<T>::SetValue(Visual& graphic, double) {
  // A visual has no named properties, so PropertyName plays no part: a colour replaces the
  // visual's own colour, and a texture goes only to a Picture. For the other types this does
  // nothing.
  if constexpr (std::is_same_v<T, Color>) graphic.SetColor(Exchange(graphic.GetColor()));
  if constexpr (IS_TEXTURE<T>)
    if (auto* picture = dynamic_cast<Picture*>(&graphic))
      picture->SetTexture(Exchange(picture->GetTexture()));
}

template <class T>
T ShaderSettingAdjustableValue<T>::At(double blend) const {
  // The easing turns the blend into the share by which the end replaces the start, so the curve
  // applies equally to all types. Vectors are mixed component by component.
  const auto share = float(Ease::Get(blend, Easing));
  if constexpr (std::is_same_v<T, Numbers>) {
    Numbers mixed;
    for (size_t i = 0; i < mixed.size(); ++i) mixed[i] = float(Mix(Start[i], End[i], share));
    return mixed;
  } else {
    return T(Mix(Start, End, share));
  }
}

template <class T>
void ShaderSettingAdjustableValue<T>::SetValue(Material& material, double blend) {
  // Depends only on the blend and the setting itself, so no original is kept and repeating a call
  // writes the same value.
  WriteToMaterial(material, PropertyName, At(blend));
}

template <class T>
void ShaderSettingAdjustableValue<T>::SetValue(Visual& graphic, double blend) {
  // Only colours reach a visual; adjustable numbers and vectors leave it untouched.
  if constexpr (std::is_same_v<T, Color>) graphic.SetColor(At(blend));
}

// The template bodies are in this source file, so the types that other sources may use have to be
// instantiated here. The adjustable kind leaves out int and textures.
template class ShaderSettingValue<float>;
template class ShaderSettingValue<int>;
template class ShaderSettingValue<Numbers>;
template class ShaderSettingValue<Color>;
template class ShaderSettingValue<std::shared_ptr<Texture>>;
template class ShaderSettingAdjustableValue<float>;
template class ShaderSettingAdjustableValue<Numbers>;
template class ShaderSettingAdjustableValue<Color>;

// Lists the configured fields of each setting, with the property name coming from the base record.
// The remembered original is run-time state and is not among them.
RECORD(ShaderSetting, FIELD(PropertyName, "propertyName"))
RECORD(FloatShaderSetting, FIELD(Value, "value"), BASE(ShaderSetting))
RECORD(IntShaderSetting, FIELD(Value, "value"), BASE(ShaderSetting))
RECORD(VectorShaderSetting, FIELD(Value, "value"), BASE(ShaderSetting))
RECORD(ColorShaderSetting, FIELD(Value, "value"), BASE(ShaderSetting))
RECORD(TextureShaderSetting, FIELD(Value, "value"), BASE(ShaderSetting))
RECORD(FloatAdjustableShaderSetting, FIELD(Start, "start"), FIELD(End, "end"), FIELD(Easing),
       BASE(ShaderSetting))
RECORD(VectorAdjustableShaderSetting, FIELD(Start, "start"), FIELD(End, "end"), FIELD(Easing),
       BASE(ShaderSetting))
RECORD(ColorAdjustableShaderSetting, FIELD(Start, "start"), FIELD(End, "end"), FIELD(Easing),
       BASE(ShaderSetting))
}  // namespace Corvid
