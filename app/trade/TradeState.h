// TradeState: what has become of an offer, and the groups of states that lists ask for.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
enum class TradeState {
  Unknown = -1,  // the state of a draft
  Pending,
  Accepted,
  Inactive,  // stands for the four below
  Canceled,
  Declined,
  Voided,
  Expired,
  All
};

// Who has proposed the trades of a list: the signed-in user, others, or either.
enum class SecondaryTradeFilter { Sent, Received, All };

BOOST_DEFINE_ENUM_CLASS(TradeTargetType, Targeted, Blind, Listing)
}  // namespace Corvid
