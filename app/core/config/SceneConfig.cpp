/*
 * Turns a drag threshold in inches into whole pixels for this screen and hands it to Pointer on
 * creation.
 */
#include "app/core/config/SceneConfig.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Screen.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
COMPONENT(SceneConfig, FIELD(m_DragThresholdInches))

void SceneConfig::OnCreated() {
  // At 326 dpi, 0.15 inches are 48.9 pixels, cut to 48.
  Pointer::SetDragThreshold(std::trunc(m_DragThresholdInches * Screen::GetDpi()));
}

Task<bool> SceneConfig::StartupAsync() {
  co_return true;
}
}  // namespace Corvid
