// Binders that colour: by a colour's text ("#1F6FEB"), or by a key. What they can't read or find changes
// nothing, and is a warning. Without a value, and after the clean-up, all is as it was authored.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"
#include "app/collectibles/fields/KeyLookup.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Engine {
class Particles;
class Visual;
}  // namespace Engine

namespace Corvid {

// Views are reused, so this remembers the authored colours of what it paints, and can put them back.
class ColorPropertyField : public PropertyField {
 public:
  void Cleanup() override;

 protected:
  void Paint(const std::vector<Ref<Visual>>& graphics, const Color& color);
  void Paint(const std::vector<Ref<Particles>>& particleSystems, const Color& color);
  TaskResult Restore();

 private:
  std::unordered_map<Ref<Visual>, Color> authoredGraphics;
  std::unordered_map<Ref<Particles>, Color> authoredParticles;
};

class ColorTextPropertyField : public ColorPropertyField {
  TaskResult Apply(const PropertyValue& value) final;
  virtual void ApplyColor(const Color& color) = 0;
};

class GraphicColorPropertyField final : public ColorTextPropertyField {
  void ApplyColor(const Color& color) override;

  std::vector<Ref<Visual>> graphics;
};

struct ColorPropertyFieldSetter {
  bool overrideAlpha = false;
  float alpha = 1;
  std::vector<Ref<Visual>> graphics;
  std::vector<Ref<Particles>> particleSystems;
};

class ColorSetterPropertyField final : public ColorTextPropertyField {
  void ApplyColor(const Color& color) override;

  std::vector<ColorPropertyFieldSetter> colorSetters;
};

// Tells a generator of effects the card's colour.
class CollectibleVfxGeneratorColorField final : public ColorTextPropertyField {
  void ApplyColor(const Color& color) override { generator->vfxData.AddColorPair({Key, color}); }

  Ref<CollectibleVfxGeneratorTrack> generator;
  VfxColorDataKey Key = VfxColorDataKey::Primary;
};

class GraphicColorMapPropertyField final : public ColorPropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  std::vector<Ref<Visual>> graphics;
  std::vector<KeyColorPair> keyPairs;
  KeyLookup lookup;
};
}  // namespace Corvid
