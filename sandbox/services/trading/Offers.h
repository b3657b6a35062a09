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

// Nobody can sign in as one. They answer by themselves.
bool IsSampleCollector(Call& call, std::string_view profile);

// Refuses those who have blocked each other, or whose account is gone.
void CheckPartner(Call& call, const std::string& partner);

// The acting profile's, to its partner. It takes the place of the trade's former offer.
void Propose(Call& call, json::object& trade, TradeOffer offer);
// By the acting profile, to which it was made.
void Accept(Call& call, json::object& trade);
// Any other end. Nothing changes hands.
void Close(Call& call, json::object& trade, std::string_view state);

// Offers of the acting profile, and to it, whose cards are gone by now.
void CloseVoid(Call& call);

// What the acting profile gains in collection value, or loses.
double ValueOf(Call& call, const json::object& trade);

}  // namespace Sandbox
