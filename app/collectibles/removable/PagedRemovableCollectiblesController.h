// PagedRemovableCollectiblesController: a list of removable cards with several views, as rows, grid or icons,
// and a button that goes through them. Its content is the template "collectibles/RemovableList".
//
//   list->SetViewMode(ViewMode::GRID, {ViewMode::LIST, ViewMode::GRID});
//   list->Show(chosenCards, ProfileManager::GetCurrentId(), cacheTag, {});
//   Listen(list->RemoveCollectibleSelected, &Editor::Remove);  // which calls list->RemoveCollectible
#pragma once
#include "app/collectibles/removable/PagedRemovableCollectiblesControllerBase.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid {
class PagedRemovableCollectiblesView;

struct ModeView {
  ViewMode viewMode = ViewMode::LIST;
  Ref<PagedRemovableCollectiblesView> view;
  Ref<PullRefreshPanel> refreshPanel;
  Sprite icon;  // shown on the button that leads to this mode
  int pageCount = 25;
};

class PagedRemovableCollectiblesController : public PagedRemovableCollectiblesControllerBase {
 public:
  void SetViewMode(ViewMode mode, const std::vector<ViewMode>& modes) override;
  ViewMode GetViewMode() const { return viewMode; }
  void Hide() override;

  void OnCreated() final;

 protected:
  bool IsShowingOriginalItemsOrder() const override { return true; }
  int GetPageCount() const override;
  void InitView(const Ref<IPagedRemovableCollectiblesView>& shownView,
                const Ref<PullRefreshPanel>& panel) override;
  virtual void OnViewModeSwitched() {}  // also called for the first mode

 private:
  void SwitchTo(ViewMode mode);
  const ModeView* FindMode(ViewMode mode) const;
  ViewMode GetNextViewMode() const;
  void ShowModeButton();
  void OnViewModeButton() { SwitchViewModeSelected.Raise(GetNextViewMode()); }

  Ref<Button> viewModeButton;       // may be unset
  Ref<Picture> viewModeButtonIcon;  // may be unset
  std::vector<ModeView> collectiblesViews;

  std::vector<ViewMode> viewModes;  // the modes that the button offers
  ViewMode viewMode = ViewMode::LIST;
};
}  // namespace Corvid
