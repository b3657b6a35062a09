/*
 * Keeps a bar on the chosen tab of a toggle group. Each late frame measures that tab in the space
 * of the bar's parent; a changed span starts a glide from where the bar now stands, and the first
 * placement jumps there.
 */
#include "app/ui/ChosenMark.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
using namespace Engine;

COMPONENT(ChosenMark, FIELD(group), FIELD(bar), FIELD(width))

ChosenMark::Span ChosenMark::FindChosen() const {
  const Ref<Toggle> chosen = group->GetChosen();
  if (!chosen) return {};
  const Rectangle& tab = *Rectangle::Of(*chosen->GetObject());
  const Rectangle& around = *Rectangle::Of(*bar->GetObject()->GetParent());
  const double left = around.FromSpace(tab.GetCorners()[0].Flat()).X - around.GetLocal().X;
  // A set width is centred: a tab 100 wide starting at 20, with width 40, gives 20 + 30 = 50.
  const double own = width > 0 ? width : tab.GetWidth();
  return {left + (tab.GetWidth() - own) / 2, own};
}

void ChosenMark::OnLateFrame() {
  const Span chosen = FindChosen();
  if (chosen != to || !isPlaced) {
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
}
}  // namespace Corvid
