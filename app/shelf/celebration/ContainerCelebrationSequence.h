// ContainerCelebrationSequence: opens the containers of a grant one after another. A rig steps through the
// cards of each while their effects play. Ready for packs that are opened by timelines.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/net/pictures/TextureHandle.h"
#include "app/shelf/celebration/CelebrationSequence.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class ContainerCelebrationModel;
class ContainerCelebrationRig;
class ContainerCollectibleFx;
class ContainerRedemptionSequenceData;

struct ContainerCelebrationData : DirectorSetSequenceData {
  std::vector<std::shared_ptr<ContainerRedemptionSequenceData>> ContainerData;
  // For each card of each container: which copy of that card in the whole grant it is, from 1.
  std::vector<std::vector<int>> ContainerCardCounts;
  std::map<std::string, int> CardCountsByCard;

  // Containers without cards are left out.
  ContainerCelebrationData(std::vector<std::shared_ptr<ContainerRedemptionSequenceData>> containers,
                           const std::string& theme);
  DirectorSetSequence::KeysByGroup GetFxKeys(size_t container, size_t card) const;
};

class ContainerCelebrationSequence final : public CelebrationSequence {
 public:
  static constexpr const char *CONTAINER_OPEN_KEY = "ContainerOpen", *CONTAINER_CLOSE_KEY = "ContainerClose";
  static constexpr const char *COLLECTIBLE_RIG_SHOW_KEY = "RigShow", *COLLECTIBLE_RIG_NEXT_KEY = "RigNext",
                              *COLLECTIBLE_RIG_HIDE_KEY = "RigHide";
  static constexpr const char *COLLECTIBLE_FX_GROUP = "CollectibleFX", *PARALLEL_FX_GROUP = "ParallelFX",
                              *STATUS_FX_GROUP = "StatusFX";
  static constexpr const char *NEW_COLLECTIBLE_KEY = "New", *COLLECTIBLE_SHOWN_EVENT_KEY = "CollectibleShown";
  static inline const std::vector<std::string> CONTAINER_KEYS{CONTAINER_OPEN_KEY, CONTAINER_CLOSE_KEY},
      COLLECTIBLE_RIG_KEYS{COLLECTIBLE_RIG_SHOW_KEY, COLLECTIBLE_RIG_NEXT_KEY, COLLECTIBLE_RIG_HIDE_KEY},
      FX_GROUP_KEYS{COLLECTIBLE_FX_GROUP, PARALLEL_FX_GROUP, STATUS_FX_GROUP};
  enum class SequenceState { None, Init, OpenContainer, ShowCollectible, CloseContainer };

  // The effects of a card. `laterCopies` tells how many more copies of it follow in the grant.
  static KeysByGroup GetFxKeys(const CollectibleModel& card, int laterCopies);
  static Color GetFxColor(const CollectibleModel& card);

  void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
            Handler<void()> iterateCb) override;
  void Reset() override;
  void Play() override;
  void Skip() override;

 private:
  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  const ContainerRedemptionSequenceData& GetContainer() const;
  Task<> LoadTextures();

  void OpenContainer(size_t index);
  void DressContainer();
  void ShowNextCollectible();
  DirectorTimelineEventCallback WhenShown();
  void OnCollectibleShown();
  void CloseContainer();
  void ChangeBackground();
  void OnContainerClosed();

  // The rig's points take the cards, beginning with this one.
  void LayOutCollectibles(int first);
  void DestroyCollectiblesBefore(int index);

  SequenceState state = SequenceState::None;
  std::shared_ptr<ContainerCelebrationData> containerData;
  size_t collectibleContainerIndex = 0;
  int collectibleIndex = 0;
  std::map<int, Ref<CollectibleController>> activeCollectibleControllers;
  // By the containers' keys, as the rigs are.
  std::map<std::string, Ref<ContainerCelebrationModel>> containerViews;
  std::map<std::string, Ref<ContainerCelebrationRig>> containerRigs;
  Ref<ContainerCollectibleFx> parallelFx;
  std::map<std::string, TextureHandle> containerTextures;
  std::stop_source fetching;
  Routine loading{this};
};
}  // namespace Corvid
