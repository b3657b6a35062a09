/*
 * Moves the bar from where it is to the chosen tab. Each late frame FindChosen measures the tab,
 * and a changed span starts a new glide, be it through another choice or a new layout. While the
 * glide runs, Reveal scrolls along with it; once it rests, the user's own scrolling is left alone.
 */
#include "app/ui/kit/ChosenMark.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {

COMPONENT(ChosenMark, FIELD(group), FIELD(bar), FIELD(width))

ChosenMark::Span ChosenMark::FindChosen() const {
  const Ref<Toggle> toggle = group ? group->GetChosen() : nullptr;
  const Ref<SceneObject> chosen = toggle ? toggle->GetObject() : chosenTab;
  // With nothing to mark the span is empty, and the bar shrinks to no width at the left edge.
  if (!chosen || !chosen->IsActive()) return {};
  const Rectangle& tab = *Rectangle::Of(*chosen);
  const Rectangle& around = *Rectangle::Of(*bar->GetObject()->GetParent());
  const double left = around.FromSpace(tab.GetCorners()[0].Flat()).X - around.GetLocal().X;
  const double own = width > 0 ? width : tab.GetWidth();
  // A bar of fixed width is centred: 40 under a tab of 100 starts 30 further right.
  return {left + (tab.GetWidth() - own) / 2, own};
}

void ChosenMark::Reveal() const {
  static constexpr double MARGIN = 40;  // so that the user sees the next option too
  const Ref<ScrollArea> area = GetObject()->GetAbove<ScrollArea>();
  if (!area || !area->Horizontal || area->IsDragging()) return;
  const double seen = Rectangle::Of(*area->GetObject())->GetWidth(),
               hidden = area->Content->GetWidth() - seen;
  if (hidden <= 0) return;
  const Vector2 at = area->GetAt();
  const double left = at.X * hidden, least = to.Start + to.Width + MARGIN - seen, most = to.Start - MARGIN;
  // Scrolls no further than needed. With 300 seen, 200 hidden and a tab from 280 to 380, least is
  // 120 and most is 240, so a scroll of 0 goes to 120, while 150 stays.
  const double wanted = std::clamp(std::min(std::max(left, least), most), 0., hidden);
  if (wanted != left) area->SetAt({Mix(left, wanted, way.Get()) / hidden, at.Y});
}

void ChosenMark::OnLateFrame() {
  const Span chosen = FindChosen();
  if (chosen != to || !isPlaced) {
    // Starting from the bar's present place avoids a jump when the choice changes during a slide.
    // The first time, both ends are the same and the glide is put at its end.
    from = isPlaced ? Span{bar->GetOffsetMin().X, bar->GetWidth()} : chosen;
    to = chosen;
    way.Put(isPlaced ? 0 : 1);
    way.GoTo(1);
  } else if (!way.IsMoving()) {
    return;
  }
  isPlaced = true;
  way.Step();
  const double start = Mix(from.Start, to.Start, way.Get()), length = Mix(from.Width, to.Width, way.Get());
  bar->SetOffsetMin({start, bar->GetOffsetMin().Y});
  bar->SetOffsetMax({start + length, bar->GetOffsetMax().Y});
  Reveal();
}
}  // namespace Corvid
