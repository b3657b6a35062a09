// Calendar: what time does to the data.
#include "sandbox/Calendar.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "sandbox/Times.h"

namespace Sandbox {
namespace {

const Collection DUE_MOMENTS{"due_moments", {{"at", Kind::Time}}};
// The last day that each Daily was carried out: one for all, or one for each profile where it goes by
// profiles.
const Collection DAYS_DONE{"days_done", {}};

// Work that fails is logged and dropped: it would otherwise be tried, and fail, before every request from now
// on.
void CarryOut(Call& call, std::string_view what, const std::function<void()>& work) {
  try {
    Transaction transaction(call.All().Tables());
    work();
    transaction.Commit();
  } catch (const DatabaseError&) {
    throw;  // a full disk is no fault of the work: it stays due
  } catch (const std::exception& error) {
    Engine::Log(Engine::LogLevel::Error, fmt::format("{} failed: {}", what, error.what()));
  }
}

// Moments are carried out one by one, since each may set or cancel others.
void CarryOutMoments(Call& call, Engine::DateTime until) {
  const Query due{.Filter = {{"at", {{"le", TimeText(until)}}}},
                  .Sorts = json::array{json::object{{"at", true}}}};
  while (const std::optional<json::object> moment = call.First(DUE_MOMENTS, due)) {
    const std::string_view id = moment->at("id").as_string();
    call.All().Delete(DUE_MOMENTS, call.Edition(), id);
    Call then = call.As(moment->at("profile_id").as_string(), TimeOf(moment->at("at")));
    for (const Moment* kind : Moment::All())
      if (moment->at("kind").as_string() == kind->Name)
        CarryOut(call, id, [&] { kind->Happen(then, std::string(moment->at("of").as_string())); });
  }
}

std::string KeyOf(const Daily& daily, const Call& call) {
  return daily.For == Daily::ForProfile ? daily.Name + "/" + call.Profile() : daily.Name;
}

// Tells how many days a Daily is behind, today included, and notes it as done. A new one begins today, and so
// does one that was carried out days from now, by a clock that was wrong.
int TakeOpenDays(const Daily& daily, Call& call) {
  const std::string key = KeyOf(daily, call);
  const Engine::DateTime today = call.Now().Date();
  const std::optional<json::object> done = call.All().Get(DAYS_DONE, call.Edition(), key);
  int days = done ? (today - TimeOf(done->at("day"))).Days() : 1;
  if (days < -1) days = 1;
  if (days > 0) call.Put(DAYS_DONE, {{"id", key}, {"day", TimeText(today)}});
  return std::min(days, Daily::MOST_DAYS_MADE_UP + 1);
}

struct OpenDay {
  Engine::DateTime At;
  const Daily* Of;

  bool operator<(const OpenDay& other) const {
    return std::tie(At, Of->Name) < std::tie(other.At, other.Of->Name);
  }
};

// A missed day is made up for as if a request had come on it at the present hour.
std::vector<OpenDay> TakeOpenDays(Call& call) {
  std::vector<OpenDay> days;
  for (const Daily* daily : Daily::All())
    for (int ago = TakeOpenDays(*daily, call) - 1; ago >= 0; --ago)
      days.push_back({call.Now() - Engine::TimeSpan::FromDays(ago), daily});
  std::sort(days.begin(), days.end());
  return days;
}

}  // namespace

void Moment::Set(Documents& documents, const Session& who, std::string_view id, Engine::DateTime at) const {
  documents.Put(DUE_MOMENTS, who.Edition,
                {{"id", fmt::format("{}/{}", Name, id)},
                 {"kind", Name},
                 {"of", json::string(id)},
                 {"profile_id", who.Profile},
                 {"at", TimeText(at)}});
}

void Moment::Set(Call& call, std::string_view id, Engine::DateTime at) const {
  Set(call.All(), {call.Profile(), call.Edition(), {}}, id, at);
}

void Moment::Cancel(Call& call, std::string_view id) const {
  call.All().Delete(DUE_MOMENTS, call.Edition(), fmt::format("{}/{}", Name, id));
}

bool WasBrought(Call& call, const Collection& collection, json::object like) {
  const Engine::DateTime day = call.Now().Date();
  like["created_at"] = {{"ge", TimeText(day)}, {"lt", TimeText(day + Engine::TimeSpan::FromDays(1))}};
  return call.Count(collection, {.Filter = std::move(like)}) > 0;
}

void CatchUp(Call& call) {
  for (const OpenDay& day : TakeOpenDays(call)) {
    CarryOutMoments(call, day.At);
    Call then = call.As(call.Profile(), day.At);
    const std::string what =
        fmt::format("{}/{}/{}", call.Edition(), KeyOf(*day.Of, call), TimeText(day.At.Date()));
    CarryOut(call, what, [&] { day.Of->Bring(then, Chance(what)); });
  }
  CarryOutMoments(call, call.Now());
}

}  // namespace Sandbox
