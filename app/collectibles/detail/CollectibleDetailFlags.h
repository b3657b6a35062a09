// CollectibleDetailFlags: the buttons of a card's own screen that mark it: favourite, lock, and the popup of
// lists. A change stays with its card, also when the user swipes on or leaves before the server has answered.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/detail/CollectibleFlag.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleDetailView;
class ICollectionInfo;
class LoadingScreenController;
class ToggleListPopup;
struct CollectibleDetailModel;

class CollectibleDetailFlags final : public Component {
 public:
  void Init(std::shared_ptr<const CollectibleDetailModel> screenModel) { model = std::move(screenModel); }
  // Sets the buttons for the card that is active now.
  void UpdateView();
  // A popup that was left for a curated collection comes back with the screen.
  void SetScreenShown(bool shown);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  using Card = std::shared_ptr<CollectibleModel>;

  void OnToggleFavorite();
  Task<> OnToggleLock();
  Task<std::optional<int>> Change(Card card, CollectibleFlag flag, bool on);
  // What the active card's flag is about to become; none while no call is under way.
  std::optional<bool> FindChange(CollectibleFlag flag) const;
  bool IsListChanging() const;

  void OnList();
  void ShowAddToListPopup();
  void OnListChanged(const Card& card, const std::vector<CollectibleFlag>& lists,
                     const std::vector<bool>& states);
  void OnAddToCuratedCollectionButtonClicked(const Card& card, int buttonIndex);
  void AddToExistingCollection(const Card& card);
  void AddToNewCollection(const Card& card);
  void OnAddedToCuratedCollection(const Card& card, const ICollectionInfo& collection, const char* event);
  void RestoreAddToListPopup();

  Ref<CollectibleDetailView> view;
  Ref<LoadingScreenController> favoriteButtonLoadScreen, lockButtonLoadScreen, listsButtonLoadScreen;

  std::shared_ptr<const CollectibleDetailModel> model;
  std::map<std::pair<std::string, CollectibleFlag>, bool> changes;  // by card id
  Ref<ToggleListPopup> addToListPopup;
  std::vector<bool> displayingOptionsActives;  // the popup's switches as they were left
  bool displayingAddToListPopup = false;       // the popup was left, and waits for the screen
  bool isScreenShown = false;
};
}  // namespace Corvid
