/*
 * Shows the icons whose object names are asked for and hides the rest, through an index from name
 * to position that is built once.
 */
#include "app/notifications/IconsController.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(IconsController, FIELD(icons), FIELD(divider))

void IconsController::Initialize() {
  if (std::exchange(isInitialized, true)) return;
  // If two icons share a name, emplace keeps the first, and EnableIcons won't show the second.
  for (size_t i = 0; i < icons.size(); ++i) iconsToIndexDictionary.emplace(icons[i]->GetName(), i);
}

void IconsController::DisableAllIcons() {
  for (const Ref<SceneObject>& icon : icons) icon.Show(false);
}

void IconsController::EnableIcons(const std::vector<std::string>& names) {
  // EnableIcons may be called before OnStarted; whichever comes first builds the index.
  Initialize();
  DisableAllIcons();
  divider.Show(!names.empty());
  for (const std::string& name : names)
    if (const auto found = iconsToIndexDictionary.find(name); found != iconsToIndexDictionary.end())
      icons[found->second].Show();
}
}  // namespace Corvid
