// Material: a look, and the values that it is drawn with. Content writes one in place, or in a file of its
// own for all who name that:
//
//   "material": { "look": "holographic", "values": { "_Strength": 0.4, "_Glow": "accent", "_Tilt": [0, 1] },
//                 "keywords": ["SPARKS"] }
//
// Look.h tells how a look is written. Three values are the engine's own. `_SrcBlend` and `_DstBlend`: 0 zero,
// 1 one, 2 the target's colour, 3 the source's, 5 the source's alpha, 10 one minus that. `_DepthOffset`: of
// surfaces in one plane the lower value lies on top.
#pragma once
#include <array>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/math/Color.h"
#include "engine/base/records/Json.h"

namespace Engine {
class Look;
class Reading;
class Texture;

using Numbers = std::array<float, 4>;

// A number, a vector and a colour are all up to four numbers.
struct LookValue {
  std::variant<Numbers, std::shared_ptr<Texture>> Is;
  bool operator==(const LookValue&) const = default;
};
void ReadValue(LookValue& value, const Json& json, Reading& reading);
void WriteValue(const LookValue& value, Json& json);

// Values by their names. Without a material, a block is laid over the materials of many meshes. A value that
// isn't there reads as zero.
class ValueBlock {
 public:
  virtual ~ValueBlock() = default;

  bool Has(const std::string& name) const { return Find(name); }
  double GetNumber(const std::string& name) const { return GetVector(name)[0]; }
  void SetNumber(const std::string& name, double value) { SetVector(name, {float(value)}); }
  Numbers GetVector(const std::string& name) const;
  void SetVector(const std::string& name, const Numbers& value) { Set(name, {value}); }
  Color GetColor(const std::string& name) const;
  void SetColor(const std::string& name, const Color& value);
  std::shared_ptr<Texture> GetTexture(const std::string& name) const;
  void SetTexture(const std::string& name, std::shared_ptr<Texture> value) { Set(name, {std::move(value)}); }

  virtual const LookValue* Find(const std::string& name) const;

 protected:
  OrderedMap<std::string, LookValue> values;

 private:
  void Set(const std::string& name, LookValue value);
};

class Material final : public ValueBlock {
 public:
  static constexpr const char* MAIN_TEXTURE = "_MainTex";

  explicit Material(std::string look = "plain") : look(std::move(look)) {}
  std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

  const std::string& GetLookName() const { return look; }
  const Look& GetLook() const;

  // What a mesh shows. A widget brings its own picture.
  std::shared_ptr<Texture> GetMainTexture() const { return GetTexture(MAIN_TEXTURE); }
  void SetMainTexture(std::shared_ptr<Texture> value) { SetTexture(MAIN_TEXTURE, std::move(value)); }

  bool HasKeyword(const std::string& keyword) const;
  void SetKeyword(const std::string& keyword, bool on);
  const std::vector<std::string>& GetKeywords() const { return keywords; }

  // The material's own value, or else the one that its look begins with.
  const LookValue* Find(const std::string& name) const override;

 private:
  std::string look;
  std::vector<std::string> keywords;
};
}  // namespace Engine
