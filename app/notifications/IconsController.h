// IconsController: shows some of its icons, by the names of their objects.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IconsController final : public Component {
 public:
  // Unknown names are left out.
  void EnableIcons(const std::vector<std::string>& names);
  void DisableAllIcons();

 private:
  void OnStarted() override { Initialize(); }
  void Initialize();

  std::vector<Ref<SceneObject>> icons;
  Ref<SceneObject> divider;  // shown while there is an icon
  std::map<std::string, size_t> iconsToIndexDictionary;
  bool isInitialized = false;
};
}  // namespace Corvid
