// RedeemableItemView: one cell of a reward panel. It has a root for each kind of entry, and shows one of
// them.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/panel/RedeemableItemData.h"
#include "engine/base/math/Color.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class ProfileAvatar;
class TrophyController;

// A button whose callback its owner replaces.
class InfoButton final : public Component {
 public:
  Handler<void()> OnInfoButtonPressedAction;

 private:
  void OnCreated() override;
  void OnPressed() { OnInfoButtonPressedAction(); }

  Ref<Button> button;
};

struct RewardIcon {
  Engine::Sprite Sprite;
  Engine::Color Color;
};

class RedeemableItemView final : public Component {
 public:
  using Action = Handler<void()>;

  // For an equal entry the cell keeps its card or trophy. With `allowCollectiblesCaching` it makes the card
  // anew, since the cache may have a fresher one. An entry whose model didn't come stays a blank shape.
  void Init(RedeemableItemViewData entry, bool allowCollectiblesCaching, Action onAction = {},
            Action onRemove = {});
  void ShowLoading();
  // Gives the card or trophy back.
  void Clear();

  void SetRemoveButtonVisible(bool visible);
  void SetParallelColor(Color color);
  std::shared_ptr<CollectibleModel> GetCollectibleModel() const {
    return data ? data->GetCollectible() : nullptr;
  }
  std::shared_ptr<TrophyModel> GetTrophyModel() const { return data ? data->GetTrophy() : nullptr; }

 private:
  using Type = RedeemableItemType;

  void OnCreated() override;
  void OnDestroyed() override { Clear(); }
  void Build();
  void CreateCard();
  void ShowContent(bool show);
  // Both call a copy of the action: the owner may fill the cell anew.
  void OnTapped() { Action{tapAction}(); }
  void OnRemoveClicked() { Action{removeAction}(); }

  Ref<SceneObject> loadingWidget;
  Ref<SceneObject> textRoot;  // may be unset
  Ref<Text> text, secondaryText;
  std::vector<Type> showText{Type::Coin, Type::Gem, Type::Pack, Type::Parallel};
  Ref<SceneObject> imageRoot, collectibleRoot, avatarRoot, parallelRoot, craftInfoRoot, trophyRoot;
  Ref<Picture> image, parallelImage;
  RewardIcon coinIcon, gemIcon, packIcon;
  Ref<SceneObject> collectibleAttach, trophyAttach;
  Ref<ProfileAvatar> avatar;
  std::vector<Ref<InfoButton>> infoButtons;
  Ref<SceneObject> collectibleInfo;  // holds the info button of a card; the other kinds always show theirs
  Ref<Button> removeButton;

  std::optional<RedeemableItemViewData> data;
  Ref<CollectibleController> card;
  Ref<TrophyController> trophy;
  Action tapAction, removeAction;
  bool isContentShown = false, removeButtonVisible = true;
};
}  // namespace Corvid
