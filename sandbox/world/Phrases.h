// Phrases: what sample collectors write. Patterns name a {player}, an {other} one and a {parallel}, which are
// drawn by lot.
#pragma once
#include <string>

#include "sandbox/assets/Chance.h"
#include "sandbox/world/Editions.h"

namespace Sandbox::World {

std::string FillPhrase(const char* pattern, const Edition& edition, const Chance& lots,
                       const std::string& key);

template <size_t N>
std::string Say(const char* const (&patterns)[N], const Edition& edition, const Chance& lots,
                const std::string& key) {
  return FillPhrase(patterns[lots.Pick(key, N)], edition, lots, key);
}

}  // namespace Sandbox::World
