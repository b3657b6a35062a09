// Marlow: the user to try the app with, who has something in every state that a screen shows.
#pragma once
#include <vector>

#include "sandbox/world/Editions.h"
#include "sandbox/world/Holdings.h"

namespace Sandbox::World {

inline constexpr std::int64_t MINUTE = 60, DAY = 24 * 60 * MINUTE;

inline constexpr int MARLOWS_COINS = 24850, MARLOWS_GEMS = 1240;

inline std::string MarlowsProfile(const Edition& edition) {
  return edition.Prefix + "profile-1";
}

// How many copies Marlow has of each card of the edition, in the cards' order.
std::vector<Holding> MarlowsCards(const Edition& edition, std::int64_t now);

}  // namespace Sandbox::World
