// Guides: the tutorials that a collector has neither finished nor skipped.
#include "sandbox/world/Guides.h"

#include "sandbox/Service.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/books/SetAwards.h"

namespace Sandbox {
namespace {

// Works out which guides a collector can still take and stores how far they got with each. A run
// is one row for each profile and guide, and starting, completing a step and skipping all write
// that row whole through PutRun. Listing and starting both go through OpenGuides, so a guide that
// is over can't be started again. Completing a step and skipping look the guide up directly, so
// they also work on one that is over.
std::string RunId(const Call& call, std::string_view guide) {
  return call.Profile() + "/" + std::string(guide);
}

// The first tutorial needs the newcomer's award, and the app begins it anew at each start: once the award was
// claimed, the tutorial would lead nowhere.
bool HasLostItsAim(Call& call, const json::object& guide) {
  if (guide.at("guide_type") != "FTUE") return false;
  const std::string id = call.Profile() + "/" + FirstAwardId(call.Edition());
  const auto award = call.All().Get(SET_AWARD_INSTANCES, call.Edition(), id);
  return award && award->at("instance_status") == "claimed";
}

bool IsOver(Call& call, const json::object& guide) {
  const auto run = call.All().Get(GUIDE_RUNS, call.Edition(), RunId(call, guide.at("id").as_string()));
  // Without a stored run the guide isn't over, unless its award was already claimed.
  return (run && run->at("over").as_bool()) || HasLostItsAim(call, guide);
}

json::array OpenGuides(Call& call) {
  // Only guides that were there when the profile was created are offered, so a guide added later
  // doesn't reach older collectors.
  const json::value since = SeenProfile(call, call.Profile()).at("created_at");
  const Query offered{.Filter = {{"created_at", {{"le", since}}}}};
  json::array open;
  for (json::value& guide : call.ById(GUIDES, call.All().Find(GUIDES, call.Edition(), offered).Ids))
    if (!IsOver(call, guide.as_object())) open.push_back(std::move(guide));
  return open;
}

// Every field is written anew, so the caller has to pass isOver as true for a guide that was over,
// or it would be offered again.
void PutRun(Call& call, std::string_view guide, int steps, bool isOver) {
  call.Put(GUIDE_RUNS, {{"id", RunId(call, guide)},
                        {"profile_id", call.Profile()},
                        {"last_step_completed", steps},
                        {"over", isOver}});
}

json::value ListGuides(Call& call) {
  return {{"guide_definitions", OpenGuides(call)}};
}

json::value StartGuide(Call& call) {
  const json::value type(call.Text("title"));
  json::array started;
  for (json::value& guide : OpenGuides(call))
    if (guide.at("guide_type") == type) started.push_back(std::move(guide));
  // This also keeps front() below from being called on an empty list.
  if (started.empty()) throw Refusal(NOT_FOUND, "There is no such guide for you.");
  // All open guides of the type are returned, but only the first gets a run.
  PutRun(call, started.front().at("id").as_string(), 0, false);
  return {{"guide_definitions", std::move(started)}};
}

json::value CompleteStep(Call& call) {
  const json::object guide = call.Get(GUIDES, call.Text("guide_definition_id"));
  const int steps = call.Number("step_completed");
  // A late step must not reopen a finished guide: with a run that is over, step 2 with "completed"
  // false stores 2 and stays over.
  PutRun(call, guide.at("id").as_string(), steps, call.Truth("completed") || IsOver(call, guide));
  return {{"last_step_completed", steps}};
}

// Skipping a guide once more changes nothing.
json::value SkipGuide(Call& call) {
  const std::string type = call.Text("guide_type");
  const auto guide = call.First(GUIDES, {.Filter = {{"guide_type", type}}});
  // Told in the body with its own status, not thrown as a refusal like in StartGuide.
  if (!guide) return {{"skipped", false}, {"error", "There is no guide of this kind."}, {"status", 404}};
  PutRun(call, guide->at("id").as_string(), 0, true);
  return {{"skipped", true}, {"status", 200}};
}

void Guides(Service& service) {
  service.Get("guide/get_available_definitions", ListGuides);
  service.Post("guide/start", StartGuide);
  service.Post("guide/step_completed", CompleteStep);
  service.Post("guide/skip", SkipGuide);
}

const ServiceFile GUIDES_FILE{"campaigns", Guides};

}  // namespace
}  // namespace Sandbox
