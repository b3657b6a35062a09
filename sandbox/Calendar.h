// Calendar: what time does to the data. Nothing runs in the background: each request of a collector first
// carries out what has come due in that edition, in the order of time.
//
// Both kinds get a Call whose Now() is their own time. What they throw is logged, and only their own work
// is undone.
#pragma once
#include <functional>

#include "sandbox/Call.h"
#include "sandbox/Joined.h"
#include "sandbox/assets/Chance.h"

namespace Sandbox {

// Something that happens to a document at a set time:
//   const Moment OFFER_EXPIRES{"offer_expires", Expire};
//   OFFER_EXPIRES.Set(call, tradeId, call.Now() + Engine::TimeSpan::FromDays(1));
struct Moment : Joined<Moment> {
  // The work acts as the profile for which the moment was set.
  using Work = std::function<void(Call&, const std::string& id)>;

  Moment(std::string_view name, Work happen) : Name(name), Happen(std::move(happen)) {}

  // An id has a single time: a further one takes the place of the first.
  void Set(Call& call, std::string_view id, Engine::DateTime at) const;
  void Cancel(Call& call, std::string_view id) const;
  // Sets a time without a call, for sample data.
  void Set(Documents& documents, const Session& who, std::string_view id, Engine::DateTime at) const;

  const std::string Name;  // files keep it
  const Work Happen;
};

// Something that the first request of a UTC day brings, to the edition or to each profile that comes by:
//   const Daily DAYS_ARTICLE{"article", Daily::ForEdition, WriteArticle};
struct Daily : Joined<Daily> {
  enum Reach { ForEdition, ForProfile };
  // The lots fall the same way for the same day.
  using Work = std::function<void(Call&, const Chance& lots)>;
  static constexpr int MOST_DAYS_MADE_UP = 14;

  Daily(std::string_view name, Reach reach, Work bring) : Name(name), For(reach), Bring(std::move(bring)) {}

  const std::string Name;  // files keep it
  const Reach For;
  const Work Bring;
};

// Whether the call's day has brought such a document already. After a clock was wrong a day may come again,
// and brings the same.
bool WasBrought(Call& call, const Collection& collection, json::object like);

// Carries out everything that has come due by the call's time.
void CatchUp(Call& call);

}  // namespace Sandbox
