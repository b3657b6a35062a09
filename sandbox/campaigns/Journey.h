// Journey: how far a collector has come in a campaign. A tier has objectives, any one of which finishes it;
// once its reward is claimed the next tier begins. What must be done by a certain time counts only until
// then.
#pragma once
#include "sandbox/Call.h"
#include "sandbox/campaigns/Runs.h"

namespace Sandbox {

class Journey {
 public:
  // The acting profile's journey in the campaign's present run, if it has joined, or in an earlier one that
  // still has a reward to claim.
  static std::optional<Journey> In(Call& call, const json::object& campaign);
  // The acting profile's journey, by its own id or by the "journey_id" of its campaign.
  static Journey Asked(Call& call, const std::string& id);
  // A collector who has left and joins again goes on where they were.
  static Journey Join(Call& call, const json::object& campaign);

  Journey(Call& call, json::object document);

  // What the app is told of the journey: a short form, and one with all tiers.
  json::object Summary() const;
  json::object Overview() const;
  json::object CurrentTier() const { return Tier(Reached()); }
  bool IsClaimable() const { return IsClaimable(Reached()); }
  const Run& GetRun() const { return run; }

  void Count(std::string_view deed, const std::vector<std::string>& ids);
  // Marks the tier as claimed, begins the next one, and answers the reward.
  json::object Claim(std::string_view tierInstance, std::string_view objectiveInstance);
  // Whether the objective's store sells this product, and the tier still counts.
  bool Sells(std::string_view tierInstance, std::string_view objective, const std::string& product) const;
  void Restart();
  void Leave();

 private:
  const json::array& Tiers() const { return campaign.at("journey").at("tiers").as_array(); }
  const json::array& Steps() const { return document.at("tiers").as_array(); }
  int Reached() const { return int(Steps().size()) - 1; }

  bool IsClaimed(int tier) const;
  bool IsOver(int tier) const;
  std::optional<Engine::DateTime> ExpiryOf(int tier) const;
  int CountOf(int tier, const json::value& requirement) const;
  bool IsReached(int tier, const json::value& requirement) const;
  bool IsDone(int tier, const json::value& objective) const;
  bool IsClaimable(int tier, const json::value& objective) const;
  bool IsClaimable(int tier) const;
  int Completed() const;
  std::string_view Status(int tier) const;

  static std::optional<Journey> Find(Call& call, const json::object& campaign);
  bool IsLeft() const { return document.contains("left_at"); }

  std::string InstanceId(int tier) const;
  json::object Tier(int tier) const;
  json::object Instance(int tier) const;
  void BeginTier();
  void Store();

  Call& call;
  json::object document, campaign;
  Run run;
};

// Adds what one reward holds to another.
void AddReward(json::object& sum, const json::object& reward);

}  // namespace Sandbox
