// Runs: when a campaign is held, by the clock alone.
#include "sandbox/campaigns/Runs.h"

#include "sandbox/Times.h"

namespace Sandbox {

// The number may have a fraction, so half a day is possible. The key must be there, or at()
// throws.
static Engine::TimeSpan Days(const json::object& campaign, std::string_view key) {
  return Engine::TimeSpan::FromDays(campaign.at(key).to_number<double>());
}

Run RunFrom(const json::object& campaign, Engine::DateTime start) {
  return {start, start + Days(campaign, "days")};
}

// With runs every 28 days, day 20 after the first start gives (20 + 7) / 28 = 0, still the first
// run, and day 21 gives 28 / 28 = 1, the second. A run stays present to its end only if its days
// are at most every_days less 7. Since every_days is the divisor, it can't be 0.
Run PresentRun(const json::object& campaign, Engine::DateTime now) {
  constexpr auto ANNOUNCED_BEFORE = Engine::TimeSpan::FromDays(7);
  const Engine::DateTime first = TimeOf(campaign.at("first_start_at"));
  const Engine::TimeSpan every = Days(campaign, "every_days");
  // Before the first start the difference may be negative; held at 0, it gives the first run,
  // however far ahead.
  const auto runsBefore = std::max<std::int64_t>((now + ANNOUNCED_BEFORE - first).Ticks(), 0) / every.Ticks();
  return RunFrom(campaign, first + Engine::TimeSpan(runsBefore * every.Ticks()));
}

// The start belongs to the run and the end doesn't.
std::string_view StatusOf(const Run& run, Engine::DateTime now) {
  return now < run.Starts ? "coming_soon" : now < run.Ends ? "live" : "expired";
}

bool IsInPreview(const json::object& campaign, const Run& run, Engine::DateTime now) {
  // This is also true before the run starts, if the campaign has preview_days.
  return campaign.contains("preview_days") && now < run.Starts + Days(campaign, "preview_days");
}

json::object Describe(const json::object& campaign, const Run& run, Engine::DateTime now) {
  json::object seen;
  for (const char* key : {"id", "title", "description", "image"})
    if (const json::value* value = campaign.if_contains(key)) seen[key] = *value;
  if (IsInPreview(campaign, run, now)) seen["preview"] = true;
  seen["status"] = json::string(StatusOf(run, now));
  seen["start_at"] = TimeText(run.Starts);
  seen["end_at"] = TimeText(run.Ends);
  return seen;
}

}  // namespace Sandbox
