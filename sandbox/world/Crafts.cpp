// Crafts: recipes of every kind, one that Marlow has running and one that waits for him.
#include "sandbox/world/Crafts.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

constexpr int A_MINUTE = 60, AN_HOUR = 60 * A_MINUTE;

// RecipeDocument lays Needs and More over default fields, so a row names just the fields that
// differ.
struct RecipeEntry {
  const char* Name;
  json::object Needs;  // as "requirements"
  json::object Gives;
  int Seconds;
  int SkipGems = 0;        // 0: it can't be skipped
  json::object More = {};  // further fields of its document
};

// Filling More has a second effect: FillCrafts then gives the set the order 0 instead of its own
// place.
struct CraftingSetEntry {
  const char* Title;
  std::vector<RecipeEntry> Recipes;
  json::object More = {};
};

// Recipes have the ids "craft-1", "craft-2"…, in this order. The ledger keeps them: a new recipe goes to the
// end.
class Workshop {
 public:
  // Keeps a reference, so the edition must outlive the workshop. Those from Editions() last as
  // long as the program.
  explicit Workshop(const Edition& edition) : edition(edition) {}

  // What the rows point to must exist in the edition: the latest set needs at least 66 cards for
  // "One Over" and four cards of parallel 1 for "Core to Copper". Recipe 6, the parent of "Copper
  // to Gold", is "Core to Copper", counted across the sets.
  std::vector<CraftingSetEntry> Sets() const {
    return {
        {"Workbench",
         {{"Five of a Kind", Exactly({{23, 5}}), Cards({{4, 0}}), 4 * AN_HOUR, 60},
          {"Opening Trio",
           Exactly({{23, 1}, {31, 1}, {1, 1}}),
           Packs(1),
           30 * A_MINUTE,
           15,
           {{"num_times_allowed", 3}}},
          {"Quick Press", Any(2, {{"parallels", Parallels({0})}}), {{"coins", 100}}, 1},
          {"Last Mould",
           Any(3, {{"parallels", Parallels({1})}}),
           Avatar(18),
           2 * AN_HOUR,
           40,
           {{"num_times_allowed", 1}}},
          {"Sealed Crate",
           Any(5, {{"parallels", Parallels({0, 1})}}),
           Cards({{5, 1}}),
           AN_HOUR,
           25,
           {{"show_reward", false}}}}},
        {"Trade-ups",
         {{"Core to Copper", Any(10, {{"parallels", Parallels({0})}}), Cards({{1, 2}, {1, 3}}), 2 * AN_HOUR,
           30},
          {"Captains' Table",
           Any(6, {{"tags", json::array{"captain", "veteran"}}}),
           {{"coins", 1500}, {"gems", 20}},
           8 * AN_HOUR,
           80},
          {"Old Paper", Any(8, {{"years", json::array{YearsOf(edition.Sets).back()}}}), Packs(4), 6 * AN_HOUR,
           50},
          {"Copper to Gold",
           Any(12, {{"parallels", Parallels({1})},
                    {"years", YearsOf(std::span(edition.Sets).first(edition.Sets.size() / 2))}}),
           Cards({{6, 0}}),
           12 * AN_HOUR,
           120,
           {{"parent_crafts", {{Id("craft", 6), 1}}}}},
          {"Golden Pair", Exactly({{10, 2}}), Cards({{7, 0}}), 24 * AN_HOUR, 200}}},
        {"Even Days", {{"Two by Two", Exactly({{31, 2}}), Cards({{2, 1}}), 10 * A_MINUTE, 5}}, Turns(0)},
        {"Odd Days", {{"One Over", Exactly({{66, 2}}), Packs(5), 10 * A_MINUTE, 5}}, Turns(1)},
    };
  }

  std::string Id(const char* kind, int number) const {
    return fmt::format("{}{}-{}", edition.Prefix, kind, number);
  }

 private:
  // Asks for cards by their numbers in the latest set, each with how many copies it takes.
  json::object Exactly(std::initializer_list<std::pair<int, int>> wanted) const {
    // The latest set is planned first and its cards are numbered from 1, so number 23 is
    // edition.Cards[22].
    json::array definitions;
    for (const auto& [number, count] : wanted)
      definitions.push_back(json::object{{edition.Cards[number - 1].Id, count}});
    return {{"definitions", std::move(definitions)}};
  }
  // Gives cards of the latest set, by their parallels and their places among those.
  json::object Cards(std::initializer_list<std::pair<int, int>> wanted) const {
    json::object counts;
    // A variant lists indexes into edition.Cards in the order of the card numbers, and variants
    // stand in the order of the parallels. {5, 1} is thus the second card of parallel 5. The count
    // is set, not added, so a card named twice is still given once.
    for (const auto& [parallel, place] : wanted)
      counts[edition.Cards[edition.Sets.front().Variants[parallel].Cards[place]].Id] = 1;
    return {{"collectibles", std::move(counts)}};
  }

