#include "app/shelf/celebration/ContainerCelebrationSequence.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "app/net/pictures/TextureManager.h"
#include "app/rewards/celebration/ContainerRedemptionSequenceData.h"
#include "app/shelf/celebration/ContainerCelebrationViews.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(ContainerCelebrationSequence, BASE(CelebrationSequence))

ContainerCelebrationData::ContainerCelebrationData(
    std::vector<std::shared_ptr<ContainerRedemptionSequenceData>> containers, const std::string& theme)
    : ContainerData(std::move(containers)) {
  using Sequence = ContainerCelebrationSequence;
  std::erase_if(ContainerData, [](const auto& container) { return container->Collectibles.empty(); });
  DirectorSetGroupData group = Sequence::StagedGroup(theme, Sequence::CONTAINER_KEYS);
  group.Keys.insert(Sequence::COLLECTIBLE_RIG_KEYS.begin(), Sequence::COLLECTIBLE_RIG_KEYS.end());
  for (const auto& container : ContainerData) {
    DirectorySetGroups.try_emplace(container->Key, group);
    std::vector<int>& counts = ContainerCardCounts.emplace_back();
    for (const auto& card : container->Collectibles) counts.push_back(++CardCountsByCard[card->GetId()]);
  }
  for (size_t container = 0; container < ContainerData.size(); ++container)
    for (size_t card = 0; card < ContainerCardCounts[container].size(); ++card)
      Sequence::AttemptToAddKeys(GetFxKeys(container, card), DirectorySetGroups);
}

DirectorSetSequence::KeysByGroup ContainerCelebrationData::GetFxKeys(size_t container, size_t card) const {
  const CollectibleModel& model = *ContainerData[container]->Collectibles[card];
  return ContainerCelebrationSequence::GetFxKeys(
      model, CardCountsByCard.at(model.GetId()) - ContainerCardCounts[container][card]);
}

DirectorSetSequence::KeysByGroup ContainerCelebrationSequence::GetFxKeys(const CollectibleModel& card,
                                                                         int laterCopies) {
  KeysByGroup keys;
  if (card.GetOwnedCount() - laterCopies == 1) AttemptToAddKey(STATUS_FX_GROUP, NEW_COLLECTIBLE_KEY, keys);
  if (const auto parallel = card.GetParallel()) AttemptToAddKey(PARALLEL_FX_GROUP, parallel->GetName(), keys);
  for (const std::string& effect : card.GetCelebrationEffects())
    if (!effect.empty()) AttemptToAddKey(COLLECTIBLE_FX_GROUP, effect, keys);
  return keys;
}

Color ContainerCelebrationSequence::GetFxColor(const CollectibleModel& card) {
  const auto parallel = card.GetParallel();
  return parallel ? parallel->GetColor() : WHITE;
}

void ContainerCelebrationSequence::Init(std::shared_ptr<DirectorSetSequenceData> data,
                                        Handler<void()> completeCb, Handler<void()> iterateCb) {
  Reset();
  containerData = std::dynamic_pointer_cast<ContainerCelebrationData>(data);
  DirectorSetSequence::Init(containerData, std::move(completeCb), std::move(iterateCb));
}

void ContainerCelebrationSequence::Reset() {
  state = SequenceState::None;
  loading.Stop();
  std::exchange(fetching, {}).request_stop();
  DestroyCollectiblesBefore(std::numeric_limits<int>::max());
  containerData = nullptr;
  containerViews.clear();
  containerRigs.clear();
  parallelFx = nullptr;
  containerTextures.clear();
  GyroscopeManager::Instance().Try(&GyroscopeManager::EnableGyro, false);
  DirectorSetSequence::Reset();
}

void ContainerCelebrationSequence::ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                                             const std::string&) {
  if (const auto model = view->Get<ContainerCelebrationModel>())
    containerViews[groupKey] = model;
  else if (const auto rig = view->Get<ContainerCelebrationRig>())
    containerRigs[groupKey] = rig;
  else if (const auto effect = view->Get<ContainerCollectibleFx>())
    parallelFx = effect;
}

