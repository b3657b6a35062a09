// BaseTabBarIntegrationController: a page with tabs that is made by its content alone: for each tab an asset
// that names it, and a template of its view. The template "kit/TabbedPage" has all but the tabs.
#pragma once
#include "app/Corvid.h"
#include "app/ui/widgets/tabs/ITabViewController.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BaseTabItem;
class TabBarController;

struct TabDataContainer {
  bool hideIfEmpty = false;                   // no button while the tab can't be opened
  Ref<BaseTabItem> tabButtonTemplate;         // unset: the bar's
  Ref<ITabViewController> tabViewController;  // a template
  std::shared_ptr<TabBaseAsset> tabSO;
};

struct TabContainer {
  Ref<BaseTabItem> TabBarTab;
  Ref<ITabViewController> TabTypeController;
  bool IsEmpty = false;  // its view has said so
};

class BaseTabBarIntegrationController : public Component {
 public:
  Engine::Event<> OnSceneFocus;

  int GetCurrentIndex() const { return currentIndex; }  // -1 before the first
  const std::vector<TabContainer>& GetTabs() const { return tabContainers; }

  virtual void NextTab();
  virtual void ChangeTab(int index);
  virtual void SetStateOfTab(int index, bool interactable, std::optional<int> counter);
  virtual void DataTransferCallback(const std::shared_ptr<TabBaseTransferOBJ>& /*record*/) {}
  void ChangeToTabOfType(const std::shared_ptr<TabBaseAsset>& asset);
  void TurnOffTabViews();

  void OnCreated() override;
  void OnEnabled() override { OnSceneFocus.Raise(); }

 protected:
  Ref<TabBarController> tabBar;

 private:
  bool Has(int index) const { return index >= 0 && index < int(tabContainers.size()); }
  void AddTab(const TabDataContainer& tab);
  void LeaveEmptyTab();

  Ref<SceneObject> tabViewportAttach;
  std::vector<TabDataContainer> requestedTabs;

  std::vector<TabContainer> tabContainers;
  int currentIndex = -1;
};
}  // namespace Corvid
