/*
 * Turns a model's value into a colour and puts it on graphics and particles.
 * ColorTextPropertyField parses the text and hands the colour to its subclass's ApplyColor, so a
 * missing or unreadable value never reaches the targets. GraphicColorMapPropertyField parses
 * nothing and finds its colour by key among its pairs.
 */
#include "app/collectibles/binding/ColorBinders.h"

#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Visual.h"

namespace Corvid {

RECORD(ColorPropertyFieldSetter, FIELD(overrideAlpha), FIELD(alpha), FIELD(graphics), FIELD(particleSystems))
COMPONENT(GraphicColorPropertyField, FIELD(graphics))
COMPONENT(ColorSetterPropertyField, FIELD(colorSetters))
COMPONENT(CollectibleVfxGeneratorColorField, FIELD(generator), FIELD(Key))
COMPONENT(GraphicColorMapPropertyField, FIELD(graphics), FIELD(keyPairs))

static void Paint(const std::vector<Ref<Visual>>& graphics, const Color& color) {
  for (const Ref<Visual>& graphic : graphics) graphic.Try(&Visual::SetColor, color);
}

TaskResult ColorTextPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Refuse(value, "a colour");
  const std::optional<Color> color = Color::Parse(value.ToText());
  if (!color) return Warn(Format("{0} could not parse color [{1}]", Describe(), value.ToText()));
  ApplyColor(*color);
  return {true};
}

void GraphicColorPropertyField::ApplyColor(const Color& color) {
  Paint(graphics, color);
}

void ColorPropertyFieldSetter::ApplyColor(Color color) const {
  // The colour is this setter's own copy, so its alpha doesn't carry over to the next setter in
  // the list.
  if (overrideAlpha) color.A = alpha;
  Paint(graphics, color);
  for (const Ref<Particles>& particles : particleSystems) particles.Try(&Particles::SetStartColor, color);
}

void ColorSetterPropertyField::ApplyColor(const Color& color) {
  for (const ColorPropertyFieldSetter& setter : colorSetters) setter.ApplyColor(color);
}

TaskResult GraphicColorMapPropertyField::Apply(const PropertyValue& value) {
  if (value.IsNone()) return Refuse(value, "a key");
  const std::string key = value.ToText();
  const Color* color = lookup.Find(keyPairs, key);
  if (color) Paint(graphics, *color);
  // An empty key without a pair counts as no choice: the graphics keep their colour and nobody is
  // warned.
  return color || key.empty() ? TaskResult{true} : WarnOfMissingKey(key);
}
}  // namespace Corvid
