// Arcade: three wheels in turn. Together they hold each kind of prize that the screen knows.
#include "sandbox/world/Arcade.h"

#include <fmt/format.h>

#include "sandbox/world/Customizations.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

constexpr int WHEELS = 3;
// One price for each of the eight prizes on a wheel: the first spin takes 1 ticket, the eighth 3,
// and all eight together 15. Keep the length in step with what Prizes returns.
constexpr int TICKETS_BY_SPIN[] = {1, 1, 1, 2, 2, 2, 3, 3};

json::object Bundle(const char* kind, json::value content) {
  json::object bundle;
  bundle[kind] = std::move(content);
  return bundle;
}

json::object One(std::string id) {
  json::object counts;
  counts[id] = 1;
  return counts;
}

// The prizes lie clockwise on the wheel, from the top.
json::array Prizes(const Edition& edition, int wheel) {
  // The wheel's number is also the index of the set that its cards come from. The parallel is used
  // as an index too, and the variant found there has to hold at least one card, since front() of
  // an empty list is undefined.
  const auto card = [&](int parallel) {
    const std::vector<int>& cards = edition.Sets[wheel].Variants[parallel].Cards;
    return Bundle("collectibles", One(edition.Cards[cards.front()].Id));
  };
  json::object several = Bundle("coins", 750);
  several["packs"] = One(edition.Prefix + "pack-1");
  // Each wheel offers an avatar of its own, from FREE_AVATARS + 1 on the first wheel to
  // FREE_AVATARS + 3 on the third.
  return {card(4),
          Bundle("coins", 500),
          Bundle("packs", One(fmt::format("{}pack-{}", edition.Prefix, wheel + 1))),
          Bundle("tickets", 2),
          card(2),
          Bundle("customization_unlocks", {{"avatar", json::array{AvatarId(FREE_AVATARS + 1 + wheel)}}}),
          Bundle("gems", 25),
          std::move(several)};
}

void FillArcade(Documents& documents) {
  json::array costs;
  for (const int tickets : TICKETS_BY_SPIN) costs.push_back({{"tickets", tickets}});
  for (const Edition& edition : Editions()) {
    std::vector<json::object> wheels;
    for (int wheel = 0; wheel < WHEELS; ++wheel)
      wheels.push_back({{"id", fmt::format("{}wheel-{}", edition.Prefix, wheel + 1)},
                        {"play_cost", costs},
                        {"prizes", Prizes(edition, wheel)}});
    documents.Replace(ARCADE_DEFINITIONS, edition.Key, wheels);
  }
}

}  // namespace

const Theme ARCADE{"arcade", 1, FillArcade, nullptr};

}  // namespace Sandbox::World
