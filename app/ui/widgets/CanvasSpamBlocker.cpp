/*
 * Switches a group's touch input off and on again, looking the group up on its own object when
 * none was set.
 */
#include "app/ui/widgets/CanvasSpamBlocker.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Group.h"

namespace Corvid {

COMPONENT(CanvasSpamBlocker, FIELD(canvasGroup), METHOD(PreventSpam))

void CanvasSpamBlocker::PreventSpam(bool shouldPreventSpam) {
  // The group found is kept, so later calls skip the search.
  if (!canvasGroup) canvasGroup = GetObject()->Get<Group>();
  if (!canvasGroup) return AppLog::LogError("CanvasGroup not found on CanvasSpamBlocker!");
  canvasGroup->TakesTouches = !shouldPreventSpam;
}
}  // namespace Corvid
