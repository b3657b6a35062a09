/*
 * Shows the store items behind an objective's product links. ShowProducts takes them from a cache
 * by objective id, or fetches and caches them, and ShowItems makes one view per store item. A
 * Place carries what a later answer or purchase needs, along with a run of `shown` that goes stale
 * once another place is shown or the panel is hidden. A purchase passes through an info popup to
 * CampaignManager, and its outcome raises ProductPurchased.
 */
#include "app/campaigns/tiers/CampaignStorePanel.h"

#include "app/campaigns/CampaignManager.h"
#include "app/campaigns/CampaignStoreItemView.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CampaignStorePanel, FIELD(storeItemTemplate), FIELD(loadingScreenController))

void CampaignStorePanel::OnCreated() {
  storeItems = TemplateList<CampaignStoreItemView>(storeItemTemplate);
}

void CampaignStorePanel::Hide() {
  // Makes the current place stale, so an answer still on its way can't bring the panel back.
  shown.Forget();
  missingProducts.Forget();
  loadingScreenController->Hide();
  Show(false);
}

void CampaignStorePanel::ShowProducts(const JourneyModel::Tier& tier, const ObjectiveModel& objective) {
  if (objective.GetProductLinks().empty()) return Hide();
  missingProducts.Forget();
  loadingScreenController->Hide();
  // Beginning the run here outdates the place shown before, even when the products then come from
  // the cache.
  const Place place{tier, objective.GetObjectiveId(), objective.GetProductLinks(), shown.Begin()};
  const auto known = productCache.find(place.ObjectiveId);
  if (known != productCache.end()) return ShowItems(known->second, place);
  Show(true);
  // The items of the previous objective mustn't stand under this one while its products are on
  // their way.
  storeItems.Clear();
  loadingScreenController->ShowDefault();
  Forget(missingProducts.Fetch([=, this] { return FetchProducts(place); }));
}

// A place that isn't shown any more wants nothing. What comes by itself leaves the panel as it is until then.
Task<bool> CampaignStorePanel::FetchProducts(Place place) {
  // Tested before the request as well as after it, because a repeated try or a renewal may start
  // long after the place was left.
  if (!place.Run.IsCurrent()) co_return true;
  const auto found = co_await StoreManager::Instance()->FetchProductInfoWithPackDataAndCounts(place.Links);
  if (!place.Run.IsCurrent()) co_return true;
  loadingScreenController->Hide();
  if (!found) {
    if (!Owed::IsSilent()) Show(false);
    co_return false;
  }
  std::vector<Product> products;
  for (const ProductData& record : found->Products)
    products.emplace_back(record, "", found->PackDefinitions, found->StoreProfileData.PurchaseCounts);
  // Stored before ShowItems, whose AwaitNext gathers the end times from the cache and would
  // otherwise miss these products.
  productCache[place.ObjectiveId] = products;
  ShowItems(products, place);
  co_return true;
}

// What has run out is fetched anew: at once where it is shown, and else when it is shown next.
void CampaignStorePanel::AwaitNext(const Place& place) {
  std::vector<DateTime> ends;
  for (const auto& [objective, products] : productCache)
    std::ranges::copy(GetEnds(products), std::back_inserter(ends));
  renewal.After(ends, loadingScreenController, [=, this] {
    // The whole cache goes, not just what has ended, so other objectives are fetched again when
    // they are next shown.
    productCache.clear();
    return FetchProducts(place);
  });
}

void CampaignStorePanel::ShowItems(const std::vector<Product>& products, const Place& place) {
  AwaitNext(place);
  struct Entry {
    std::shared_ptr<StoreItem> Item;
    std::string Image;
  };
  std::vector<Entry> entries;
  // A product may hold several store items: two products with 2 and 3 items give 5 entries, each
  // with the image of its own product.
  for (const Product& product : products)
    for (const std::shared_ptr<StoreItem>& item : product.StoreItems)
      entries.push_back({item, product.Data.Image});
  storeItems.Resize(int(entries.size()), [&](const Ref<CampaignStoreItemView>& view, int index) {
    const Entry& entry = entries[size_t(index)];
    view->Initialize(entry.Item, entry.Image,
                     {this, [this, place](const std::shared_ptr<StoreItem>& item, const std::string& image) {
                        OnPurchaseItem(item, image, place);
                      }});
  });
  // Products without any store item leave nothing to show, so the panel is hidden.
  Show(!entries.empty());
}

void CampaignStorePanel::OnPurchaseItem(const std::shared_ptr<StoreItem>& item,
                                        const std::string& productImage, const Place& place) {
  // Item and place are captured as copies, since the popup is answered after this call has
  // returned.
  const Handler<void()> accept{
      this, [this, item, place] {
        Forget(CampaignManager::Instance()->InitiatePurchaseSequence(
            place.Tier, place.ObjectiveId, item, false,
            {.redemptionCompleteCb = {this, [this, item, place](bool success, bool, int) {
                                        OnPurchased(success, item, place);
                                      }}}));
      }};
  PopupManager::Instance()->InstantiateStoreItemInfoPopup(item, productImage, accept);
}

// An item that can't be bought, or not again, may have changed its product, which is fetched anew.
void CampaignStorePanel::OnPurchased(bool success, const std::shared_ptr<StoreItem>& item,
                                     const Place& place) {
  // A success below the purchase limit keeps the cached products.
  if (!success || item->IsAtPurchaseLimit()) productCache.erase(place.ObjectiveId);
  // Raised after a failure too, and after the erase, so a listener that shows the objective again
  // gets freshly fetched products.
  ProductPurchased.Raise();
}
}  // namespace Corvid