  // Puts the number of cards beside the filters, where it replaces the 0 that RecipeDocument
  // starts from. Recipes made with Exactly keep that 0.
  static json::object Any(int count, json::object ofThese) {
    ofThese["num_required"] = count;
    return ofThese;
  }
  static json::array Parallels(std::initializer_list<int> ranks) {
    json::array ids;
    for (const int rank : ranks) ids.emplace_back(RARITIES[rank].Id);
    return ids;
  }
  // The latest year comes first.
  static json::array YearsOf(std::span<const Set> sets) {
    // Comparing with the last year is enough, because sets run from the latest back and equal
    // years stand together. Sets of 2025, 2025 and 2024 give "2025" and "2024", so back() is the
    // oldest year.
    json::array years;
    for (const Set& set : sets)
      if (const json::value year(std::to_string(set.Year)); years.empty() || years.back() != year)
        years.push_back(year);
    return years;
  }

  json::object Packs(int number) const { return {{"packs", {{Id("pack", number), 1}}}}; }
  // Counts from 0, as AvatarId does: 18 gives "avatar-19". Unlike packs, avatars have no edition
  // prefix.
  static json::object Avatar(int number) {
    return {{"customization_unlocks", {{"avatar", json::array{AvatarId(number)}}}}};
  }
  static json::object Turns(int day) { return {{"turns", {{"every", 2}, {"day", day}}}}; }

  const Edition& edition;
};

json::object RecipeDocument(const std::string& id, const RecipeEntry& entry) {
  // Starting from empty values gives a document all five fields, whichever of them the row asks
  // for.
  json::object requirements = {{"parallels", json::array()},
                               {"definitions", json::array()},
                               {"tags", json::array()},
                               {"years", json::array()},
                               {"num_required", 0}};
  for (const auto& [key, value] : entry.Needs) requirements[key] = value;
  json::object recipe = {
      {"id", id},
      {"name", entry.Name},
      {"recipe",
       {{"name", entry.Name}, {"redeemable", entry.Gives}, {"requirements", std::move(requirements)}}},
      {"can_pay_off", entry.SkipGems > 0},
      {"pay_off_cost", {{"gems", entry.SkipGems}}},
      {"pay_off_mapping", "constant"},
      {"parent_crafts", json::object()},
      {"show_reward", true},
      {"seconds", entry.Seconds}};
  // Comes last, so that a row can replace a default: "Sealed Crate" turns show_reward off and
  // "Copper to Gold" fills parent_crafts.
  for (const auto& [key, value] : entry.More) recipe[key] = value;
  return recipe;
}

void FillCrafts(Documents& documents) {
  for (const Edition& edition : Editions()) {
    const Workshop workshop(edition);
    std::vector<json::object> sets;
    // Runs on across the sets of an edition: the Workbench takes 1 to 5, Trade-ups 6 to 10, and
    // the two sets that take turns 11 and 12.
    int number = 0;
    for (const CraftingSetEntry& entry : workshop.Sets()) {
      json::array recipes;
      json::object order;
      for (const RecipeEntry& recipe : entry.Recipes) {
        const std::string id = workshop.Id("craft", ++number);
        // Read before the push, the size is the recipe's place within its own set, from 0: craft-6
        // opens the second set with 0.
        order[id] = recipes.size();
        recipes.push_back(RecipeDocument(id, recipe));
      }
      // Sets that are only open on some days stand first.
      sets.push_back({{"id", workshop.Id("crafting-set", int(sets.size()) + 1)},
                      {"title", entry.Title},
                      {"crafting_set_order", entry.More.empty() ? int(sets.size()) + 1 : 0},
                      {"crafts", std::move(recipes)},
                      {"definition_order", std::move(order)}});
      for (const auto& [key, value] : entry.More) sets.back()[key] = value;
    }
    documents.Replace(CRAFTING_SETS, edition.Key, sets);
  }
}

void StartMarlowsCrafts(Documents& documents) {
  // The numbers count through the whole catalogue: 2 is "Opening Trio", which ended ten minutes
  // ago, and 7 is "Captains' Table", with three of its eight hours left. Moving recipes would
  // change which ones these are.
  constexpr std::pair<int, int> STARTED[] = {{2, -10 * A_MINUTE}, {7, 3 * AN_HOUR}};  // and when they end
  for (const Edition& edition : Editions())
    for (const auto& [number, seconds] : STARTED) {
      const std::string owner = MarlowsProfile(edition), craft = Workshop(edition).Id("craft", number);
      // The id joins owner and craft, so the same craft of the same collector has the same id
      // again. The end is a moment fixed when this runs, not a duration.
      documents.Put(CRAFTS, edition.Key,
                    {{"id", owner + "/" + craft},
                     {"profile_id", owner},
                     {"craft_id", craft},
                     {"ends_at", TimeText(Engine::UtcNow() + Engine::TimeSpan::FromSeconds(seconds))}});
    }
}

void FillWorkshop(Documents& documents) {
  FillCrafts(documents);
  // Marlow's crafts are seeded apart, so that a new catalogue doesn't bring back what he has claimed.
  documents.Seed("marlows_crafts", 1, [&] { StartMarlowsCrafts(documents); });
}

}  // namespace

const Theme WORKSHOP{"crafts", 1, FillWorkshop, nullptr};

}  // namespace Sandbox::World
