// Phrases: what sample collectors write.
#include "sandbox/world/Phrases.h"

#include <fmt/args.h>
#include <fmt/format.h>

#include "sandbox/assets/Parallels.h"

namespace Sandbox::World {

std::string FillPhrase(const char* pattern, const Edition& edition, const Chance& lots,
                       const std::string& key) {
  const auto name = [&](const char* of) {
    const Player& player = edition.Players[lots.Pick(key + of, int(edition.Players.size()))];
    return fmt::format("{} {}", player.FirstName, player.Surname);
  };
  fmt::dynamic_format_arg_store<fmt::format_context> words;
  words.push_back(fmt::arg("player", name("player")));
  words.push_back(fmt::arg("other", name("other")));
  words.push_back(fmt::arg("parallel", PARALLELS[lots.Pick(key + "parallel", PARALLELS.size())].Name));
  return fmt::vformat(pattern, words);
}

}  // namespace Sandbox::World
