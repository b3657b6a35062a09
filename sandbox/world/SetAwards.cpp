// SetAwards: one for each variant of the latest sets, in each state that the screens know, those that
// Marlow's first cards have earned him, and one that newcomers begin with.
#include "sandbox/books/SetAwards.h"

#include "engine/base/Time.h"
#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Parallels.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Counted by place in edition.Sets: places 0 to 11 have awards whether or not anybody has earned
// them.
constexpr int SETS_WITH_AWARDS = 12;

// Times are in days from when the sample data is made, 0 for never. An award without a time to be given out
// is given at once.
struct Terms {
  double GivenOut = 0, Expires = 0;
  // Sets the status by itself. An award whose Expires lies in the past still reads "available"
  // unless this is true, as with set 1, parallel 1.
  bool HasEnded = false;
};
// Set is a place in edition.Sets, not an id, so the terms pass to another set when the order
// changes. Negative days lie in the past.
constexpr struct {
  int Set, Parallel;
  Terms Are;
} SPECIAL_TERMS[] = {{0, 1, {.Expires = 300}},
                     {0, 2, {.GivenOut = 20, .Expires = 300}},
                     {0, 3, {.GivenOut = 6}},
                     {0, 4, {.GivenOut = -2}},
                     {0, 5, {.Expires = -10, .HasEnded = true}},
                     {1, 1, {.Expires = -1}},
                     {1, 2, {.GivenOut = -20, .HasEnded = true}}};

// Variants without special terms get the defaults: given at once, without an end, and available.
Terms TermsOf(int set, int parallel) {
  for (const auto& special : SPECIAL_TERMS)
    if (special.Set == set && special.Parallel == parallel) return special.Are;
  return {};
}

// The rarer the cards of a variant, the better its reward.
json::object RewardFor(const Edition& edition, int parallel) {
  // The ids are put together as PackId does it, from the prefix and the place in PACK_KINDS plus
  // one. Reordering that table would change what these rewards hold.
  const auto packs = [&](const char* kind, int count) {
    json::object reward;
    reward["packs"].emplace_object()[edition.Prefix + kind] = count;
    return reward;
  };
  switch (parallel) {
    case 0:
      return {{"coins", 1500}};
    case 1:
      return packs("pack-1", 2);
    case 2:
      return {{"gems", 40}, {"coins", 2500}};
    case 3:
      return packs("pack-2", 1);
    case 4:
      return {{"customization_unlocks", {{"avatar", json::array{AvatarId(FREE_AVATARS)}}}}, {"gems", 60}};
    case 5:
      return packs("pack-3", 1);
    // Takes every parallel from 6 up, so a new one at the end gets the best reward until it has a
    // case of its own.
    default: {
      json::object reward = packs("pack-2", 3);
      reward["gems"] = 120;
      reward["trophies"] = json::array{edition.Prefix + "trophy-13"};
      return reward;
    }
  }
}

// An award that is there already keeps the time at which it is given out.
json::object Award(Documents& documents, const Edition& edition, int setPlace, const Variant& variant,
                   Engine::DateTime now) {
  const Set& set = edition.Sets[setPlace];
  const Terms terms = TermsOf(setPlace, variant.Parallel);
  // The award shares the id of its variant, so there is one for each variant and TermsOf needs
  // only set and parallel to find its terms.
  json::object award{{"id", variant.Id},
                     {"title", fmt::format("{} {}", set.Name, PARALLELS[variant.Parallel].Name)},
                     {"is_immediate", terms.GivenOut == 0},
                     {"definition_status", terms.HasEnded ? "expired" : "available"},
                     {"redeemable_definition", RewardFor(edition, variant.Parallel)},
                     {"set_id", set.Id},
                     {"variant",
                      {{"id", variant.Id},
                       {"wave_id", set.Waves[variant.Wave].Id},
                       {"max_card_count", variant.Cards.size()}}}};
  // The end is counted from now, so it moves on each time the awards are filled, unlike the time
  // of giving out below.
  if (terms.Expires != 0)
    award["expiration_date"] = TimeText(now + Engine::TimeSpan::FromDays(terms.Expires));
  if (terms.GivenOut != 0) {
    // This reads the stored definition, so it has to come before FillSetAwards replaces them.
    // Otherwise an award due in 20 days would be put off by another 20 at each filling.
    const auto known = documents.Get(SET_AWARD_DEFINITIONS, edition.Key, variant.Id);
    award["timed_giveout_time"] =
        known && known->contains("timed_giveout_time")
            ? known->at("timed_giveout_time")
            : json::value(TimeText(now + Engine::TimeSpan::FromDays(terms.GivenOut)));
  }
  return award;
}

