// Small chores with scene objects, components and what they draw. Ready for code that builds objects by hand.
#pragma once
#include <functional>
#include <string_view>

#include "app/Corvid.h"

namespace Engine {
class Component;
class Visual;
}  // namespace Engine

namespace Corvid {
class TransformExtensions {
 public:
  // Finds a child by name or path, and otherwise looks below each child in turn.
  static Ref<SceneObject> FindDeepChild(const Ref<SceneObject>& parent, std::string_view name);
};

class ComponentExtensions {
 public:
  // Copies all that content can set. Does nothing unless both components are of exactly the same type.
  static void Copy(const Ref<Component>& target, const Ref<Component>& source);
  // The callback doesn't come if the component is inactive by then.
  static void DelayByFrame(const Ref<Component>& component, std::function<void()> callback);
};

// For a visual that ought to be a text. For any other visual an error is logged.
class MaskableGraphicExtensions {
 public:
  static std::optional<std::string> GetText(const Ref<Visual>& graphic);
  static void SetText(const Ref<Visual>& graphic, std::string text);
  static double GetPreferredWidth(const Ref<Visual>& graphic);  // or -1
};

class ImageExtensions {
 public:
  static void SetTexture2D(const Ref<Picture>& image, const std::shared_ptr<Texture>& texture);
};
}  // namespace Corvid
