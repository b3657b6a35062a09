/*
 * Helps with scene objects, components and graphics: a search through descendants, a copy of
 * fields, a call put off by a frame, and access to the text of a general graphic. The text helpers
 * share AsText, which logs an error when the graphic is no Text.
 */
#include "app/shelf/utilities/SceneExtensions.h"

#include "engine/base/TypeName.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {
Ref<SceneObject> TransformExtensions::FindDeepChild(const Ref<SceneObject>& parent, std::string_view name) {
  if (Ref<SceneObject> found = parent->Child(name)) return found;
  // Each child's whole branch is searched before the next child's. With children A and B, a match
  // at A/C/X is found before one at B/X, though it lies deeper.
  for (const Ref<SceneObject>& child : parent->GetChildren())
    if (Ref<SceneObject> found = FindDeepChild(child, name)) return found;
  return {};
}

void ComponentExtensions::Copy(const Ref<Component>& target, const Ref<Component>& source) {
  const ComponentType* type = ComponentType::Of(*source);
  if (!type || type != ComponentType::Of(*target)) return;
  // The copied fields may include the enabled state, so the target's own is noted here and put
  // back afterwards.
  const bool wasEnabled = target->IsEnabled();
  // A dynamic_cast to void gives the start of the whole object, whichever base the reference
  // points to.
  CopyRecord(type->fields(), dynamic_cast<const void*>(&*source), type->fields(),
             dynamic_cast<void*>(&*target));
  target->SetEnabled(wasEnabled);
}

// Takes its arguments by value, because they must last through the wait, after the caller has
// returned. If the component is gone or inactive by then, the callback is dropped, not postponed.
static Task<> DelayByFrameRoutine(Ref<Component> component, std::function<void()> callback) {
  co_await NextFrame();
  if (component && component->IsActive()) callback();
}

void ComponentExtensions::DelayByFrame(const Ref<Component>& component, std::function<void()> callback) {
  if (callback) Forget(DelayByFrameRoutine(component, std::move(callback)));
}

static Ref<Text> AsText(const Ref<Visual>& graphic, std::string_view purpose) {
  if (Ref<Text> text = graphic.As<Text>()) return text;
  Log(LogLevel::Error,
      Format("Maskable Graphic ({0}) is of type {1}, and its type is not supported to {2}!",
             graphic ? graphic->GetObject()->GetName() : "", graphic ? TypeName(*graphic) : "none", purpose));
  return {};
}

std::optional<std::string> MaskableGraphicExtensions::GetText(const Ref<Visual>& graphic) {
  const Ref<Text> text = AsText(graphic, "getting text");
  return text ? std::optional(text->GetText()) : std::nullopt;
}

void MaskableGraphicExtensions::SetText(const Ref<Visual>& graphic, std::string text) {
  AsText(graphic, "changing text").Try(&Text::SetText, std::move(text));
}

double MaskableGraphicExtensions::GetPreferredWidth(const Ref<Visual>& graphic) {
  const Ref<Text> text = AsText(graphic, "getting its preferred width");
  // No real width is negative, so -1 can't be mistaken for a measured one.
  return text ? text->GetPreferredSize().X : -1;
}

void ImageExtensions::SetTexture2D(const Ref<Picture>& image, const std::shared_ptr<Texture>& texture) {
  image->SetTexture(texture);
}
}  // namespace Corvid