const ContainerRedemptionSequenceData& ContainerCelebrationSequence::GetContainer() const {
  return *containerData->ContainerData[collectibleContainerIndex];
}

void ContainerCelebrationSequence::Play() {
  if (!containerData || containerData->ContainerData.empty()) return Complete();
  state = SequenceState::Init;
  AppLog::Log("--- Playing container celebration ---");
  GyroscopeManager::Instance().Try(&GyroscopeManager::EnableGyro, true);
  PlaySet(containerData->ContainerData.front()->Key, BG_OPEN_KEY);
  loading.Start(&ContainerCelebrationSequence::LoadTextures);
}

Task<> ContainerCelebrationSequence::LoadTextures() {
  LoadingLease lease;
  for (const auto& container : std::vector(containerData->ContainerData)) {
    const std::string key = container->TextureKey;
    if (key.empty() || containerTextures.contains(key)) continue;
    const FetchedTexture fetched = co_await TextureManager::Instance()->FetchTextureAsync(
        URLs::GetOpeningCelebrationImage(key), fetching.get_token());
    containerTextures[key] = fetched.Texture;
  }
  lease.Release();
  OpenContainer(0);
}

void ContainerCelebrationSequence::Skip() {
  if (state == SequenceState::CloseContainer) return OnContainerClosed();
  if (state == SequenceState::None || state == SequenceState::Init) return;
  if (state == SequenceState::OpenContainer &&
      SkipToEvent(GetContainer().Key, CONTAINER_OPEN_KEY, WhenShown()))
    return;
  ShowNextCollectible();
}

// ---- One container

void ContainerCelebrationSequence::OpenContainer(size_t index) {
  if (index >= containerData->ContainerData.size()) return Complete();
  state = SequenceState::OpenContainer;
  StopDirectors(CAMERA_KEYS);
  // The former container leaves the stage, also where its closing was cut short.
  if (index > 0) {
    for (const char* key : {COLLECTIBLE_RIG_HIDE_KEY, CONTAINER_CLOSE_KEY})
      FindSet(GetContainer().Key, key).Try(&DirectorSet::JumpToEnd);
    PlaySet(GetContainer().Key, CAMERA_OUT_KEY);
  }
  collectibleContainerIndex = index;
  collectibleIndex = 0;
  const std::string group = GetContainer().Key;
  StopDirectors(group, CAMERA_KEYS);
  PlaySet(group, CAMERA_IN_KEY);
  DestroyCollectiblesBefore(std::numeric_limits<int>::max());
  LayOutCollectibles(0);
  DressContainer();
  onIterate();
  PlaySet(group, CONTAINER_OPEN_KEY, {}, WhenShown());
}

void ContainerCelebrationSequence::DressContainer() {
  const ContainerRedemptionSequenceData& container = GetContainer();
  const Ref<ContainerCelebrationModel> model = containerViews[container.Key];
  if (!model) return;
  container.MaterialKey.empty() ? model->SetToDefaultMaterial() : model->SetMaterial(container.MaterialKey);
  const TextureHandle& texture = containerTextures[container.TextureKey];
  texture ? model->SetTexture(texture) : model->SetToDefaultTexture();
}

void ContainerCelebrationSequence::ShowNextCollectible() {
  state = SequenceState::ShowCollectible;
  StopDirectorGroups(FX_GROUP_KEYS);
  StopDirectors(COLLECTIBLE_RIG_KEYS);
  LayOutCollectibles(collectibleIndex++);
  if (collectibleIndex >= std::ssize(GetContainer().Collectibles)) return CloseContainer();
  PlaySet(GetContainer().Key, COLLECTIBLE_RIG_NEXT_KEY, {}, WhenShown());
}

