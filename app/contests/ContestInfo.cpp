/*
 * Answers questions about contests and entries from their records, with help only from the clock
 * and the text lookup: which kind of swapping applies, whether a contest has begun, whether a
 * lineup may still change. The answers of IJoinedContestInfo build on those of its
 * ContestDefinition, which must be set.
 */
#include "app/contests/ContestInfo.h"

#include <algorithm>

#include "app/core/text/TermLookup.h"
#include "app/net/ServiceLocator.h"

namespace Corvid {
ContestCardsSwappingType IContestCardsSwappingInfo::GetCardsSwappingType() const {
  using enum ContestCardsSwappingType;
  if (!CardSwapLimit) return UNLIMITED;
  return *CardSwapLimit == 0 ? QUICKPLAY : LIMITED;
}

std::string GetSwapsLeftText(const IContestCardsSwappingInfo& swapping) {
  switch (swapping.GetCardsSwappingType()) {
    case ContestCardsSwappingType::UNLIMITED:
      return TermLookup::Get("Contests/UNLIMITED");
    case ContestCardsSwappingType::QUICKPLAY:
      return TermLookup::Get("Contests/NONE_LIMIT");
    case ContestCardsSwappingType::LIMITED:
      // A count above the limit shows as 0, as with 4 swaps and a limit of 3.
      return std::to_string(std::max(0, *swapping.CardSwapLimit - swapping.CardSwapCount));
  }
  return {};
}

bool IContestInfo::IsStarted() const {
  static constexpr double SECONDS_AHEAD = 0.1;
  // The clock counts from a tenth of a second before the start: 0.05 seconds ahead is started, 0.2
  // isn't.
  return State > ContestState::ENROLLING ||
         (ServiceLocator::GetDateTimeProvider().UtcNow() - Time).TotalSeconds() >= -SECONDS_AHEAD;
}

std::vector<std::string> IContestSlotInfo::GetRestrictionDesignationIdList() const {
  return FilterInfo ? FilterInfo->PositionDesignationIdList : std::vector<std::string>();
}

std::optional<int> FindFreeSlot(const std::vector<IContestSlotInfo>& slots) {
  const auto slot = std::ranges::find_if_not(slots, &IContestSlotInfo::IsAssigned);
  return slot == slots.end() ? std::nullopt : std::optional(int(slot - slots.begin()));
}

bool IJoinedContestInfo::IsCharged() const {
  return ContestDefinition->IsStarted() &&
         (IsInitialized || std::ranges::any_of(LineupSlots, &IContestSlotInfo::IsAssigned) ||
          ContestDefinition->CardSwapCount > 0);
}

// With a limit of 2, one swap leaves the lineup open and two close it. QUICKPLAY has no swaps, so
// after the start only a lineup that is still wholly empty can be filled.
bool IJoinedContestInfo::IsLineupEditable() const {
  const IContestInfo& contest = *ContestDefinition;
  if (contest.GetCardsSwappingType() != ContestCardsSwappingType::QUICKPLAY)
    return contest.State < ContestState::SCORING &&
           (!contest.CardSwapLimit || contest.CardSwapCount < *contest.CardSwapLimit);
  if (!contest.IsStarted()) return true;
  // none_of is true of an empty list, hence the separate test that there are slots.
  return contest.State < ContestState::SCORING && !LineupSlots.empty() &&
         std::ranges::none_of(LineupSlots, &IContestSlotInfo::IsAssigned);
}
}  // namespace Corvid
