/*
 * Ties a help button's visibility and pulse to the tooltip found for its screen. SetKey looks the
 * help up through the manager and, when it finds some, restarts the countdown that OnFrame runs. A
 * click stops the pulses until SetKey finds help again.
 */
#include "app/ui/tooltips/TooltipHintTrigger.h"

#include "app/ui/tooltips/TooltipManager.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {

COMPONENT(TooltipHintTrigger, FIELD(root), FIELD(animator), BASE(TooltipTrigger))

void TooltipHintTrigger::OnStarted() {
  root.Show(bool(GetActiveBlueprint()));
}

void TooltipHintTrigger::SetKey(const std::string& key, const std::string& screenTitle) {
  if (key.empty()) return;
  const Ref<TooltipManager> manager = TooltipManager::Instance();
  const Ref<TooltipBlueprint> help = manager ? manager->SceneTooltip(key) : nullptr;
  root.Show(bool(help));
  if (!help) return;
  SetBlueprint(help);
  SetTitle(screenTitle);
  timer = INITIAL_HIGHLIGHT;
  triggered = false;
}

void TooltipHintTrigger::OnFrame() {
  if (triggered || !root->IsActive()) return;
  // A press puts the wait back to 10 seconds, even after a pulse has set it to 20. Left untouched,
  // the button pulses after about 10, 30 and 50 seconds.
  timer = Pointer::WentDown() ? INITIAL_HIGHLIGHT : timer - FrameTime();
  if (timer > 0) return;
  Forget(animator->Play(ANIM_HIGHLIGHT));
  timer = NEXT_HIGHLIGHT;
}

void TooltipHintTrigger::OnClick() {
  TooltipTrigger::OnClick();
  triggered = true;
}
}  // namespace Corvid
