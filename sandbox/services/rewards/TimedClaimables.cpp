// Timed claimables: free rewards that return with each hour, day, week, month or year in UTC, some of them
// only so many times within a longer period.
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/FreeRewards.h"

namespace Sandbox {
namespace {

// No timer brings a reward back: each request works out from the ledger whether it is due.
// ClaimTimed compares the last claim with the beginning of the current period, and then counts the
// claims since the beginning of the longer cap period. FindClaimables lists all rewards, and adds
// for those claimed before the same record that a claim answers.
constexpr int CLAIMED_ALREADY = 13301;

// The beginning of the period in which the time lies. A week that spans two months counts as two.
Engine::DateTime PeriodBegin(std::string_view period, Engine::DateTime time) {
  constexpr std::pair<std::string_view, int> HOURS[] = {
      {"hour", 1}, {"12xday", 2}, {"8xday", 3}, {"6xday", 4}, {"4xday", 6}, {"3xday", 8}, {"2xday", 12}};
  const Engine::DateTime day = time.Date(), month = day - Engine::TimeSpan::FromDays(time.Day() - 1);
  // The whole-number division cuts the hour down to the start of its slot. With "6xday", a slot
  // has 4 hours, so 15:20 gives 15 / 4 * 4 = 12 and the period began at 12:00.
  for (const auto& [name, hours] : HOURS)
    if (period == name) return day + Engine::TimeSpan::FromHours(time.Hour() / hours * hours);
  // Going back by the number of the weekday may lead into the month before. On the 2nd, with
  // weekday number 4, it would, so the later 1st is taken.
  if (period == "week") return std::max(month, day - Engine::TimeSpan::FromDays(time.DayOfWeek()));
  if (period == "month") return month;
  if (period == "year") return day - Engine::TimeSpan::FromDays(time.DayOfYear() - 1);
  // A name that isn't known gives the default time rather than an error.
  return period == "day" ? day : Engine::DateTime();
}

std::string SourceOfClaimable(const json::object& claimable) {
  return "claimable/" + std::string(claimable.at("id").as_string());
}

int CountInCapPeriod(Call& call, const json::object& claimable) {
  return Ledger(call).Count(SourceOfClaimable(claimable),
                            PeriodBegin(claimable.at("cap_period").as_string(), call.Now()));
}

// Null for a reward that was never claimed.
json::value ClaimRecord(Call& call, const json::object& claimable) {
  const std::string source = SourceOfClaimable(claimable);
  const std::optional<Engine::DateTime> last = Ledger(call).Last(source);
  if (!last) return nullptr;
  return {{"id", call.Profile() + "/" + source},
          {"app", call.Edition()},
          {"profile_id", call.Profile()},
          {"last_claimed", TimeText(*last)},
          {"total_claimed_count", Ledger(call).Count(source)},
          {"period_claimed_count", CountInCapPeriod(call, claimable)},
          {"timed_claimable", claimable}};
}

json::value FindClaimables(Call& call) {
  const Query inOrder{.Sorts = json::array{json::object{{"sort_order", true}}}};
  json::array claimables =
      call.ById(TIMED_CLAIMABLES, call.All().Find(TIMED_CLAIMABLES, call.Edition(), inOrder).Ids);
  json::object claims;
  for (const json::value& claimable : claimables)
    if (json::value claim = ClaimRecord(call, claimable.as_object()); !claim.is_null())
      claims[claimable.at("id").as_string()] = std::move(claim);
  return {{"timed_claimables", std::move(claimables)}, {"timed_claims_dict", std::move(claims)}};
}

json::value ClaimTimed(Call& call) {
  const json::object claimable = call.Get(TIMED_CLAIMABLES, call.Text("timed_claimable_id"));
  const std::string source = SourceOfClaimable(claimable);
  const std::optional<Engine::DateTime> last = Ledger(call).Last(source);
  // A claim made exactly at the beginning of the period already belongs to it.
  if (last && *last >= PeriodBegin(claimable.at("period").as_string(), call.Now()))
    throw Refusal(CLAIMED_ALREADY, "You have had this one. It will be back.");
  // A cap of 0 or less means no cap. With a cap of 3, the fourth claim within the cap period is
  // refused.
  const std::int64_t cap = claimable.at("cap_count").as_int64();
  if (cap > 0 && CountInCapPeriod(call, claimable) >= cap)
    throw Refusal(CLAIMED_ALREADY, "You have had all of these for now.");
  json::object grant = call.Give(claimable.at("redeemable").as_object(), source);
  // Copied out before the grant is moved into the answer below.
  const json::value profile = grant.at("user_profile");
  // The record is made after the reward was given, so its counts and last time include this claim.
  return {{"timed_claim", ClaimRecord(call, claimable)},
          {"redemption_response", std::move(grant)},
          {"user_profile", profile}};
}

void TimedClaimables(Service& service) {
  service.Post("timed_claimables/find_available", FindClaimables);
  service.Post("timed_claimables/claim", ClaimTimed);
}

const ServiceFile TIMED_CLAIMABLES_FILE{"minigames", TimedClaimables};

}  // namespace
}  // namespace Sandbox