// This award belongs to no variant, so it has no "variant" entry. It goes by the id that
// GreetWithAward writes into "variant_id".
json::object FirstAward(const Edition& edition) {
  return {{"id", FirstAwardId(edition.Key)},
          {"title", "First steps"},
          {"detailed_text", "For joining us. The next ones are for the cards that you collect."},
          {"is_immediate", true},
          {"definition_status", "available"},
          {"redeemable_definition", {{"coins", 200}}},
          {"set_id", edition.Sets.front().Id}};
}

// Marlow has claimed one award, and traded some of its cards away since.
void AddClaimedAward(Documents& documents, const Edition& edition, Engine::DateTime now) {
  // Relies on a second set that has at least one variant.
  const Variant& variant = edition.Sets[1].Variants.front();
  json::object claimed = NewSetAward(documents, edition.Key, MarlowsProfile(edition), variant.Id,
                                     now - Engine::TimeSpan::FromDays(20));
  // An award that he has already is left as it is, so filling again doesn't overwrite its state. A
  // new one was earned 20 days ago and claimed two days later.
  if (documents.Get(SET_AWARD_INSTANCES, edition.Key, claimed.at("id").as_string())) return;
  claimed["instance_status"] = "claimed";
  claimed["claimed_at"] = TimeText(now - Engine::TimeSpan::FromDays(18));
  documents.Put(SET_AWARD_INSTANCES, edition.Key, claimed);
}

void FillSetAwards(Documents& documents) {
  const Engine::DateTime now = Engine::UtcNow();
  for (const Edition& edition : Editions()) {
    std::vector<json::object> awards{FirstAward(edition)};
    std::set<std::string> variants;
    for (int set = 0; set < int(edition.Sets.size()); ++set)
      for (const Variant& variant : edition.Sets[set].Variants) {
        // A variant without cards has nothing to collect, and its "max_card_count" would be 0.
        if (variant.Cards.empty()) continue;
        // Awards of older sets stay where somebody has earned them.
        if (set >= SETS_WITH_AWARDS &&
            documents.Count(SET_AWARD_INSTANCES, edition.Key, {.Filter = {{"variant_id", variant.Id}}}) == 0)
          continue;
        awards.push_back(Award(documents, edition, set, variant, now));
        // Holds the variants whose awards are defined in this round, and so limits what
        // EarnSetAwards is asked to look at for Marlow. The first award isn't among them.
        variants.insert(variant.Id);
      }
    // Comes after the loop, because Award still reads the old definitions and the count above
    // decides which old sets stay.
    documents.Replace(SET_AWARD_DEFINITIONS, edition.Key, awards);
    AddClaimedAward(documents, edition, now);
    EarnSetAwards(documents, edition.Key, MarlowsProfile(edition), variants, now);
  }
}

}  // namespace

// Any award that the profile has, claimed or not, rules out the greeting. Since a claimed award
// stays as a document with another status, claiming the first one doesn't bring a second.
void GreetWithAward(Call& call, const Chance&) {
  if (call.All().Count(SET_AWARD_INSTANCES, call.Edition(), {.Filter = {{"profile_id", call.Profile()}}}) > 0)
    return;
  const std::string award = FirstAwardId(call.Edition());
  // The id joins profile and award, so each profile has just one place for this award.
  // "variant_id" holds the award's own id, as there is no variant behind it.
  call.Put(SET_AWARD_INSTANCES, {{"id", call.Profile() + "/" + award},
                                 {"profile_id", call.Profile()},
                                 {"instance_status", "granted"},
                                 {"earned_at", TimeText(call.Now())},
                                 {"set_id", EditionOf(call.Edition()).Sets.front().Id},
                                 {"variant_id", award}});
}

// A newcomer finds an award to claim.
const Daily FIRST_AWARD{"first_award", Daily::ForProfile, GreetWithAward};

// The null stands where other themes pass a function that adds pictures; this one has none to add.
const Theme SET_AWARDS{"set_awards", 4, FillSetAwards, nullptr};

}  // namespace Sandbox::World

// Both the definition and the greeting take the id from here, which keeps the granted award tied
// to its definition.
std::string Sandbox::FirstAwardId(std::string_view edition) {
  return World::EditionOf(edition).Prefix + "award-first";
}
