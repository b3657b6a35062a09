#include "app/ui/ChosenMark.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"

namespace Corvid {
using namespace Engine;

COMPONENT(ChosenMark, FIELD(group), FIELD(bar), FIELD(width))

ChosenMark::Span ChosenMark::FindChosen() const {
  const Ref<Toggle> chosen = group->GetChosen();
  if (!chosen) return {};
  const Rectangle& tab = *Rectangle::Of(*chosen->GetObject());
  const Rectangle& around = *Rectangle::Of(*bar->GetObject()->GetParent());
  const double left = around.FromSpace(tab.GetCorners()[0].Flat()).X - around.GetLocal().X;
  const double own = width > 0 ? width : tab.GetWidth();
  return {left + (tab.GetWidth() - own) / 2, own};
}

void ChosenMark::OnLateFrame() {
  const Span chosen = FindChosen();
  const Theme::Motion motion = Theme::GetMotion("move");
  if (chosen != to) {
    from = isPlaced ? Span{bar->GetOffsetMin().X, bar->GetWidth()} : chosen;
    to = chosen;
    began = RealTime();
  } else if (isPlaced && RealTime() - began > 2 * motion.Seconds) {
    return;
  }
  isPlaced = true;
  const double share = motion.At((RealTime() - began) / motion.Seconds);
  const double start = Mix(from.Start, to.Start, share), length = Mix(from.Width, to.Width, share);
  bar->SetOffsetMin({start, bar->GetOffsetMin().Y});
  bar->SetOffsetMax({start + length, bar->GetOffsetMax().Y});
}
}  // namespace Corvid
