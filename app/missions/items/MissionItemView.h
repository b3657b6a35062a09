// MissionItemView: a mission on the missions' screen, with its reward in small. Cards and avatars open on a
// tap.
#pragma once
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/missions/items/BaseMissionItemView.h"
#include "app/net/Owed.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class CollectibleController;
class ProfileAvatar;
class RedeemableView;

class MissionItemView final : public BaseMissionItemView {
 public:
  void Initialize(const Mission& mission, const std::string& collectiblesCacheTag,
                  const MissionHandler& viewCb, const MissionHandler& claimCb);

  void OnCreated() override;
  void OnDestroyed() override { ShowCollectibles({}); }

 private:
  Task<bool> SetAvatars(std::vector<std::string> ids, Latest::Run run);
  Task<bool> SetCollectibles(std::vector<std::string> ids, std::string cacheTag, Latest::Run run);
  void ShowCollectibles(CollectibleModels models);
  void OnCollectibleTapped(const Ref<CollectibleController>& card);

  Ref<MissionSummaryView> summaryView;
  Ref<MissionExpansionView> extendedView;
  Ref<RedeemableView> redeemableView;
  Ref<ProfileAvatar> redeemableAvatar;         // a template
  Ref<SceneObject> collectibleRewardTemplate;  // the place of a card

  TemplateList<ProfileAvatar> redeemableAvatars;
  TemplateList<SceneObject> collectibleRewards;
  CollectibleModels collectibleModels;
  std::vector<Ref<CollectibleController>> collectibleControllers;
  Owed avatarFetch, collectibleFetch;
};
}  // namespace Corvid
