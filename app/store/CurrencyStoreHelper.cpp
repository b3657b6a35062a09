/*
 * Fetches the currency store and builds a screen with one tab for each category. Navigate ends in
 * a failure report, a popup if the store has no products, or the opened screen.
 */
#include "app/store/CurrencyStoreHelper.h"

#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyStoreInitializationData.h"
#include "app/store/StoreService.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"

namespace Corvid {
static LayoutTemplateData MakeScreen(const Store& store, const std::string& subtype) {
  std::vector<std::string> titles;
  std::vector<CurrencyStoreInitializationData> records;
  int startingTab = 0;
  for (const Category& category : store.Categories) {
    // Read before the title is added, the size is this category's own index: a match on the second
    // gives 1. Without a match it stays 0, the first tab.
    if (!subtype.empty() && subtype == category.Data.InternalTag) startingTab = int(titles.size());
    titles.push_back(category.Data.Name);
    records.push_back({category, category.Data.InternalTag});
  }
  return LayoutDefinitions::GetCurrencyStoreScreen(titles, records, startingTab);
}

Task<> CurrencyStoreHelper::Navigate(std::string subtype, bool clearStack) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::STORE_VIEW_CURRENCY);
  LoadingLease loading;
  const Reply<Store> store = co_await StoreService::Instance()->FetchStore(StoreService::TypeCurrency);
  // Released here, the lease doesn't last into the report, popup or screen that follows.
  loading.Release();
  if (!store) co_return ReportFailure(store);
  if (store.Data->GetAllProducts().empty())
    PopupManager::Instance()->Instantiate(TermLookup::Get("Store/CURRENCY_STORE_OFF"));
  else
    Navigator::Open(MakeScreen(*store.Data, subtype), {.clearStack = clearStack});
}
}  // namespace Corvid
