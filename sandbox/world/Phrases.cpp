// Phrases: what sample collectors write.
#include "sandbox/world/Phrases.h"

#include <fmt/format.h>

#include "sandbox/assets/Parallels.h"

namespace Sandbox::World {

// All three names are handed over whatever the pattern uses, as fmt ignores those left over. A
// pattern with any other name throws only when it is filled, because fmt::runtime puts off the
// check.
static std::string Fill(const char* pattern, const Player& player, const Player& other, int parallel) {
  const auto name = [](const Player& of) { return fmt::format("{} {}", of.FirstName, of.Surname); };
  return fmt::format(fmt::runtime(pattern), fmt::arg("player", name(player)), fmt::arg("other", name(other)),
                     fmt::arg("parallel", PARALLELS[parallel].Name));
}

std::string FillPhrase(const char* pattern, const Edition& edition, const Chance& lots,
                       const std::string& key) {
  // Each word is drawn under a key of its own. Nothing compares the two draws, so both may fall on
  // the same player.
  const auto anybody = [&](const char* of) -> const Player& {
    return edition.Players[lots.Pick(key + of, int(edition.Players.size()))];
  };
  return Fill(pattern, anybody("player"), anybody("other"), lots.Pick(key + "parallel", PARALLELS.size()));
}

// The parallel is that of the first card; the other card gives just its player.
std::string FillPhrase(const char* pattern, const Edition& edition, const Card& card, const Card& other) {
  return Fill(pattern, edition.Players[card.Player], edition.Players[other.Player], card.Parallel);
}

// An {other} counts as 2 even without a {player}, and a {parallel} alone as 0.
int CountNamed(std::string_view pattern) {
  const auto names = [&](const char* word) { return pattern.find(word) != pattern.npos; };
  return names("{other}") ? 2 : names("{player}") ? 1 : 0;
}

}  // namespace Sandbox::World
