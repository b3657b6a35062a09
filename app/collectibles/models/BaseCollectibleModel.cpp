/*
 * Holds the parts of the collectible model that need more than a plain read of the record: the
 * joined name, the unpacked details, the question of ownership and the text of a boost.
 */
#include "app/collectibles/models/BaseCollectibleModel.h"

#include "app/profile/ProfileManager.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// The record must not be null, as the flags are copied from it at once. They rely on definitionDto
// being declared before them.
BaseCollectibleModel::BaseCollectibleModel(std::shared_ptr<const CollectibleDefinitionDTO> record,
                                           std::string ownerProfileId)
    : definitionDto(std::move(record)),
      ownerProfileId(std::move(ownerProfileId)),
      locked(definitionDto->Locked),
      favorited(definitionDto->Favorited),
      wishListed(definitionDto->WishListed),
      tradeListed(definitionDto->TradeListed),
      flagged(definitionDto->Flagged) {}

std::string BaseCollectibleModel::GetFullName() const {
  const bool hasBoth = !GetPrimaryName().empty() && !GetSecondaryName().empty();
  return GetPrimaryName() + (hasBoth ? " " : "") + GetSecondaryName();
}

std::optional<DetailsDTO> BaseCollectibleModel::GetDetails() const {
  // The details are parsed from their text at each call, so keep the result when reading several.
  return definitionDto->Options ? definitionDto->Options->Details.Unpack() : std::nullopt;
}

std::string BaseCollectibleModel::GetVideoTitle() const {
  return GetDetails().value_or(DetailsDTO()).VideoTitle;
}

std::string BaseCollectibleModel::GetVideoDescription() const {
  return GetDetails().value_or(DetailsDTO()).VideoDescription;
}

bool BaseCollectibleModel::IsMyVersionOfCollectible() const {
  return ProfileManager::GetCurrent() && ownerProfileId == ProfileManager::GetCurrentId();
}

std::string BaseCollectibleModel::FormatBoost(float boost) {
  std::string text = Format("{0:0.00}", boost);
  // Drops one zero at most: 2 is written 2.00 and becomes 2.0.
  if (text.ends_with('0')) text.pop_back();
  return text;
}
}  // namespace Corvid
