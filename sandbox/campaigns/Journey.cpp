// Journey: how far a collector has come in a campaign.
#include "sandbox/campaigns/Journey.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Times.h"
#include "sandbox/books/Books.h"
#include "sandbox/world/Campaigns.h"

namespace Sandbox {

// Merges key by key: objects recursively, lists by appending, and the rest as whole numbers.
// {"coins": 100, "packs": [a]} and {"coins": 50, "packs": [b]} make {"coins": 150, "packs": [a,
// b]}. A key held by both must have the same kind of value in both; AmountOf refuses what isn't a
// whole number.
void AddReward(json::object& sum, const json::object& reward) {
  for (const auto& [key, value] : reward) {
    // The index creates a missing key as null, which is how a key that is new to the sum is told
    // from one to add to.
    json::value& present = sum[key];
    if (present.is_null())
      present = value;
    else if (value.is_object())
      AddReward(present.as_object(), value.as_object());
    else if (value.is_array())
      present.as_array().insert(present.as_array().end(), value.as_array().begin(), value.as_array().end());
    else
      present = AmountOf(present) + AmountOf(value);
  }
}

static void AddRewardOf(json::object& sum, const json::value& giver, std::string_view key) {
  if (const json::value* reward = giver.as_object().if_contains(key)) AddReward(sum, reward->as_object());
}

// A missing key counts as false, and so does any value but a JSON true.
static bool IsTrue(const json::value& of, std::string_view key) {
  const json::value* flag = of.as_object().if_contains(key);
  return flag && *flag == true;
}

// ---- Finding

// What was earned in an earlier run comes first, until it is claimed.
std::optional<Journey> Journey::Find(Call& call, const json::object& campaign) {
  // PresentRun already answers the next run a week before it starts. From then on the journey of
  // the run before is an earlier one, and is found only while it has a reward to claim.
  const std::string present = TimeText(PresentRun(campaign, call.Now()).Starts);
  const Query joined{.Filter = {{"profile_id", call.Profile()},
                                {"campaign_id", campaign.at("id")},
                                {"run", {{"le", present}}}},
                     .Sorts = json::array{json::object{{"run", true}}}};
  for (const std::string& id : call.All().Find(JOURNEYS, call.Edition(), joined).Ids) {
    const Journey journey(call, call.Get(JOURNEYS, id));
    const bool hasReward = journey.IsClaimable() && !journey.IsLeft();
    // The present run's journey is answered even if the collector has left it, because Join needs
    // it to go on from. In filters those out.
    if (hasReward || journey.document.at("run").as_string() == present) return journey;
  }
  return std::nullopt;
}

std::optional<Journey> Journey::In(Call& call, const json::object& campaign) {
  const auto journey = Find(call, campaign);
  return journey && !journey->IsLeft() ? journey : std::nullopt;
}

// The id of a campaign is tried first. If none has it, the id must be that of a journey, and
// GetOwn looks it up for the acting profile. This second way also reaches a journey of a past run,
// which Summary names by its own id.
Journey Journey::Asked(Call& call, const std::string& id) {
  if (const auto campaign = call.First(CAMPAIGNS, {.Filter = {{"journey_id", id}}})) {
    if (const auto joined = In(call, *campaign)) return *joined;
    throw Refusal(NOT_FOUND, "You haven't joined this campaign.");
  }
  return Journey(call, call.GetOwn(JOURNEYS, id));
}

// Uses Find and not In, so that a journey that was left is taken up again with its tiers and
// counts instead of a second one being made for the run. An earlier run's journey with a reward to
// claim is answered here too, before a new one begins.
Journey Journey::Join(Call& call, const json::object& campaign) {
  if (auto journey = Find(call, campaign)) {
    journey->document.erase("left_at");
    journey->Store();
    return *journey;
  }
  Journey journey(call, {{"id", Engine::NewGuid()},
                         {"profile_id", call.Profile()},
                         {"campaign_id", campaign.at("id")},
                         {"journey_id", campaign.at("journey_id")},
                         {"run", TimeText(PresentRun(campaign, call.Now()).Starts)},
                         {"round", 1},
                         {"tiers", json::array()}});
  // The document starts with an empty tier list, while Reached and what builds on it need at least
  // one entry, so the first tier must begin before the journey is stored or used.
  journey.BeginTier();
  journey.Store();
  return journey;
}

// The order of the members in the class matters: campaign is looked up from document, and run is
// reckoned from both, so document has to be declared first and run last. The run is the one the
// journey was joined in, not the present one.
Journey::Journey(Call& call, json::object its)
    : call(call),
      document(std::move(its)),
      campaign(call.Get(CAMPAIGNS, document.at("campaign_id").as_string())),
      run(RunFrom(campaign, TimeOf(document.at("run")))) {}

void Journey::Store() {
  call.Put(JOURNEYS, document);
}

// Tiers and counts stay in the document. The mark alone stops Count and hides the journey from In,
// and Join erases it.
void Journey::Leave() {
  document["left_at"] = TimeText(call.Now());
  Store();
}

// The list in the document has one entry for each tier begun, and the last entry is the current
// tier. After the campaign's last tier nothing is added, so Reached stays on that tier and
// IsClaimed holds for it. The caller has to store.
void Journey::BeginTier() {
  if (Steps().size() == Tiers().size()) return;
  document["tiers"].as_array().push_back({{"began_at", TimeText(call.Now())}, {"counts", json::object()}});
}

// The round is part of InstanceId, so raising it makes the ids of the earlier round's tiers and
// objectives fail in Claim and Sells.
void Journey::Restart() {
  document["round"] = document.at("round").as_int64() + 1;
  document["tiers"].as_array().clear();
  BeginTier();
  Store();
}

// ---- How far

bool Journey::IsClaimed(int tier) const {
  // The comparison must come first, since a tier that isn't reached has no entry in Steps to look
  // into.
  return tier <= Reached() && Steps()[tier].as_object().contains("claimed_at");
}

// A tier's hours run from when it began for this collector, not from the start of the run: begun
// at 10:00 with 1.5 hours, it expires at 11:30. There is no expiry without hours or before the
// tier is reached. The end of the run isn't considered here; IsOver and Instance take the earlier
// of the two.
std::optional<Engine::DateTime> Journey::ExpiryOf(int tier) const {
  const json::value* hours = Tiers()[tier].as_object().if_contains("hours");
  if (!hours || tier > Reached()) return std::nullopt;
  return TimeOf(Steps()[tier].at("began_at")) + Engine::TimeSpan::FromHours(hours->to_number<double>());
}

bool Journey::IsOver(int tier) const {
  // A tier without an expiry falls back to the end of the run. The very instant of the end already
  // counts as over.
  return call.Now() >= std::min(run.Ends, ExpiryOf(tier).value_or(run.Ends));
}

// A requirement gets its entry with the first deed that counts, so a missing one means 0.
int Journey::CountOf(int tier, const json::value& requirement) const {
  if (tier > Reached()) return 0;
  const json::value* count =
      Steps()[tier].at("counts").as_object().if_contains(requirement.at("id").as_string());
  return count ? AmountOf(*count) : 0;
}

bool Journey::IsReached(int tier, const json::value& requirement) const {
  return CountOf(tier, requirement) >= AmountOf(requirement.at("required_count"));
}

// All requirements have to be reached. An objective with an empty list of them is done at once.
bool Journey::IsDone(int tier, const json::value& objective) const {
  return std::ranges::all_of(objective.at("requirements").as_array(),
                             [&](const json::value& requirement) { return IsReached(tier, requirement); });
}

// A tier with thresholds that has run out still pays for those that were reached in time.
bool Journey::IsClaimable(int tier, const json::value& objective) const {
  // What is done stays claimable after the tier is over, for Count adds nothing from then on. With
  // thresholds of 5, 10 and 20 and a count of 12, nothing can be claimed while the tier lasts;
  // once it is over, the two that were reached can.
  if (tier > Reached() || IsClaimed(tier)) return false;
  return IsDone(tier, objective) ||
         (IsTrue(Tiers()[tier], "is_threshold") && IsOver(tier) &&
          std::ranges::any_of(objective.at("requirements").as_array(),
                              [&](const json::value& requirement) { return IsReached(tier, requirement); }));
}

bool Journey::IsClaimable(int tier) const {
  return std::ranges::any_of(Tiers()[tier].at("objectives").as_array(),
                             [&](const json::value& objective) { return IsClaimable(tier, objective); });
}

// The last entry in Steps is complete only when claimed. With the third tier begun, that is 3 - 1
// = 2; when the third is the last and is claimed, no entry follows and the answer is 3.
int Journey::Completed() const {
  return int(Steps().size()) - (IsClaimed(Reached()) ? 0 : 1);
}

// The order of the checks decides. A done objective keeps the tier "in_progress" even after its
// time, until it is claimed. Only then does time matter: a tier that has run out is "incomplete"
// if some thresholds still pay, and "failed" if nothing does.
std::string_view Journey::Status(int tier) const {
  if (tier > Reached()) return "locked";
  if (IsClaimed(tier)) return "claimed";
  const json::array& objectives = Tiers()[tier].at("objectives").as_array();
  if (std::ranges::any_of(objectives, [&](const json::value& objective) { return IsDone(tier, objective); }))
    return "in_progress";
  if (!IsOver(tier)) return "in_progress";
  return IsClaimable(tier) ? "incomplete" : "failed";
}

// Counts a deed for the current tier, in each requirement of any objective that tracks it, so one
// deed can advance several. Nothing is noted for a journey that was left, or a tier that is
// claimed or over.
void Journey::Count(std::string_view deed, const std::vector<std::string>& ids) {
  const int tier = Reached();
  if (IsLeft() || IsClaimed(tier) || IsOver(tier)) return;
  bool hasCounted = false;
  for (const json::value& objective : Tiers()[tier].at("objectives").as_array())
    for (const json::value& requirement : objective.at("requirements").as_array()) {
      if (requirement.at("tracked_type").as_string() != deed) continue;
      const json::value* tracked = requirement.as_object().if_contains("tracked_ids");
      // Each id counts by itself, duplicates too; a requirement without tracked_ids takes them
      // all. For tracked ids [a, b], the ids a, a, c add 2. The count may go beyond what is
      // required.
      const auto done = std::ranges::count_if(ids, [&](const std::string& id) {
        return !tracked || std::ranges::count(tracked->as_array(), json::value(id)) > 0;
      });
      if (done == 0) continue;
      document["tiers"].as_array()[tier].at("counts").as_object()[requirement.at("id").as_string()] =
          CountOf(tier, requirement) + done;
      hasCounted = true;
    }
  if (hasCounted) Store();
}

// ---- Rewards

json::object Journey::Claim(std::string_view tierInstance, std::string_view objectiveInstance) {
  // The id has to be that of the current tier in the current round. A repeated claim is therefore
  // refused: the next tier has another id, and after the last tier IsClaimed holds.
  const int tier = Reached();
  if (IsClaimed(tier) || tierInstance != InstanceId(tier))
    throw Refusal(MODEL_VALIDATION, "This tier's reward can't be claimed any more.");
  for (const json::value& objective : Tiers()[tier].at("objectives").as_array()) {
    if (objectiveInstance != fmt::format("{}/{}", InstanceId(tier), objective.at("id").as_string().c_str()))
      continue;
    if (!IsClaimable(tier, objective)) break;

    // A done objective pays its own reward, the tier's overall_reward and the reward of each
    // requirement. One that only reached some thresholds pays just for those: with a count of 12
    // against 5, 10 and 20, the rewards for 5 and 10. The tier's other objectives pay nothing
    // more, as the tier is claimed as a whole.
    json::object reward;
    if (IsDone(tier, objective)) {
      AddRewardOf(reward, objective, "reward");
      AddRewardOf(reward, Tiers()[tier], "overall_reward");
    }
    for (const json::value& requirement : objective.at("requirements").as_array())
      if (IsReached(tier, requirement)) AddRewardOf(reward, requirement, "reward");
    // The mark goes on the current tier before BeginTier appends the next, and one Store saves
    // both. The reward is merely answered, so giving it is up to the caller.
    document["tiers"].as_array()[tier].as_object()["claimed_at"] = TimeText(call.Now());
    BeginTier();
    Store();
    return reward;
  }
  throw Refusal(MODEL_VALIDATION, "This objective isn't reached yet.");
}

// Takes the objective's plain id, unlike Claim, which wants the objective's instance id. An
// objective without a list of products sells nothing.
bool Journey::Sells(std::string_view tierInstance, std::string_view objective,
                    const std::string& product) const {
  const int tier = Reached();
  if (tierInstance != InstanceId(tier) || IsClaimed(tier) || IsOver(tier)) return false;
  return std::ranges::any_of(Tiers()[tier].at("objectives").as_array(), [&](const json::value& its) {
    const json::value* products = its.at("links").as_object().if_contains("products");
    return its.at("id").as_string() == objective && products &&
           std::ranges::count(products->as_array(), json::value(product)) > 0;
  });
}

// ---- Telling

std::string Journey::InstanceId(int tier) const {
  // Journey, tier and round, as in "j1/t2/1". Instance and Claim both append the objective's id to
  // it, so a change of the form has to be made in both.
  return fmt::format("{}/{}/{}", document.at("id").as_string().c_str(),
                     Tiers()[tier].at("id").as_string().c_str(), document.at("round").as_int64());
}

json::object Journey::Instance(int tier) const {
  json::array objectives;
  for (const json::value& objective : Tiers()[tier].at("objectives").as_array()) {
    json::array requirements;
    // A requirement's "claimable" tells only that its count is reached in an unclaimed tier.
    // Whether Claim accepts the objective is told by the objective's own flag.
    for (const json::value& requirement : objective.at("requirements").as_array())
      requirements.push_back({{"requirement_id", requirement.at("id")},
                              {"completed_count", CountOf(tier, requirement)},
                              {"claimable", !IsClaimed(tier) && IsReached(tier, requirement)}});
    objectives.push_back(
        {{"id", fmt::format("{}/{}", InstanceId(tier), objective.at("id").as_string().c_str())},
         {"objective_id", objective.at("id")},
         {"claimable", IsClaimable(tier, objective)},
         {"requirement_instances", std::move(requirements)}});
  }
  json::object instance = {{"id", InstanceId(tier)},
                           {"journey_instance_id", document.at("id")},
                           {"status", json::string(Status(tier))},
                           {"objective_instances", std::move(objectives)}};
  if (IsClaimed(tier)) instance["claimed_at"] = Steps()[tier].at("claimed_at");
  // Shown only for tiers with hours, and never later than the end of the run, in keeping with
  // IsOver.
  if (const auto expiry = ExpiryOf(tier)) instance["expire_at"] = TimeText(std::min(*expiry, run.Ends));
  return instance;
}

// Tiers that the collector hasn't reached yet have no instance.
json::object Journey::Tier(int tier) const {
  json::object seen = Tiers()[tier].as_object();
  seen["journey_id"] = campaign.at("journey_id");
  // Has to be read before the hours are erased. The app gets the kind of completion, and the time
  // itself as expire_at in the instance.
  seen["completion_type"] = seen.contains("hours") ? "expiration" : "general_criteria";
  seen.erase("hours");
  if (tier <= Reached()) seen["tier_instance"] = Instance(tier);
  return seen;
}

json::object Journey::Summary() const {
  // Completed counts claimed tiers, so a journey whose last tier is done but unclaimed isn't
  // "completed" yet and shows the status of its run. Once all are claimed, the run's status no
  // longer shows.
  const bool isComplete = Completed() == int(Tiers().size()),
             isPresent = run.Starts == PresentRun(campaign, call.Now()).Starts;
  return {{"id", document.at("id")},
          // An open page asks for its journey by this, and the campaign's own leads to the present run.
          {"journey_id", isPresent ? campaign.at("journey_id") : document.at("id")},
          {"status", isComplete ? json::string("completed") : json::string(StatusOf(run, call.Now()))},
          {"total_tier_count", Tiers().size()},
          {"completed_tier_count", Completed()},
          {"allow_repeat", IsTrue(campaign, "allow_repeat") && call.Now() < run.Ends},
          {"has_feed", IsTrue(campaign, "has_feed")},
          {"is_claimable", IsClaimable()}};
}

json::object Journey::Overview() const {
  json::array tiers;
  for (int tier = 0; tier < int(Tiers().size()); ++tier) tiers.push_back(Tier(tier));
  json::object overview = Summary();
  overview["journey"] = {{"title", campaign.at("title")},
                         {"description", campaign.at("description")},
                         {"image", campaign.at("image")},
                         {"has_feed", IsTrue(campaign, "has_feed")},
                         {"campaign", Describe(campaign, run, call.Now())},
                         {"tiers", std::move(tiers)}};
  return overview;
}

}  // namespace Sandbox
