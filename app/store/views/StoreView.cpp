/*
 * Passes clicks around the store's products on as events and shows what it is told to; it keeps no
 * record of the chosen tab itself. The featured tab stands before the categories, so the places of
 * tabs and categories differ by one.
 */
#include "app/store/views/StoreView.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/store/Store.h"
#include "app/ui/lists/widgets/TabBar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(StoreView, FIELD(freeCoinsButton), FIELD(addCurrenciesButton), FIELD(tabBar), FIELD(tabsRoot),
          FIELD(dynamicHeading), FIELD(noProductsMessage), FIELD(failureMessage))

void StoreView::OnCreated() {
  using Features = FeatureStateSettings;
  Listen(freeCoinsButton->Clicked, &StoreView::OnFreeCoins);
  Listen(addCurrenciesButton->Clicked, &StoreView::OnAddCurrencies);
  Listen(tabBar->tabClicked, &StoreView::OnTabClicked);

  const FeatureState ads = Features::GetFeatureState(Features::FEATURE_KEY_ADS, FeatureState::On);
  freeCoinsButton.Show(ads != FeatureState::Off);
  // Only On makes the button usable; a state that is neither On nor Off leaves it visible but
  // without effect.
  freeCoinsButton->SetInteractable(ads == FeatureState::On);
  addCurrenciesButton->SetInteractable(Features::IsOn(Features::FEATURE_KEY_CURRENCY_STORE));
}

void StoreView::ShowTabs(const std::vector<Category>& categories, std::optional<int> chosen) {
  std::vector<std::string> titles{TermLookup::Get("Store/FEATURED")};
  for (const Category& category : categories) titles.push_back(category.Data.Name);
  tabsRoot.Show();
  // No category gives -1 + 1 = 0, the featured tab; category 2 gives tab 3. OnTabClicked takes the
  // one off again.
  tabBar->Init(chosen.value_or(-1) + 1, {}, titles);
}

void StoreView::ShowDynamicHeading() {
  tabsRoot.Show(false);
  dynamicHeading.Show();
}

void StoreView::ShowNotice(Notice notice) {
  noProductsMessage.Show(notice == Notice::NoProducts);
  failureMessage.Show(notice == Notice::Failure);
}
}  // namespace Corvid
