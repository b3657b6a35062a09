// Trophies: those that there are, and those that the sample collectors have earned.
#include "sandbox/world/Trophies.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/assets/Chance.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Trophies have the ids "trophy-1", "trophy-2"…: only ever add to the end.
constexpr const char* TROPHY_NAMES[] = {"First Pack", "Fair Trader", "Full House",    "Early Bird",
                                        "Sharp Eye",  "Lucky Spin",  "Master Maker",  "Top Ten",
                                        "Long Road",  "Curator",     "Good Company",  "Champion",
                                        "Gold Rush",  "Night Owl",   "Season Ticket", "Completist"};
// How many trophies the first collectors have. Beyond the last kind they begin with the first again. The
// third collector has one more than the app asks for at once; those after him have some by lot.
constexpr int TROPHIES_BY_PROFILE[] = {9, 3, 151};
constexpr int LAST_WITH_TROPHIES = 40;

// Numbers begin at 1, so collector 1 reads entry 0. From collector 4 on, the lot gives 0 to 15,
// one less than there are kinds, so some may have none.
int CountTrophies(int profile) {
  return profile <= int(std::size(TROPHIES_BY_PROFILE))
             ? TROPHIES_BY_PROFILE[profile - 1]
             : Chance(fmt::format("profile-{}", profile)).Pick("trophies", std::size(TROPHY_NAMES));
}

// Places count from 0 and ids from 1: place 0 is trophy-1.
std::string TrophyId(const Edition& edition, int place) {
  return fmt::format("{}trophy-{}", edition.Prefix, place + 1);
}

void HandOutTrophies(Documents& documents, const Edition& edition,
                     const std::vector<json::object>& definitions, int profile) {
  const std::string owner = fmt::format("{}profile-{}", edition.Prefix, profile);
  const int count = CountTrophies(profile);
  // Collectors with more trophies than there are kinds get them half a day apart instead of three
  // days. So 9 trophies go back 27 days and 151 go back 75.5, and the last is earned one step
  // before now.
  const auto apart = Engine::TimeSpan::FromDays(count > int(definitions.size()) ? 0.5 : 3);
  Engine::DateTime earned = Engine::UtcNow() - Engine::TimeSpan(count * apart.Ticks());
  for (int place = 0; place < count; ++place, earned = earned + apart) {
    // With 16 kinds, place 16 is the first kind again in round 1 and its id ends in /2; place 150
    // is trophy-7 with /10. Without the ending, a later round would meet the id of the first and
    // be skipped.
    const std::size_t round = place / definitions.size();
    const json::object& definition = definitions[place % definitions.size()];
    std::string id = fmt::format("{}/{}", owner, definition.at("id").as_string().c_str());
    if (round > 0) id += fmt::format("/{}", round + 1);
    // The times are counted back from now, so a trophy that is there already is left alone and
    // keeps the time it was first given.
    if (!documents.Get(TROPHY_INSTANCES, edition.Key, id))
      documents.Put(TROPHY_INSTANCES, edition.Key, NewTrophy(id, definition, owner, earned));
  }
}

void FillTrophies(Documents& documents) {
  for (const Edition& edition : Editions()) {
    std::vector<json::object> definitions;
    for (const char* name : TROPHY_NAMES) {
      const std::string id = TrophyId(edition, int(definitions.size()));
      definitions.push_back({{"id", id},
                             {"internal_name", name},
                             {"display_name", name},
                             {"image", id},
                             {"created_at", "2023-01-16T09:00:00Z"}});
    }
    documents.Replace(TROPHY_DEFINITIONS, edition.Key, definitions);
    for (int profile = 1; profile <= LAST_WITH_TROPHIES; ++profile)
      HandOutTrophies(documents, edition, definitions, profile);
  }
}

// Files each cover under the id that FillTrophies writes into the definition's image. Both use
// TrophyId and the same order of names, so picture and title agree.
void AddTrophyPictures(Pictures& pictures) {
  for (const Edition& edition : Editions())
    for (int place = 0; place < int(std::size(TROPHY_NAMES)); ++place)
      pictures.Covers[{CoverKind::Trophy, TrophyId(edition, place)}] = {.Title = TROPHY_NAMES[place]};
}

}  // namespace

const Theme TROPHIES{"trophies", 2, FillTrophies, AddTrophyPictures};

}  // namespace Sandbox::World

namespace Sandbox {

// Copies the whole definition into the trophy. The definition must have an id, since at throws
// without one.
json::object NewTrophy(const std::string& id, const json::object& definition, const std::string& owner,
                       Engine::DateTime earned) {
  return {{"id", id},
          {"profile_id", owner},
          {"created_at", TimeText(earned)},
          {"trophy_definition_id", definition.at("id")},
          {"trophy_definition", definition}};
}

}  // namespace Sandbox
