// FreeRewards: a mystery box, claimables of all periods and caps, and the bonus for signing up.
#include "sandbox/world/FreeRewards.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

struct ClaimableEntry {
  const char *Name, *Description;
  const char *Period, *CapPeriod;
  // In the list below, 0 goes with the cap period "none", where there is no limit to count
  // against.
  int CapCount;
  json::object Gives;
  // Entries that leave this out get true; those that can return several times a day set it to
  // false.
  bool IsShownWhileClaimed = true;
};

// Claimables have the ids "claimable-1", "claimable-2"…, which the ledger keeps: only ever add to the end.
std::vector<ClaimableEntry> Claimables(const Edition& edition) {
  const json::object pack = {{"packs", {{edition.Prefix + "pack-6", 1}}}},
                     avatars = {
                         {"customization_unlocks", {{"avatar", json::array{AvatarId(12), AvatarId(13)}}}}};
  // This is a copy, so pack itself stays as it is. The monthly chest gives the pack, 1000 coins
  // and 10 gems together.
  json::object mixed = pack;
  mixed["coins"] = 1000;
  mixed["gems"] = 10;
  // The period says how often an entry returns, the cap how often it can be claimed within the cap
  // period. Coffee break returns each hour, but five claims of 20 coins are the most for a day, so
  // it gives up to 100.
  return {{"Daily coins", "Something for every day", "day", "none", 0, {{"coins", 250}}},
          {"Coffee break", "Five times a day", "hour", "day", 5, {{"coins", 20}}, false},
          {"Morning and evening", "Twice a day", "2xday", "week", 10, {{"coins", 60}}, false},
          {"Every watch", "Three times a day", "3xday", "month", 60, {{"coins", 40}}, false},
          {"Every quarter", "Four times a day", "4xday", "year", 1000, {{"coins", 30}}, false},
          {"Six bells", "Six times a day", "6xday", "day", 4, {{"coins", 20}}, false},
          {"Eight bells", "Eight times a day", "8xday", "none", 0, {{"coins", 15}}, false},
          {"Even hours", "Every other hour", "12xday", "none", 0, {{"coins", 10}}, false},
          {"Sunday gems", "Once a week", "week", "month", 3, {{"gems", 5}}},
          {"Monthly chest", "Once a month", "month", "none", 0, mixed},
          {"Anniversary", "Once a year", "year", "none", 0, avatars}};
}

// The box and the claimables are written anew on each run, while the bonus is only added if it
// isn't there.
void FillEditionsRewards(Documents& documents, const Edition& edition) {
  const auto id = [&](const char* kind, std::size_t number) {
    return fmt::format("{}{}-{}", edition.Prefix, kind, number);
  };
  json::array contents;
  for (const auto& [set, pack] : {std::pair{2, 4}, {3, 5}, {4, 7}})
    contents.push_back({{"set_id", id("set", set)}, {"pack_id", id("pack", pack)}});
  const json::object box = {
      {"id", id("box", 1)},
      {"container", "box"},
      {"hours", 8},
      {"description", "Three sets are in the draw. Which one it is, you see when the lid comes off."},
      {"contents", std::move(contents)}};
  documents.Replace(MYSTERY_BOXES, edition.Key, std::span(&box, 1));

  std::vector<json::object> claimables;
  // Ids and order come from the place in the list. size() is read before the entry is added, so
  // the first becomes "claimable-1" with the sort_order 0 and the eleventh "claimable-11" with 10.
  // An entry put in the middle would pass the ids after it on to other rewards.
  for (const ClaimableEntry& entry : Claimables(edition))
    claimables.push_back({{"id", id("claimable", claimables.size() + 1)},
                          {"app", edition.Key},
                          {"status", "active"},
                          {"name", entry.Name},
                          {"des", entry.Description},
                          {"period", entry.Period},
                          {"cap_period", entry.CapPeriod},
                          {"cap_count", entry.CapCount},
                          {"redeemable", entry.Gives},
                          {"show_next_claimable_time", entry.IsShownWhileClaimed},
                          {"sort_order", claimables.size()}});
  documents.Replace(TIMED_CLAIMABLES, edition.Key, claimables);

  // The bonus is for those who sign up from now on, and so keeps its date once it is there.
  const std::string bonus = id("bonus", 1);
  // Nothing is put over a stored bonus, so a change to its coins or pack here reaches only an
  // edition that doesn't have it yet.
  if (!documents.Get(BONUS_DEFINITIONS, edition.Key, bonus))
    documents.Put(BONUS_DEFINITIONS, edition.Key,
                  {{"id", bonus},
                   {"app", edition.Key},
                   {"type", "login"},
                   {"status", "active"},
                   {"redeemable", {{"coins", 500}, {"packs", {{id("pack", 1), 1}}}}},
                   {"created_at", TimeText(Engine::UtcNow())}});
}

void FillFreeRewards(Documents& documents) {
  for (const Edition& edition : Editions()) FillEditionsRewards(documents, edition);
}

}  // namespace

const Theme FREE_REWARDS{"free_rewards", 1, FillFreeRewards, nullptr};

}  // namespace Sandbox::World
