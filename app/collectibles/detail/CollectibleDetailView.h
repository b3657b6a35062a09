// CollectibleDetailView: what stands still on a card's own screen: the card's name and figures, the buttons,
// and the switch between the cards in space and their info pages.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleDetailInfoView;
class CollectibleModel;
class ParallelView;
class SnapScrollView;

class CollectibleDetailView final : public Component {
 public:
  Engine::Event<> ToggleFavoriteEvent, ToggleLockEvent, ListEvent, ShareEvent, TradeEvent, StoreEvent;
  Engine::Event<> TheaterViewEvent;
  Engine::Event<> ModeEvent;  // the user has switched between the cards and their info pages

  // To be called once the carousel has its cells.
  void Init();

  // ---- The card. Without one its texts are hidden.
  void SetCard(const std::shared_ptr<CollectibleModel>& card, bool showsSetName);
  void SetCollectibleCount(int count, bool isMyVersionOfCollectible);
  void SetOwner(bool isSignedInUser);

  // ---- Buttons. A flag that can't be changed shows as not set. Those of features that are off are hidden.
  void SetFavorited(bool canFavorite, bool isFavorited);
  void SetLocked(bool canLock, bool isLocked);
  void SetInList(bool canAddToList, bool isInList);
  void SetTheaterButton(bool canInteract);
  void SetCanTrade(bool canTrade);
  void SetCanSearchStore(bool canSearchStore, bool pending);
  void SetCanShare(bool canShare);

  // True while the info pages are shown.
  bool GetMode() const { return infoMode; }
  void SetMode(bool isInfoMode);
  void SetInputBlocker(bool isOn);

  void OnCreated() override;

 private:
  void WireButton(const Ref<Button>& button, Engine::Event<> CollectibleDetailView::* event);
  void WireFlag(const Ref<Toggle>& flag, Engine::Event<> CollectibleDetailView::* event);
  void CloseInfo() { ChooseMode(false); }
  void ChooseMode(bool isInfoMode);

  Ref<Toggle> favoriteButton, lockButton, listButton, modeButton;
  Ref<Button> shareButton, theaterModeButton, tradeButton, storeButton;
  Ref<Text> modeText, tradeText;
  Ref<Text> cardName, origin, collectibleCount, collectibleCountOwner, instanceCount, saleState;
  Ref<ParallelView> parallel;
  Ref<Picture> light;  // behind the card, in its team's colour
  Ref<SnapScrollView> scrollView;
  Ref<SceneObject> cardTexts, collectibleModeRoot, InputBlocker;

  std::vector<Ref<CollectibleDetailInfoView>> infoViews;
  bool infoMode = false;
};
}  // namespace Corvid
