/*
 * Marks the current item of a row and passes the user's choice of another to a listener. Init fits
 * the number of pips to the count, and only then does SetIndex have something to mark. The
 * adaptive variant gives the same base no pips while it uses its handle, and turns handle
 * positions into indices and back.
 */
#include "app/ui/lists/scrollbars/NotchedScrollbar.h"

#include "app/core/log/AppLog.h"
#include "app/ui/lists/scrollbars/ReleaseScrollbar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NotchedScrollbarPip, FIELD(selectedRoot), FIELD(button))
COMPONENT(NotchedScrollbar, FIELD(pipTemplate))
COMPONENT(AdaptiveNotchedScrollbar, FIELD(maxPipCount), FIELD(scrollbar), BASE(NotchedScrollbar))

using Pips = TemplateList<NotchedScrollbarPip>;

void NotchedScrollbarPip::OnCreated() {
  if (button) button->Clicked.Add(this, [this] { clickEvent(); });
}

void NotchedScrollbar::OnCreated() {
  pipTemplate.Show(false);
  pips = Pips(pipTemplate, {}, Pips::Surplus::Destroy);
}

void NotchedScrollbar::Init(int count, int startIndex, Handler<void(int)> onSelect) {
  EnsureCreated();
  pips.Resize(count, [this](const Ref<NotchedScrollbarPip>& pip, int index) {
    pip->Init({this, [this, index] { OnPip(index); }});
  });
  // Named by class, so that the adaptive override, which also places the handle, isn't run from
  // here.
  NotchedScrollbar::SetIndex(startIndex);
  onSelectIndex = std::move(onSelect);
}

void NotchedScrollbar::SetIndex(int index) {
  const int count = int(pips.Items().size());
  // Without pips any index passes in silence, which the adaptive bar needs while it shows its
  // handle.
  if (count > 0 && (index < 0 || index >= count)) return AppLog::LogWarning("Invalid scrollbar index");
  for (int at = 0; const Ref<NotchedScrollbarPip>& pip : pips.Items()) pip->SetSelected(at++ == index);
}

void AdaptiveNotchedScrollbar::OnCreated() {
  NotchedScrollbar::OnCreated();
  if (scrollbar) Listen(scrollbar->OnValueChanged, &AdaptiveNotchedScrollbar::OnScrollbarReleased);
  scrollbar.Show(false);
}

void AdaptiveNotchedScrollbar::Init(int count, int startIndex, Handler<void(int)> onSelect) {
  totalCount = count;
  currentIndex = startIndex;
  // UsesPips reads totalCount, so the count has to be stored before this.
  NotchedScrollbar::Init(UsesPips() ? count : 0, startIndex, std::move(onSelect));
  scrollbar.Show(!UsesPips());
  scrollbar.Try(&ReleaseScrollbar::SetDragHandleSize, 1. / std::max(count, 1));
  PlaceHandle(startIndex);
}

void AdaptiveNotchedScrollbar::SetIndex(int index) {
  currentIndex = index;
  NotchedScrollbar::SetIndex(index);
  PlaceHandle(index);
}

void AdaptiveNotchedScrollbar::PlaceHandle(int index) {
  scrollbar.Try(&ReleaseScrollbar::SetNormalizedPosition, totalCount < 2 ? 0 : index / (totalCount - 1.));
}

void AdaptiveNotchedScrollbar::OnScrollbarReleased(double position) {
  const int index = int(std::nearbyint((totalCount - 1) * position));  // halves go to the even one
  // Done even when the index stays the same, so that the handle settles on its notch: of 5 items,
  // 0.6 gives 2.4, so index 2 and position 0.5.
  PlaceHandle(index);
  if (index != currentIndex) OnPip(index);
}
}  // namespace Corvid
