/*
 * Builds tabs from requestedTabs and switches between their views. OnCreated adds a button and a
 * cloned view per entry, hides the views and opens tab 0; from then on ChangeTab does the
 * switching for clicks, NextTab and requests by asset. Views report back through SetStateOfTab,
 * which updates the bar and moves on when the open tab becomes unavailable. The bar's buttons,
 * tabContainers and requestedTabs share one index, so their order must stay the same.
 */
#include "app/ui/widgets/tabs/BaseTabBarIntegrationController.h"

#include "app/core/log/AppLog.h"
#include "app/ui/widgets/tabs/BaseTabItem.h"
#include "app/ui/widgets/tabs/TabBarController.h"
#include "app/ui/widgets/tabs/TabBaseAsset.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
RECORD(TabDataContainer, FIELD(hideIfEmpty), FIELD(tabButtonTemplate), FIELD(tabViewController), FIELD(tabSO))
COMPONENT(BaseTabBarIntegrationController, FIELD(tabBar), FIELD(tabViewportAttach), FIELD(requestedTabs),
          METHOD(NextTab), METHOD(ChangeTab))

void BaseTabBarIntegrationController::OnCreated() {
  for (const TabDataContainer& tab : requestedTabs) AddTab(tab);
  TurnOffTabViews();
  ChangeTab(0);
}

// The tab is entered in the list before its view is set up: the view may tell its state at once.
void BaseTabBarIntegrationController::AddTab(const TabDataContainer& tab) {
  using Self = BaseTabBarIntegrationController;
  // Taken before the button is added, so it names that button only if the bar holds no others of
  // its own.
  const int index = int(tabContainers.size());
  tabBar->AddButton(tab.tabSO->GetDetails().GetTitle(), {this, &Self::ChangeTab}, tab.tabButtonTemplate,
                    tab.hideIfEmpty);
  const Ref<ITabViewController> view =
      Clone(tab.tabViewController.As<Component>()->GetObject(), tabViewportAttach)->Get<ITabViewController>();
  tabContainers.push_back({tabBar->GetTabItem(index), view});
  view->TabSetUp(tab.tabSO, index, {this, &Self::SetStateOfTab}, {this, &Self::ChangeToTabOfType},
                 {this, &Self::DataTransferCallback});
  OnSceneFocus.Add(view.As<Object>(), [view] { view.Try(&ITabViewController::OnSceneFocus); });
}

void BaseTabBarIntegrationController::ChangeTab(int index) {
  if (index == currentIndex || !Has(index)) return;
  if (Has(currentIndex)) tabContainers[size_t(currentIndex)].TabTypeController->HideView();
  // Set before ShowView: a view that reports its state from there is compared with currentIndex,
  // and would be hidden again if this still named the old tab.
  currentIndex = index;
  tabContainers[size_t(index)].TabTypeController->ShowView();
  tabBar->HighlightTab(index);
}

void BaseTabBarIntegrationController::NextTab() {
  // After the last tab comes the first: with three tabs and 2 open, 3 doesn't exist, so 0 is next.
  ChangeTab(Has(currentIndex + 1) ? currentIndex + 1 : 0);
}

void BaseTabBarIntegrationController::SetStateOfTab(int index, bool interactable,
                                                    std::optional<int> counter) {
  if (!Has(index))
    return AppLog::LogError("Index out of range!! " + GetObject()->GetName() +
                            " TabBar index : " + std::to_string(index));
  tabBar->SetInteractivityOfTab(index, interactable);
  tabBar->SetCounterOfTab(index, counter);
  tabContainers[size_t(index)].IsEmpty = !interactable;
  // While the tabs are being added currentIndex is still -1, so a view that reports then is just
  // hidden.
  if (index != currentIndex)
    tabContainers[size_t(index)].TabTypeController->HideView();
  else if (!interactable)
    LeaveEmptyTab();
}

// The next tab that isn't known to be empty is opened: an empty one may have no button to leave it by.
void BaseTabBarIntegrationController::LeaveEmptyTab() {
  const auto count = int(tabContainers.size());
  for (int steps = 1; steps < count; ++steps) {
    // The search wraps around: with 4 tabs and 2 open it tries 3, 0 and 1. If those are all empty,
    // the open tab stays.
    const int next = (currentIndex + steps) % count;
    if (!tabContainers[size_t(next)].IsEmpty) return ChangeTab(next);
  }
}

void BaseTabBarIntegrationController::ChangeToTabOfType(const std::shared_ptr<TabBaseAsset>& asset) {
  // If two entries share an asset, the first one is opened.
  const auto found = std::ranges::find(requestedTabs, asset, &TabDataContainer::tabSO);
  if (found == requestedTabs.end())
    return AppLog::LogWarning("TabType : " + (asset ? asset->GetName() : "") + " not found! ");
  ChangeTab(int(found - requestedTabs.begin()));
}

void BaseTabBarIntegrationController::TurnOffTabViews() {
  for (const TabContainer& tab : tabContainers) tab.TabTypeController->HideView();
}
}  // namespace Corvid
