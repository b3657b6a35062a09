// Deeds: what collectors do that missions and journeys count. A service tells of one by `call.Did`; who
// counts them joins as a DeedListener.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "sandbox/Joined.h"

namespace Sandbox {
class Call;

// A deed has the names by which missions and journeys count it. An empty name means that journeys don't.
struct Deed {
  std::string_view InMissions, InJourneys = {};

  bool operator==(const Deed&) const = default;

  // The books tell of these three deeds themselves.
  static const Deed CardCollected, TrophyEarned, CustomizationUnlocked;
  static const Deed PackOpened, PackPurchased, ItemPurchased, MysteryBoxOpened, WheelSpun, Crafted;
  static const Deed TradeSent, TradeAccepted, Commented, CollectionCurated, MissionCompleted;
  static const Deed ContestJoined, ContestScored, LeaderboardPlaced;
};

inline constexpr Deed Deed::CardCollected{"collectible", "collectible"};
inline constexpr Deed Deed::TrophyEarned{"trophy_earned", "trophy"};
inline constexpr Deed Deed::CustomizationUnlocked{"customization"};
inline constexpr Deed Deed::PackOpened{"pack_open", "pack"};
inline constexpr Deed Deed::PackPurchased{"pack_purchase"};
inline constexpr Deed Deed::ItemPurchased{"item_purchased", "product"};
inline constexpr Deed Deed::MysteryBoxOpened{"mystery_box", "mystery_box"};
inline constexpr Deed Deed::WheelSpun{"wheel_spin", "arcade"};
inline constexpr Deed Deed::Crafted{"card_fusion", "parallel"};
inline constexpr Deed Deed::TradeSent{"trade_sent", "trade_sent"};
inline constexpr Deed Deed::TradeAccepted{"trade_accepted", "trade_accepted"};
inline constexpr Deed Deed::Commented{"feed_comment"};
inline constexpr Deed Deed::CollectionCurated{"curated_collection"};
inline constexpr Deed Deed::MissionCompleted{"quest_complete"};
inline constexpr Deed Deed::ContestJoined{"contest_joined", "contest"};
inline constexpr Deed Deed::ContestScored{"contest_scoring"};
inline constexpr Deed Deed::LeaderboardPlaced{"leaderboard"};

// Hears of every deed:
//   const DeedListener MISSIONS_ADVANCE{Advance};
struct DeedListener : Joined<DeedListener> {
  // The call's profile has done the deed once for each id.
  using Hearing = std::function<void(Call&, Deed, const std::vector<std::string>& ids)>;

  explicit DeedListener(Hearing hear) : Hear(std::move(hear)) {}

  const Hearing Hear;
};

}  // namespace Sandbox
