/*
 * Works out what a collector owns in two independent ways and compares them. One reads the present
 * state, balances from the profile and cards from the holdings table; the other goes through the
 * ledger lines of the same profile, adding what was given and subtracting the rest. The difference
 * is what the ledger doesn't explain. Each result drops its zeros last, so that a card gained and
 * spent again looks the same as one never owned, and fortunes can be compared as plain maps.
 */
#include "tests/app/Fortune.h"

#include "sandbox/Server.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/Collectors.h"

namespace Corvid {
// A balance that is absent or not a number is passed over, so a change made of cards alone adds
// nothing here.
static void AddBalances(Fortune& fortune, const boost::json::object& amounts, int sign) {
  for (const char* balance : {"coins", "gems", "xp", "tickets"})
    if (const boost::json::value* sum = amounts.if_contains(balance); sum && sum->is_number())
      fortune[balance] += sign * sum->to_number<std::int64_t>();
}

static Fortune WithoutZeros(Fortune fortune) {
  std::erase_if(fortune, [](const auto& each) { return each.second == 0; });
  return fortune;
}

Fortune GetFortune(Sandbox::Server& server, const Sandbox::Session& who) {
  Fortune fortune;
  server.Do(who, [&](Sandbox::Call& call) {
    AddBalances(fortune, call.Get(Sandbox::PROFILES, who.Profile), 1);
    auto holdings =
        call.All().Tables().Run("SELECT card, count FROM holdings WHERE profile = ?", who.Profile);
    while (holdings.Next()) fortune[std::string(holdings.Text(0))] += holdings.Number(1);
  });
  return WithoutZeros(std::move(fortune));
}

Fortune AddUpLedger(Sandbox::Server& server, const Sandbox::Session& who) {
  Fortune fortune;
  server.Do(who, [&](Sandbox::Call& call) {
    const auto lines =
        call.All().Find(Sandbox::LEDGER, who.Edition, {.Filter = {{"profile_id", who.Profile}}});
    for (const boost::json::value& line : call.ById(Sandbox::LEDGER, lines.Ids)) {
      const int sign = line.at("is_given").as_bool() ? 1 : -1;
      const boost::json::object& change = line.at("change").as_object();
      AddBalances(fortune, change, sign);
      if (const boost::json::value* cards = change.if_contains("collectibles"); cards && cards->is_object())
        for (const auto& [card, count] : cards->get_object())
          fortune[std::string(card)] += sign * count.to_number<std::int64_t>();
    }
  });
  return WithoutZeros(std::move(fortune));
}

Fortune GetUnaccounted(Sandbox::Server& server, const Sandbox::Session& who) {
  Fortune fortune = GetFortune(server, who);
  // A key missing on the left starts at 0: no copies held against 2 in the ledger gives -2.
  for (const auto& [key, sum] : AddUpLedger(server, who)) fortune[key] -= sum;
  return WithoutZeros(std::move(fortune));
}
}  // namespace Corvid
