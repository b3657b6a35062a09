// Phrases: what sample collectors write. Patterns name a {player}, an {other} one and a {parallel}, which are
// drawn by lot, or are those of the cards that stand beside the words.
#pragma once
#include <string>

#include "sandbox/assets/Chance.h"
#include "sandbox/world/Editions.h"

namespace Sandbox::World {

std::string FillPhrase(const char* pattern, const Edition& edition, const Chance& lots,
                       const std::string& key);
std::string FillPhrase(const char* pattern, const Edition& edition, const Card& card, const Card& other);
// How many cards are to stand beside the words: 0 when they name nobody.
int CountNamed(std::string_view pattern);

template <size_t N>
std::string Say(const char* const (&patterns)[N], const Edition& edition, const Chance& lots,
                const std::string& key) {
  return FillPhrase(patterns[lots.Pick(key, N)], edition, lots, key);
}

}  // namespace Sandbox::World
