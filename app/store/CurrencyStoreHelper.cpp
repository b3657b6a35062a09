#include "app/store/CurrencyStoreHelper.h"

#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {

void CurrencyStoreHelper::Navigate(const std::string& /*subtype*/, bool /*clearStack*/) {
  AnalyticsManager::TrackEvent("store.view_currency");
  PopupManager::Instance()->Instantiate(TermLookup::Get("Store/CURRENCY_STORE_OFF"));
}
}  // namespace Corvid
