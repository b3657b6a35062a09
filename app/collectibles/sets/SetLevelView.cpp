#include "app/collectibles/sets/SetLevelView.h"

#include "app/collectibles/sets/SetModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SetLevelView, FIELD(title), FIELD(releasedObjects), FIELD(unreleasedObjects),
          FIELD(claimableAwardIcon), FIELD(button))

void SetLevelView::OnCreated() {
  if (button) Listen(button->Clicked, &SetLevelView::Select);
}

void SetLevelView::ShowLevel(const SetLevelModel& level, std::string name) {
  title.Try(&Text::SetText, std::move(name));
  for (const auto& object : releasedObjects) object.Show(level.IsReleased());
  for (const auto& object : unreleasedObjects) object.Show(!level.IsReleased());
  claimableAwardIcon.Show(level.HasClaimableAward);
}
}  // namespace Corvid
