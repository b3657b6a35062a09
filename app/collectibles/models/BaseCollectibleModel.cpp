#include "app/collectibles/models/BaseCollectibleModel.h"

#include "app/profile/ProfileManager.h"
#include "engine/base/Format.h"

namespace Corvid {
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

const DetailsDTO* BaseCollectibleModel::GetDetails() const {
  const auto& options = definitionDto->Options;
  return options && options->Details ? &*options->Details : nullptr;
}

std::string BaseCollectibleModel::GetVideoTitle() const {
  return GetDetails() ? GetDetails()->VideoTitle : "";
}

std::string BaseCollectibleModel::GetVideoDescription() const {
  return GetDetails() ? GetDetails()->VideoDescription : "";
}

bool BaseCollectibleModel::IsMyVersionOfCollectible() const {
  return ProfileManager::GetCurrent() && ownerProfileId == ProfileManager::GetCurrentId();
}

std::string BaseCollectibleModel::FormatBoost(float boost) {
  std::string text = Format("{0:0.00}", boost);
  if (text.ends_with('0')) text.pop_back();
  return text;
}
}  // namespace Corvid