DirectorTimelineEventCallback ContainerCelebrationSequence::WhenShown() {
  return {COLLECTIBLE_SHOWN_EVENT_KEY, {this, &ContainerCelebrationSequence::OnCollectibleShown}};
}

void ContainerCelebrationSequence::OnCollectibleShown() {
  GyroscopeManager::Instance().Try(&GyroscopeManager::BeginCalibration);
  if (state == SequenceState::OpenContainer) PlaySet(GetContainer().Key, COLLECTIBLE_RIG_SHOW_KEY);
  const CollectibleModel& card = *GetContainer().Collectibles[collectibleIndex];
  const KeysByGroup effects = containerData->GetFxKeys(collectibleContainerIndex, collectibleIndex);
  if (effects.empty())
    return AppLog::LogWarning(Format("No fxKeys found for collectible={0}", card.ToString()));
  parallelFx.Try(&ContainerCollectibleFx::SetColor, GetFxColor(card));
  for (const auto& [group, keys] : effects) {
    for (const std::string& key : keys) {
      if (!FindSet(group, key))
        AppLog::LogWarning("Failed to play [" + key + "] in [" + group +
                           "]! - This is not breaking functionality, but was it intended?");
      PlaySet(group, key);
    }
  }
}

void ContainerCelebrationSequence::CloseContainer() {
  state = SequenceState::CloseContainer;
  ChangeBackground();
  StopDirectors(CONTAINER_KEYS);
  PlayBoth(GetContainer().Key, COLLECTIBLE_RIG_HIDE_KEY, CONTAINER_CLOSE_KEY,
           {this, &ContainerCelebrationSequence::OnContainerClosed});
}

void ContainerCelebrationSequence::ChangeBackground() {
  if (collectibleContainerIndex + 1 >= containerData->ContainerData.size()) return;
  const std::string& next = containerData->ContainerData[collectibleContainerIndex + 1]->Key;
  if (next == GetContainer().Key) return;
  StopDirectors(BG_KEYS);
  PlaySet(GetContainer().Key, BG_CLOSE_KEY);
  PlaySet(next, BG_OPEN_KEY);
}

void ContainerCelebrationSequence::OnContainerClosed() {
  if (state == SequenceState::CloseContainer) OpenContainer(collectibleContainerIndex + 1);
}

// ---- The cards

void ContainerCelebrationSequence::LayOutCollectibles(int first) {
  const auto& cards = GetContainer().Collectibles;
  const Ref<ContainerCelebrationRig> rig = containerRigs[GetContainer().Key];
  if (!rig) return;
  DestroyCollectiblesBefore(first);
  CollectibleActionParams forced;
  forced.SetParam(CollectibleActionParams::FORCE, true);
  for (int point = 0; point < std::ssize(rig->GetAttachPoints()); ++point) {
    const int index = first + point;
    const Ref<SceneObject> attach = rig->GetAttachPoints()[point];
    attach.Show(index < std::ssize(cards));
    if (index >= std::ssize(cards)) continue;
    Ref<CollectibleController>& card = activeCollectibleControllers[index];
    if (!card)
      card = CollectibleFactory::Instance()->Create(cards[index], CollectibleCreationData::Normal(), attach);
    if (!card) continue;
    rig->AttachToPoint(card->GetObject(), point);
    Forget(index == collectibleIndex ? card->ExecuteAction(CollectibleAction::ACTIVATE, forced)
                                     : card->ExecuteAction(CollectibleAction::DEACTIVATE));
  }
}

void ContainerCelebrationSequence::DestroyCollectiblesBefore(int index) {
  auto& cards = activeCollectibleControllers;
  const Ref<CollectibleFactory> factory = CollectibleFactory::Instance();
  for (; !cards.empty() && cards.begin()->first < index; cards.erase(cards.begin()))
    if (factory) factory->Destroy(cards.begin()->second);
}
}  // namespace Corvid
