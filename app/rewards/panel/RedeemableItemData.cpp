/*
 * Holds one entry of a reward as a kind, an id and a count, together with the model that the id
 * stands for once it has come. The constructors that take a model go through the setters, so the
 * id follows the model. Compare tells whether one entry can stand in for another, and
 * GetDisplayText makes the text from kind, count and model.
 */
#include "app/rewards/panel/RedeemableItemData.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/ui/formatting/UIUtility.h"

namespace Corvid {

RedeemableItemData::RedeemableItemData(std::shared_ptr<CollectibleModel> card, int count)
    : RedeemableItemData(Type::Collectible, count) {
  SetCollectible(std::move(card));
}

RedeemableItemData::RedeemableItemData(std::shared_ptr<AvatarCustomizationDefinition> avatar, int count)
    : RedeemableItemData(Type::Avatar, count) {
  SetAvatarDefinition(std::move(avatar));
}

RedeemableItemData::RedeemableItemData(std::shared_ptr<TrophyModel> trophyModel, int count)
    : RedeemableItemData(Type::Trophy, count) {
  SetTrophy(std::move(trophyModel));
}

void RedeemableItemData::SetCollectible(std::shared_ptr<CollectibleModel> card) {
  collectible = std::move(card);
  // A null model leaves the id alone, so an entry whose fetch brought nothing can still be asked
  // for by its id.
  if (collectible) Id = collectible->GetId();
}

void RedeemableItemData::SetAvatarDefinition(std::shared_ptr<AvatarCustomizationDefinition> avatar) {
  avatarDefinition = std::move(avatar);
  if (avatarDefinition) Id = avatarDefinition->GetId();
}

void RedeemableItemData::SetTrophy(std::shared_ptr<TrophyModel> trophyModel) {
  trophy = std::move(trophyModel);
  if (trophy) Id = trophy->GetDefinitionId();
}

void RedeemableItemData::CopyModels(const RedeemableItemData& other) {
  SetCollectible(other.collectible);
  SetAvatarDefinition(other.avatarDefinition);
  SetTrophy(other.trophy);
}

bool RedeemableItemData::NeedsModel() const {
  return ItemType == Type::Collectible || ItemType == Type::Avatar || ItemType == Type::Trophy;
}

bool RedeemableItemData::Compare(const RedeemableItemData& other) const {
  if (ItemType != other.ItemType || Count != other.Count || ItemType == Type::Parallel) return false;
  // Kinds without a model match on kind and count alone: two Pack entries of 3 are equal whatever
  // their ids. The others need an id, so two cards with empty ids differ.
  return !NeedsModel() || (!Id.empty() && Id == other.Id);
}

std::string RedeemableItemViewData::GetDisplayText() const {
  switch (ItemType) {
    case Type::Coin:
    case Type::Gem:
      return UIUtility::FormatNumber(Count);
    case Type::Collectible:
      // A single card goes by its name. From two on the count is shown instead, so 3 copies give
      // "x3".
      if (Count < 2) return GetCollectible() ? GetCollectible()->GetFullName() : "";
      [[fallthrough]];
    case Type::Pack:
    case Type::Parallel:
      return Format("x{0}", Count);
    case Type::Avatar:
      return GetAvatarDefinition() ? GetAvatarDefinition()->GetName() : "";
    case Type::Trophy:
      return GetTrophy() ? GetTrophy()->GetName() : "";
    case Type::CraftInfo:
      break;
  }
  return {};
}
}  // namespace Corvid
