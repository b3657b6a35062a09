/*
 * Shows a mission with its summary, its opening part and its reward. Initialize sets what is known
 * at once and starts two fetches, for avatars and for cards, that fill their lists later. The view
 * can be given another mission meanwhile, so a fetch drops its result once its run is no longer
 * current. Cards come from a factory and go back to it before new ones are made and when the view
 * is destroyed.
 */
#include "app/missions/items/MissionItemView.h"

#include <algorithm>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/missions/items/MissionExpansionView.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/rewards/panel/RedeemableView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(MissionItemView, FIELD(summaryView), FIELD(extendedView), FIELD(redeemableView),
          FIELD(redeemableAvatar), FIELD(collectibleRewardTemplate), BASE(BaseMissionItemView))

void MissionItemView::OnCreated() {
  // The base hooks up the panel here; without it, opening the item would load nothing.
  BaseMissionItemView::OnCreated();
  redeemableAvatars = TemplateList(redeemableAvatar);
  collectibleRewards = TemplateList(collectibleRewardTemplate);
}

void MissionItemView::Initialize(const Mission& mission, const std::string& collectiblesCacheTag,
                                 const MissionHandler& viewCb, const MissionHandler& claimCb) {
  EnsureCreated();
  summaryView->Setup(mission, viewCb, claimCb);
  InitExpansionView(extendedView, mission, collectiblesCacheTag);

  const Redeemable reward = mission.GetRedeemable();
  redeemableView->Initialize(reward);
  // Avatars and cards have their own lists below, so a reward of only those hides this view.
  redeemableView.Show(reward.HasCoins() || reward.HasGems() || reward.HasPacks());
  const std::vector<std::string> avatars = reward.UnlockedCustomizationIdsOfType("avatar");
  // The ids are captured by value, as the fetch goes on after Initialize has returned.
  Forget(avatarFetch.Fetch([=, this](Latest::Run run) { return SetAvatars(avatars, run); }));
  std::vector<std::string> cards;
  // The count is left out: three copies of a card appear as one.
  for (const auto& [id, count] : reward.GetCollectibles()) cards.push_back(id);
  Forget(collectibleFetch.Fetch(
      [=, this](Latest::Run run) { return SetCollectibles(cards, collectiblesCacheTag, run); }));
}

Task<bool> MissionItemView::SetAvatars(std::vector<std::string> ids, Latest::Run run) {
  CustomizationManager::Options options;
  if (!ids.empty()) options = co_await CustomizationManager::Instance()->FetchOptionsAsync(ids);
  // Checked after the wait, or the avatars of an earlier mission could land on the present one.
  if (!run.IsCurrent()) co_return false;
  std::vector<std::shared_ptr<AvatarCustomizationDefinition>> avatars;
  if (options) avatars = options->GetList<AvatarCustomizationDefinition>(ids);
  // Runs with a size of 0 too, which takes away the avatars of the mission before.
  redeemableAvatars.Resize(int(avatars.size()), [&](const Ref<ProfileAvatar>& view, int i) {
    view->Initialize(avatars[size_t(i)]);
    // A view that served before could still hold an old handler, and one tap would then open two
    // popups.
    view->OnClick.Clear();
    view->OnClick.Add(this, [avatars, i] {
      PopupManager::Instance()->InstantiateAvatarDetailPopup({avatars[size_t(i)], avatars});
    });
  });
  // True also when there was nothing to fetch; false means that the options didn't come.
  co_return options || ids.empty();
}

Task<bool> MissionItemView::SetCollectibles(std::vector<std::string> ids, std::string cacheTag,
                                            Latest::Run run) {
  // Stays unset without ids or after a failure; either way the former cards are cleared.
  std::optional<CollectiblesById> found;
  if (!ids.empty())
    found =
        co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(ids, cacheTag, run.Token());
  if (!run.IsCurrent()) co_return false;
  CollectibleModels models;
  if (found)
    for (const auto& [id, model] : *found) models.push_back(model);
  ShowCollectibles(std::move(models));
  co_return found || ids.empty();
}

void MissionItemView::ShowCollectibles(CollectibleModels models) {
  // The factory can be gone when this is called from OnDestroyed. The old cards go first, before
  // the places that hold them are resized.
  if (const auto factory = CollectibleFactory::Instance())
    for (const Ref<CollectibleController>& card : collectibleControllers) factory->Destroy(card);
  collectibleControllers.clear();
  collectibleModels = std::move(models);
  collectibleRewards.Resize(int(collectibleModels.size()), [this](const Ref<SceneObject>& place, int i) {
    const auto card = CollectibleFactory::Instance()->Create(collectibleModels[size_t(i)], {}, place);
    // A skipped card leaves fewer controllers than models, so their indexes can differ.
    // OnCollectibleTapped therefore searches by model.
    if (!card) return;
    card->OnTap.Add(this, &MissionItemView::OnCollectibleTapped);
    collectibleControllers.push_back(card);
  });
}

void MissionItemView::OnCollectibleTapped(const Ref<CollectibleController>& card) {
  const auto tapped = std::ranges::find(collectibleModels, card->GetModel());
  // The third model opens at 2; a model that isn't in the list opens at 0.
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(CollectibleDetailInitializationData{
      .CollectibleList = collectibleModels,
      .startIndex = tapped == collectibleModels.end() ? 0 : int(tapped - collectibleModels.begin())}));
}
}  // namespace Corvid
