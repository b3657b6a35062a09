// Packs: the kinds that there are, and those that Marlow hasn't opened yet.
#include "sandbox/world/Packs.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Parallels.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Set is a place in edition.Sets and PlainestParallel the lowest parallel that may turn up in the
// pack. Equal FewestCards and MostCards make a pack of fixed size.
struct PackKind {
  const char* Name;  // behind that of its set
  int Set;
  int FewestCards, MostCards;
  int PlainestParallel;
  const char *Container, *Material;
};
// Packs have the ids "pack-1", "pack-2"…: only ever add to the end.
constexpr PackKind PACK_KINDS[] = {
    {"", 0, 6, 6, 0, "pack", "paper"},          {" Premium", 0, 5, 5, 2, "premium", "foil"},
    {" Box", 0, 12, 12, 0, "box", "holo"},      {"", 1, 6, 6, 0, "pack", "paper"},
    {" Lucky Dip", 2, 3, 5, 0, "pack", "foil"}, {" Single", 0, 1, 1, 4, "premium", "holo"},
    {"", 3, 6, 6, 0, "pack", "paper"},
};
// These are places in PACK_KINDS, counted from 0, so in each edition he gets "pack-1" twice and
// "pack-2" once.
constexpr int MARLOWS_PACKS[] = {0, 0, 1};

// Places count from 0 and ids from 1, so place 0 becomes "pack-1" behind the edition's prefix.
std::string PackId(const Edition& edition, std::ptrdiff_t place) {
  return fmt::format("{}pack-{}", edition.Prefix, place + 1);
}

// A kind's name brings its own leading space, so that an empty one leaves just the name of the
// set.
std::string PackTitle(const Edition& edition, const PackKind& kind) {
  return edition.Sets[kind.Set].Name + kind.Name;
}

// A parallel comes up as often as copies of it are made. The odds are in per cent.
json::array ParallelBuckets(const std::map<int, int>& cardsByParallel) {
  // Each parallel weighs its number of cards times the copies made of each. Ten cards of 100
  // copies and five of 20 weigh 1000 and 100, which gives odds of 90.9 and 9.1. Without cards the
  // result is an empty array, and nothing is divided by zero.
  double all = 0;
  for (const auto& [parallel, cards] : cardsByParallel) all += cards * RARITIES[parallel].CopiesMade;
  json::array buckets;
  for (const auto& [parallel, cards] : cardsByParallel)
    buckets.push_back({{"parallel_id", RARITIES[parallel].Id},
                       {"odds", 100 * cards * RARITIES[parallel].CopiesMade / all}});
  return buckets;
}

json::object PackDefinition(const Edition& edition, const PackKind& kind) {
  const Set& set = edition.Sets[kind.Set];
  json::array cards, counts;
  std::map<int, int> cardsByParallel;
  for (const Variant& variant : set.Variants) {
    // A kind with PlainestParallel 2 passes over the variants of parallels 0 and 1. Cards of waves
    // that aren't released stay out of the odds as well as out of the list.
    if (variant.Parallel < kind.PlainestParallel || !set.Waves[variant.Wave].IsReleased) continue;
    for (int card : variant.Cards) {
      // List and tally grow together, so each parallel that gets a bucket has at least one card to
      // draw.
      cards.emplace_back(edition.Cards[card].Id);
      ++cardsByParallel[variant.Parallel];
    }
  }
  // Every count from fewest to most is equally likely: 3 to 5 cards give three counts at 33.3 per
  // cent, a fixed size gives one at 100.
  for (int count = kind.FewestCards; count <= kind.MostCards; ++count)
    counts.push_back({{"count", count}, {"odds", 100.0 / (kind.MostCards - kind.FewestCards + 1)}});

  // The place comes from the address, so kind has to be an element of PACK_KINDS itself. With a
  // copy the subtraction would be meaningless.
  const std::string id = PackId(edition, &kind - PACK_KINDS), title = PackTitle(edition, kind);
  const std::string released = TimeText(set.Released);
  return {
      {"id", id},
      {"app", edition.Key},
      {"status", "active"},
      {"english_name", title},
      {"english_title", title},
      {"english_text", fmt::format("Cards of {}, series {}.", set.Name, set.Series)},
      {"english_headline_text",
       kind.PlainestParallel > 0 ? fmt::format("{} or better", PARALLELS[kind.PlainestParallel].Name) : ""},
      {"year", set.Year},
      {"img", id},
      {"pack_opening_img", id},
      {"container", kind.Container},
      {"material", kind.Material},
      {"card_ids", std::move(cards)},
      {"card_count_type", kind.FewestCards == kind.MostCards ? "fixed" : "variable"},
      {"card_count", kind.FewestCards},
      {"card_count_odds", std::move(counts)},
      {"card_distribution_type", "parallel"},
      {"parallel_buckets", ParallelBuckets(cardsByParallel)},
      {"created_at", released},
      {"modified_at", released},
      {"available_at", released}};
}

void HandMarlowHisPacks(Documents& documents) {
  // The inner loop takes its ints by reference, since their addresses number the packs
  // "unopened-1" to "unopened-3". Two packs of the same kind thus still have ids of their own.
  for (const Edition& edition : Editions())
    for (const int& kind : MARLOWS_PACKS)
      documents.Put(PACK_INSTANCES, edition.Key,
                    NewPack(fmt::format("{}unopened-{}", edition.Prefix, &kind - MARLOWS_PACKS + 1),
                            PackId(edition, kind), MarlowsProfile(edition), Engine::UtcNow()));
}

void FillPacks(Documents& documents) {
  for (const Edition& edition : Editions()) {
    std::vector<json::object> definitions;
    for (const PackKind& kind : PACK_KINDS) definitions.push_back(PackDefinition(edition, kind));
    documents.Replace(PACK_DEFINITIONS, edition.Key, definitions);
  }
  // Marlow's packs are seeded apart, so that a new catalogue doesn't bring back what he has opened.
  documents.Seed("marlows_packs", 1, [&] { HandMarlowHisPacks(documents); });
}

// The covers are keyed by the id that PackDefinition writes into "img" and "pack_opening_img", so
// both have to come from PackId. The detail reads "3 to 5 cards", "6 cards" or "1 card".
void AddPackPictures(Pictures& pictures) {
  for (const Edition& edition : Editions())
    for (const PackKind& kind : PACK_KINDS)
      pictures.Covers[{CoverKind::Pack, PackId(edition, &kind - PACK_KINDS)}] = {
          .Title = PackTitle(edition, kind),
          .Detail = kind.FewestCards < kind.MostCards
                        ? fmt::format("{} to {} cards", kind.FewestCards, kind.MostCards)
                        : fmt::format("{} card{}", kind.MostCards, kind.MostCards == 1 ? "" : "s"),
          .Color = edition.Sets[kind.Set].Color};
}

}  // namespace

const Theme PACKS{"packs", 2, FillPacks, AddPackPictures};

}  // namespace Sandbox::World

namespace Sandbox {

// Builds the document but doesn't store it; that is up to the caller. The history starts with one
// entry, which names the first owner and the time of the grant.
json::object NewPack(const std::string& id, std::string_view definition, const std::string& owner,
                     Engine::DateTime now) {
  const json::object granted = {{"owner", owner}, {"action", "granted"}, {"timestamp", TimeText(now)}};
  return {{"id", id},
          {"pack_id", json::string(definition)},
          {"owner_id", owner},
          {"owner_type", "profile"},
          {"history", json::array{granted}}};
}

}  // namespace Sandbox
