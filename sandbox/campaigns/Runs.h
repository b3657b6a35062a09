// Runs: when a campaign is held, by the clock alone.
#pragma once
#include <boost/json.hpp>

#include "engine/base/text/DateTime.h"

namespace Sandbox {
namespace json = boost::json;

struct Run {
  Engine::DateTime Starts, Ends;
};

// The run that goes on now. Otherwise the last one, until the next is announced.
Run PresentRun(const json::object& campaign, Engine::DateTime now);
Run RunFrom(const json::object& campaign, Engine::DateTime start);
// Answers "coming_soon", "live" or "expired".
std::string_view StatusOf(const Run& run, Engine::DateTime now);
// Some campaigns can't be joined yet in the first days of a run.
bool IsInPreview(const json::object& campaign, const Run& run, Engine::DateTime now);

// What the app is told of a campaign.
json::object Describe(const json::object& campaign, const Run& run, Engine::DateTime now);

}  // namespace Sandbox
