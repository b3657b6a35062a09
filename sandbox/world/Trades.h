// Trades: offers between two collectors. "from" proposes, "to" answers; each side names cards with their
// counts under "definition_ids".
#pragma once
#include "sandbox/Calendar.h"

namespace Sandbox {

inline const Collection TRADES{"trades",
                               {{"from_id"}, {"to_id"}, {"trade_state"}, {"modified_at", Kind::Time}}};

inline constexpr std::string_view PENDING = "pending", ACCEPTED = "accepted", CANCELED = "canceled",
                                  DECLINED = "declined", VOIDED = "voided", EXPIRED = "expired";
inline constexpr int HOURS_TO_ANSWER = 24;

// Ends an offer that nobody has answered by then.
extern const Moment OFFER_EXPIRES;

struct TradeOffer {
  std::string From, To;
  json::object Given, Wanted;  // by the one who proposes
};
// The trade is open from this time on.
json::object NewTrade(const std::string& id, const TradeOffer& offer, Engine::DateTime at);
json::object NewComment(std::string_view commenter, std::string_view text, Engine::DateTime at);

// Draws by lot a few cards that one could give for a few that the other could, where each lacks those of the
// other. A side without any such cards stays empty.
TradeOffer DrawOffer(Documents& documents, const std::string& edition, const std::string& from,
                     const std::string& to, const Chance& lots);

}  // namespace Sandbox
