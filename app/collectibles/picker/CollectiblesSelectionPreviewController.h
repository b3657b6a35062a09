// CollectiblesSelectionPreviewController: the cards that are chosen, to look through and to take some out. It
// has several layouts, and opens in the one that the user saw last. What is removed, its owner decides.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IRemovableCollectiblesController;
enum class ViewMode;

class CollectiblesSelectionPreviewController final : public Component {
 public:
  using Card = std::shared_ptr<CollectibleModel>;
  using CacheTag = std::optional<std::string>;

  Engine::Event<const Card&, int> CollectibleClicked, RemoveCollectibleSelected;  // with the card's index
  Engine::Event<> RefreshSelected;

  using Component::Show;
  // Shows the cards in one of these layouts. Without layouts they show as a list.
  void Show(CollectibleModels cards, CacheTag tag, std::vector<ViewMode> layouts);
  void Hide();
  // These answer false, and change nothing, for an index that isn't in the list.
  bool RemoveCollectible(int index, const Card& card);
  bool AddCollectibles(const std::map<int, Card>& cards);
  void ReloadAndScrollToTop();
  // Called by whatever control the user has for fetching the cards again.
  void Refresh() { RefreshSelected.Raise(); }

  void OnCreated() override;

 private:
  ViewMode ChooseViewMode() const;
  void OnSwitchViewMode(ViewMode next);
  void OnClicked(const Card& card, int index) { CollectibleClicked.Raise(card, index); }
  void OnRemove(const Card& card, int index) { RemoveCollectibleSelected.Raise(card, index); }

  Ref<IRemovableCollectiblesController> previewCollectiblesController;

  CollectibleModels collectibleModels;
  CacheTag cacheTag;
  std::vector<ViewMode> previewModes;
  std::optional<ViewMode> viewMode;  // none before the first showing
};
}  // namespace Corvid
