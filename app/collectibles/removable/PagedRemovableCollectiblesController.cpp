/*
 * Keeps several views of one card list and shows the one for the present mode. The button doesn't
 * switch by itself: it raises the next mode, and the caller answers with SetViewMode, which goes
 * through SwitchTo and InitView to hand the pages and the scroll position to the new view.
 */
#include "app/collectibles/removable/PagedRemovableCollectiblesController.h"

#include "app/collectibles/removable/PagedRemovableCollectiblesView.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/utilities/Check.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(ModeView, FIELD(viewMode), FIELD(view), FIELD(refreshPanel), FIELD(icon), FIELD(pageCount))
COMPONENT(PagedRemovableCollectiblesController, FIELD(viewModeButton), FIELD(viewModeButtonIcon),
          FIELD(collectiblesViews), METHOD(Retry))

void PagedRemovableCollectiblesController::OnCreated() {
  const auto isSet = [](const ModeView& mode) { return mode.view.WasSet(); };
  BehaviourExtension::Check(*this,
                            !collectiblesViews.empty() && std::ranges::all_of(collectiblesViews, isSet),
                            "collectiblesViews");
  if (Check(viewModeButton, "viewModeButton"))
    Listen(viewModeButton->Clicked, &PagedRemovableCollectiblesController::OnViewModeButton);

  // Entries without a view are dropped before the loops below and in SwitchTo, which use each view
  // unchecked.
  std::erase_if(collectiblesViews, [](const ModeView& mode) { return !mode.view; });
  for (const ModeView& mode : collectiblesViews) mode.view->Hide();
  if (!collectiblesViews.empty()) SwitchTo(collectiblesViews.front().viewMode);
  ShowModeButton();
}

void PagedRemovableCollectiblesController::SetViewMode(ViewMode mode, const std::vector<ViewMode>& modes) {
  // Otherwise OnCreated could run later and switch back to the first mode.
  EnsureCreated();
  viewModes = modes;
  if (mode != viewMode) {
    SwitchTo(mode);
    ShowViewLoading();
  }
  ShowModeButton();
}

void PagedRemovableCollectiblesController::SwitchTo(ViewMode mode) {
  // Set before InitView, which gets the page count by looking up this mode. A mode without an
  // entry is still noted, but the former view stays.
  viewMode = mode;
  const ModeView* chosen = FindMode(mode);
  if (!chosen) return;
  InitView(chosen->view, chosen->refreshPanel);
  // Compares views and not modes, so a view that serves two modes isn't hidden.
  for (const ModeView& other : collectiblesViews)
    if (other.view != chosen->view) other.view->Hide();
  OnViewModeSwitched();
}

// The user stays at the same cards when another view takes over.
void PagedRemovableCollectiblesController::InitView(const Ref<IPagedRemovableCollectiblesView>& shownView,
                                                    const Ref<PullRefreshPanel>& panel) {
  // Read before the base's InitView replaces `view`. At the first call there is no view yet, and
  // nothing to carry over.
  if (const auto position = view ? view->GetScrollPosition() : std::nullopt; position && view != shownView) {
    cachedVisibleItemIndices = view->GetVisibleItemIndices();
    shownView->SetScrollPosition(*position);
  }
  PagedRemovableCollectiblesControllerBase::InitView(shownView, panel);
  if (pagesController) pagesController->SetPagedCellsHandler(view.As<IPagedCellsHandler>(), GetPageCount());
}

// The pointer leads into collectiblesViews, so it holds only until that vector changes.
const ModeView* PagedRemovableCollectiblesController::FindMode(ViewMode mode) const {
  const auto found = std::ranges::find(collectiblesViews, mode, &ModeView::viewMode);
  return found == collectiblesViews.end() ? nullptr : &*found;
}

int PagedRemovableCollectiblesController::GetPageCount() const {
  const ModeView* mode = FindMode(viewMode);
  return mode ? mode->pageCount : 0;
}

// Only modes that are offered and have a view take turns. After the last comes the first.
ViewMode PagedRemovableCollectiblesController::GetNextViewMode() const {
  // The order is that of collectiblesViews, not of viewModes. With views LIST, GRID, ICONS and
  // {ICONS, LIST} offered, LIST leads to ICONS and ICONS to LIST; GRID, which isn't offered, leads
  // to LIST.
  std::vector<ViewMode> choices;
  for (const ModeView& mode : collectiblesViews)
    if (std::ranges::count(viewModes, mode.viewMode) > 0) choices.push_back(mode.viewMode);
  if (choices.empty()) return viewMode;
  const auto present = std::ranges::find(choices, viewMode);
  return present == choices.end() || present + 1 == choices.end() ? choices.front() : *(present + 1);
}

void PagedRemovableCollectiblesController::ShowModeButton() {
  viewModeButton.Show(!viewModes.empty());
  const ModeView* next = FindMode(GetNextViewMode());
  viewModeButtonIcon.Try(&Picture::SetSprite, next ? next->icon : Sprite());
}

void PagedRemovableCollectiblesController::Hide() {
  // The button stays hidden at the next showing until SetViewMode offers modes again; the present
  // mode itself is kept.
  viewModes.clear();
  ShowModeButton();
  PagedRemovableCollectiblesControllerBase::Hide();
}
}  // namespace Corvid
