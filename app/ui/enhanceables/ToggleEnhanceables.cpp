/*
 * Treats the level as a yes or no, split at 0, to show objects, enable components, choose a text
 * or lock scrolling. Most of it runs from RefreshLevel, while the panel group listens to OnEnhance
 * of its panels and looks at all their levels again on each change.
 */
#include "app/ui/enhanceables/ToggleEnhanceables.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Scrollbar.h"

namespace Corvid {

COMPONENT(ActiveToggleEnhanceable, FIELD(toggleObject), FIELD(activeAtMin), BASE(Enhanceable))
COMPONENT(EnableToggleEnhanceable, FIELD(component), FIELD(enabledAtMin), BASE(Enhanceable))
COMPONENT(OneOpenPanel, FIELD(panels))
COMPONENT(TextEnhanceable, FIELD(text), FIELD(minTerm), FIELD(maxTerm), BASE(Enhanceable))
COMPONENT(ScrollRectEnhanceable, FIELD(scrollRect), FIELD(lockScroll), FIELD(invert), BASE(Enhanceable))

void ActiveToggleEnhanceable::RefreshLevel() {
  (toggleObject.WasSet() ? toggleObject : GetObject()).Show((GetLevel() > 0) != activeAtMin);
}

void EnableToggleEnhanceable::RefreshLevel() {
  // With enabledAtMin false, level 0 disables and 0.01 already enables; with true it is the other
  // way round.
  component.Try(&Component::SetEnabled, (GetLevel() > 0) != enabledAtMin);
}

void OneOpenPanel::OnCreated() {
  // Each entry must be set, as it is used here without a test.
  for (const Ref<Enhanceable>& panel : panels) Listen(panel->OnEnhance, &OneOpenPanel::MakeRoom);
}

void OneOpenPanel::MakeRoom() {
  const auto isOpen = [](const Ref<Enhanceable>& panel) { return panel->GetLevel() > 0; };
  // A closing panel counts as open until its level is back at 0, so the others return only then.
  // If two are open, both stay.
  const bool isAnyOpen = std::ranges::any_of(panels, isOpen);
  for (const Ref<Enhanceable>& panel : panels) panel.Show(!isAnyOpen || isOpen(panel));
}

void TextEnhanceable::RefreshLevel() {
  const bool isMax = GetLevel() > 0;
  // The optional starts empty and so differs from both answers, which makes the first refresh set
  // a term. After that, a moving level sets one only when it leaves or reaches 0.
  if (text && std::exchange(displayingMax, isMax) != isMax) text->SetTerm(isMax ? maxTerm : minTerm);
}

void ScrollRectEnhanceable::RefreshLevel() {
  // Enabled and locked are opposites, so unequal values mean that the view is already as wanted.
  if (!lockScroll || !scrollRect || scrollRect->IsEnabled() != ShouldLock()) return;
  SetLocked(ShouldLock());
  if (!ShouldLock()) Forget(LockDelay());
}

// Unlocking once more at the frame's end halts the list, which a new layout may have set in motion.
Task<> ScrollRectEnhanceable::LockDelay() {
  co_await FrameEnd();
  // Asked again, because the view may have gone or the level changed since the wait began.
  if (scrollRect && !ShouldLock()) SetLocked(false);
}

void ScrollRectEnhanceable::SetLocked(bool locked) {
  scrollRect->Halt();
  scrollRect->SetEnabled(!locked);
  for (const Ref<Scrollbar>& bar : {scrollRect->VerticalBar, scrollRect->HorizontalBar}) {
    if (!bar) continue;
    bar->SetInteractable(!locked);
    // While locked, a bar stays visible only if its handle is shorter than the bar: at 0.4 it is
    // shown but can't be used, at 1 it is hidden.
    bar.Show(!locked || bar->GetHandleSize() < 1);
  }
}
}  // namespace Corvid
