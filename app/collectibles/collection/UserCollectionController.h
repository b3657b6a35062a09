// UserCollectionController: the screen "Collection", of the signed-in user or of another collector. It opens
// in the mode that was chosen last on any such screen.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/collection/UserCollectionControllerBase.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class UserCollectionController final : public UserCollectionControllerBase,
                                       public ITypedInitializer<UserCollectionInitializationData> {
 public:
  void Initialize(const UserCollectionInitializationData& data) override;

 private:
  std::vector<CollectionMode> GenerateCollectionModes() override;
  CollectionInitializationData GenerateCollectionInitializationData(const std::string& screenType) override;
  void OnCollectionModeChanged(int index) override;

  bool IsOwnProfile() const;
  bool MarksUnownedCollectibles(const std::string& screenType) const;
  void SendAnalyticsEvent(const std::string& screenType);

  bool isFirstLoad = true;
};
}  // namespace Corvid
