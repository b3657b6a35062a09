// Offers: the life of a trade. It is proposed, maybe changed by either side, and then accepted, declined,
// taken back or overtaken by time; so it stays.
#pragma once
#include "sandbox/world/Trades.h"

namespace Sandbox {

enum TradeCode {
  DOESNT_OWN_CARDS = 12003,
  CARDS_NOT_FREE,  // locked, or never to be traded
  TRADE_CANCELED,
  TRADE_EXPIRED,
  TRADE_DECLINED,
  TRADE_VOIDED,
  TRADE_NOT_FOUND,
  PARTNER_NOT_FOUND,
  INAPPROPRIATE_COMMENT = 12012,
  COMMENT_TOO_LONG,
  PARTNER_UNABLE_TO_TRADE,
  PARTNER_BLOCKED_YOU,
  YOU_BLOCKED_PARTNER,
};

// Whether the profile is a sample collector's.
// Nobody can sign in as one, and they answer trades by themselves.
bool IsSampleCollector(Call& call, std::string_view profile);

// Refuses a partner who has blocked the acting profile or is blocked by it, or whose account is gone.
void CheckPartner(Call& call, const std::string& partner);

// Makes an offer of the acting profile to its partner. It takes the place of the trade's former offer.
void Propose(Call& call, json::object& trade, TradeOffer offer);
// The acting profile accepts an offer that was made to it.
void Accept(Call& call, json::object& trade);
// Ends a trade in any other way. Nothing changes hands.
void Close(Call& call, json::object& trade, std::string_view state);

// Closes the offers of the acting profile, and those to it, whose cards are gone by now.
void CloseVoid(Call& call);

// What the acting profile gains in collection value by the trade. Below 0, it loses.
double ValueOf(Call& call, const json::object& trade);

}  // namespace Sandbox
