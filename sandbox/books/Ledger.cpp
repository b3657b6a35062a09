// Ledger: a line for each change in the books.
#include "sandbox/books/Ledger.h"

#include "engine/base/Crypto.h"
#include "sandbox/Times.h"

namespace Sandbox {

// Only lines with is_given true match, so what the profile paid under the same source is left out
// of both Count and Last.
Query Ledger::Given(std::string_view source) const {
  return {.Filter = {{"profile_id", call.Profile()}, {"source", json::string(source)}, {"is_given", true}}};
}

// What comes anew with time doesn't wait for what a clock noted that was days ahead.
json::object Ledger::Since(Engine::DateTime begin) const {
  // Lines dated up to one day ahead of the clock still count. At noon on 3 May, a line of 4 May
  // 11:00 is in and one of 6 May is out.
  const Engine::DateTime end = call.Now() + Engine::TimeSpan::FromDays(1);
  return {{"ge", std::int64_t(begin.UnixSeconds())}, {"le", std::int64_t(end.UnixSeconds())}};
}

int Ledger::Count(std::string_view source, Engine::DateTime since) const {
  Query query = Given(source);
  // Without a since there is no time filter at all, so the upper end that Since sets doesn't apply
  // either.
  if (since != Engine::DateTime()) query.Filter["at"] = Since(since);
  return call.Count(LEDGER, query);
}

std::optional<Engine::DateTime> Ledger::Last(std::string_view source) const {
  Query query = Given(source);
  // The begin is left at its default; Since is used here for its upper end. Without it, a line
  // dated days ahead would sort first and be answered as the last.
  query.Filter["at"] = Since({});
  query.Sorts.push_back(json::object{{"at", false}});
  const std::optional<json::object> line = call.First(LEDGER, query);
  return line ? std::optional(TimeOf(line->at("at"))) : std::nullopt;
}

void Ledger::Write(std::string_view source, Direction direction, const json::object& change) {
  call.Put(LEDGER, {{"id", Engine::NewGuid()},
                    {"profile_id", call.Profile()},
                    {"at", TimeText(call.Now())},
                    {"source", json::string(source)},
                    {"is_given", direction == Direction::In},
                    {"change", change}});
}

}  // namespace Sandbox
