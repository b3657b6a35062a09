/*
 * Puts a card's number of copies and its availability into words, with a fallback text where there
 * is nothing to tell.
 */
#include "app/collectibles/detail/CollectibleFacts.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"

namespace Corvid::CollectibleFacts {
std::string InstanceCount(const CollectibleModel& card) {
  // A limited edition shows its count even if the card asks to hide it.
  if (card.HideCount() && !card.IsLimitedEdition()) return TermLookup::Get("Common/ABBR_NOT_AVAILABLE");
  return Format("{0:N0}", card.GetTotalCardInstanceCount());
}

std::string SaleState(const CollectibleModel& card) {
  const std::string& state = card.GetAvailability();
  if (state == AvailabilityState::ForSale) return TermLookup::Get("Common/FOR_SALE");
  if (state == AvailabilityState::SoldOut) return TermLookup::Get("Common/Sold Out");
  if (state == AvailabilityState::ComingSoon) return TermLookup::Get("Common/Coming Soon");
  // An unknown state is logged and shown as a dash, so the caller still has a text to show.
  AppLog::LogError("The given collectible availability state doesn't match a defined state'");
  return NoValueText;
}
}  // namespace Corvid::CollectibleFacts
