// CampaignStorePanel: the products whose purchase counts towards an objective, sold within its tier.
#pragma once
#include <map>

#include "app/campaigns/JourneyModel.h"
#include "app/net/Owed.h"
#include "app/store/Store.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class CampaignStoreItemView;
class LoadingScreenController;

class CampaignStorePanel final : public Component {
 public:
  // Raised after each purchase that has reached the server.
  Engine::Event<> ProductPurchased;

  void ShowProducts(const JourneyModel::Tier& tier, const ObjectiveModel& objective);
  void Hide();

 private:
  struct Place {
    JourneyModel::Tier Tier;
    std::string ObjectiveId;
    std::vector<std::string> Links;
    Latest::Run Run;  // is over when something else is shown
  };

  void OnCreated() override;
  Task<bool> FetchProducts(Place place);
  void AwaitNext(const Place& place);
  void ShowItems(const std::vector<Product>& products, const Place& place);
  void OnPurchaseItem(const std::shared_ptr<StoreItem>& item, const std::string& productImage,
                      const Place& place);
  void OnPurchased(bool success, const std::shared_ptr<StoreItem>& item, const Place& place);

  Ref<CampaignStoreItemView> storeItemTemplate;
  Ref<LoadingScreenController> loadingScreenController;

  TemplateList<CampaignStoreItemView> storeItems;
  std::map<std::string, std::vector<Product>> productCache;  // by the objective's id
  Latest shown;
  Owed missingProducts;
  Renewal renewal{this};
};
}  // namespace Corvid
