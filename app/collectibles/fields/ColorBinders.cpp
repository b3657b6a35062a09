/*
 * Paints graphics and particles in a colour parsed from text or looked up by key. The colour
 * passes from Apply, through ApplyColor for the text binders, to Paint, which notes the authored
 * colour before it changes anything. Restore reads those notes when a value is None and at
 * clean-up, so painting past Paint would leave a colour that can't be put back.
 */
#include "app/collectibles/fields/ColorBinders.h"

#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Visual.h"

namespace Corvid {

RECORD(ColorPropertyFieldSetter, FIELD(overrideAlpha), FIELD(alpha), FIELD(graphics), FIELD(particleSystems))
COMPONENT(GraphicColorPropertyField, FIELD(graphics))
COMPONENT(ColorSetterPropertyField, FIELD(colorSetters))
COMPONENT(CollectibleVfxGeneratorColorField, FIELD(generator), FIELD(Key))
COMPONENT(GraphicColorMapPropertyField, FIELD(graphics), FIELD(keyPairs))

void ColorPropertyField::Paint(const std::vector<Ref<Visual>>& graphics, const Color& color) {
  for (const Ref<Visual>& graphic : graphics) {
    if (!graphic) continue;
    // emplace keeps the first colour noted: a white graphic painted red and then blue is still
    // remembered as white. It must run before SetColor, or the painted colour would be taken for
    // the authored one.
    authoredGraphics.emplace(graphic, graphic->GetColor());
    graphic->SetColor(color);
  }
}

void ColorPropertyField::Paint(const std::vector<Ref<Particles>>& particleSystems, const Color& color) {
  for (const Ref<Particles>& particles : particleSystems) {
    if (!particles) continue;
    authoredParticles.emplace(particles, particles->GetStartColor());
    particles->SetStartColor(color);
  }
}

TaskResult ColorPropertyField::Restore() {
  // The notes aren't cleared, so a later Restore puts back the same colours and a repaint doesn't
  // note them anew.
  for (const auto& [graphic, color] : authoredGraphics) graphic.Try(&Visual::SetColor, color);
  for (const auto& [particles, color] : authoredParticles) particles.Try(&Particles::SetStartColor, color);
  return {true};
}

void ColorPropertyField::Cleanup() {
  Restore();
  PropertyField::Cleanup();
}

TaskResult ColorTextPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Restore();
  const std::optional<Color> color = Color::Parse(value.ToText());
  // Text that can't be parsed returns before any painting, so the colour of the previous value
  // stays.
  if (!color) return Warn(Format("{0} could not parse color [{1}]", Describe(), value.ToText()));
  ApplyColor(*color);
  return {true};
}

void GraphicColorPropertyField::ApplyColor(const Color& color) {
  Paint(graphics, color);
}

void ColorSetterPropertyField::ApplyColor(const Color& color) {
  for (const ColorPropertyFieldSetter& setter : colorSetters) {
    // Each setter gets its own copy, so an alpha of 0.5 set for one doesn't carry over to the
    // next. A graphic listed in two setters ends up with the later one's colour.
    Color own = color;
    if (setter.overrideAlpha) own.A = setter.alpha;
    Paint(setter.graphics, own);
    Paint(setter.particleSystems, own);
  }
}

TaskResult GraphicColorMapPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Restore();
  const std::string key = value.ToText();
  const Color* color = lookup.Find(keyPairs, key);
  if (color) Paint(graphics, *color);
  // An empty key without a pair counts as success and paints nothing; another unknown key gives a
  // warning. In both cases the colours stay as they were.
  return color || key.empty() ? TaskResult{true} : WarnOfMissingKey(key);
}
}  // namespace Corvid
