// CollectibleFlag: the five marks that the user puts on cards, and the way of a change to the server.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;

enum class CollectibleFlag { Favorite, Lock, WishList, TradeList, Flagged };

bool HasFlag(const CollectibleModel& card, CollectibleFlag flag);

// The flag is set on the card, and told to the app, only when the server has it. The answer is then how many
// more cards may get the flag. Otherwise there is no answer, and the user has heard of a failure or of the
// limit. After a failure the server is asked what it holds, until that is known, and the card follows.
// A card that gets locked is taken off the trade list.
Task<std::optional<int>> ChangeFlag(std::shared_ptr<CollectibleModel> card, CollectibleFlag flag, bool on);
}  // namespace Corvid
