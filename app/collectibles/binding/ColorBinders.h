// Binders that colour: by a colour's text ("#1F6FEB"), or by a key. What they can't read or find changes
// nothing, and is a warning.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binding/KeyLookup.h"
#include "app/collectibles/binding/PropertyField.h"
#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"

namespace Engine {
class Particles;
class Visual;
}  // namespace Engine

namespace Corvid {

class ColorTextPropertyField : public PropertyField {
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

  void ApplyColor(Color color) const;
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

class GraphicColorMapPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  std::vector<Ref<Visual>> graphics;
  std::vector<KeyColorPair> keyPairs;
  KeyLookup lookup;
};
}  // namespace Corvid
