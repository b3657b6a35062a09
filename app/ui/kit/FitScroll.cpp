/*
 * Reports the content's preferred size as its own and switches the scroll area on only while the
 * content is higher than the viewport.
 */
#include "app/ui/kit/FitScroll.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {

COMPONENT(FitScroll, FIELD(filled), BASE(Layout))

// A flexible scroll area gives way before its neighbours do.
Needs FitScroll::Measure(Axis axis) {
  Needs needs{.Flexible = 1};
  EachChild([&](Rectangle& content) { needs.Preferred = content.GetNeeds(axis).Preferred; });
  return needs;
}

void FitScroll::OnResized() {
  if (filled) filled->SetMinimumHeight(Rectangle::Of(*GetObject())->GetHeight());
}

void FitScroll::OnLateFrame() {
  static constexpr double NOTICEABLE = 0.5;
  const Ref<ScrollArea> area = GetObject()->Get<ScrollArea>();
  // The tolerance keeps rounding from unlocking it: content of 400.3 in a viewport of 400 doesn't
  // scroll.
  const bool scrolls = area->Content->GetHeight() > area->Viewport->GetHeight() + NOTICEABLE;
  // Done before it is locked, or the content would stay where it was last scrolled to.
  if (!scrolls && area->IsEnabled()) area->SetAt({0, 1});
  area->SetEnabled(scrolls);
}
}  // namespace Corvid
