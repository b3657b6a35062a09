// NotBuiltScreen: stands in a container for a view whose scene the app doesn't have yet.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class NotBuiltScreen final : public Component {
 public:
  static constexpr char SCENE[] = "NotBuilt";

  // Without one it keeps its own.
  void SetTitle(const std::string& text);

 private:
  Ref<Text> title;
};
}  // namespace Corvid
