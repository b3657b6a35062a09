// RedeemableItemData: one entry of a reward panel.
//
//   RedeemableItemViewData coins{{RedeemableItemType::Coin, 500}}, card{{model, 2}, true};
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class CollectibleModel;
class TrophyModel;

BOOST_DEFINE_ENUM_CLASS(RedeemableItemType, Coin, Gem, Pack, Collectible, Avatar, Parallel, Trophy, CraftInfo)

class RedeemableItemData {
 public:
  using Type = RedeemableItemType;

  RedeemableItemData(Type type, std::string id, int count = 1)
      : ItemType(type), Id(std::move(id)), Count(count) {}
  RedeemableItemData(Type type, int count = 1) : ItemType(type), Count(count) {}
  RedeemableItemData(std::shared_ptr<CollectibleModel> card, int count = 1);
  RedeemableItemData(std::shared_ptr<AvatarCustomizationDefinition> avatar, int count = 1);
  RedeemableItemData(std::shared_ptr<TrophyModel> trophyModel, int count = 1);

  Type ItemType;
  std::string Id;  // of a card, an avatar, a trophy's definition or a parallel
  int Count = 1;

  // The model that the id stands for, once it is known. Setting a model sets the id too.
  const std::shared_ptr<CollectibleModel>& GetCollectible() const { return collectible; }
  const std::shared_ptr<AvatarCustomizationDefinition>& GetAvatarDefinition() const {
    return avatarDefinition;
  }
  const std::shared_ptr<TrophyModel>& GetTrophy() const { return trophy; }
  void SetCollectible(std::shared_ptr<CollectibleModel> card);
  void SetAvatarDefinition(std::shared_ptr<AvatarCustomizationDefinition> avatar);
  void SetTrophy(std::shared_ptr<TrophyModel> trophyModel);
  void CopyModels(const RedeemableItemData& other);

  // Cards, avatars and trophies can't be shown without their model.
  bool NeedsModel() const;
  bool LacksModel() const { return NeedsModel() && !collectible && !avatarDefinition && !trophy; }

  // Whether a cell that shows this entry may go on showing it for the other.
  bool Compare(const RedeemableItemData& other) const;

 private:
  std::shared_ptr<CollectibleModel> collectible;
  std::shared_ptr<AvatarCustomizationDefinition> avatarDefinition;
  std::shared_ptr<TrophyModel> trophy;
};

// An entry, with how it is shown.
struct RedeemableItemViewData : RedeemableItemData {
  bool AllowNeedItTag = false;
  std::string SecondaryDisplayText = {};
  Handler<void()> OnInfoButtonPressed = {};  // not called for currencies, packs, avatars and trophies

  std::string GetDisplayText() const;
};
}  // namespace Corvid
