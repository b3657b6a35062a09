// Trophies: those that there are, and those that Marlow and his partner in trade have earned.
#include "sandbox/world/Trophies.h"

#include <fmt/format.h>

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// Their ids are "trophy-1", "trophy-2"…: only ever add to the end.
constexpr const char* TROPHY_NAMES[] = {"First Pack", "Fair Trader", "Full House",    "Early Bird",
                                        "Sharp Eye",  "Lucky Spin",  "Master Maker",  "Top Ten",
                                        "Long Road",  "Curator",     "Good Company",  "Champion",
                                        "Gold Rush",  "Night Owl",   "Season Ticket", "Completist"};
constexpr int MARLOWS_TROPHIES = 9, JUNOS_TROPHIES = 3;  // the first so many

std::string TrophyId(const Edition& edition, int place) {
  return fmt::format("{}trophy-{}", edition.Prefix, place + 1);
}

void HandOutTrophies(Documents& documents, const Edition& edition, std::span<const json::object> definitions,
                     const std::string& owner) {
  Engine::DateTime earned = Engine::UtcNow() - Engine::TimeSpan::FromDays(3.0 * definitions.size());
  for (const json::object& definition : definitions) {
    const std::string id = fmt::format("{}/{}", owner, definition.at("id").as_string().c_str());
    if (!documents.Get(TROPHY_INSTANCES, edition.Key, id))
      documents.Put(TROPHY_INSTANCES, edition.Key, NewTrophy(id, definition, owner, earned));
    earned = earned + Engine::TimeSpan::FromDays(3);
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
    HandOutTrophies(documents, edition, std::span(definitions).first(MARLOWS_TROPHIES),
                    MarlowsProfile(edition));
    HandOutTrophies(documents, edition, std::span(definitions).first(JUNOS_TROPHIES),
                    edition.Prefix + "profile-2");
  }
}

void AddTrophyPictures(Pictures& pictures) {
  for (const Edition& edition : Editions())
    for (int place = 0; place < int(std::size(TROPHY_NAMES)); ++place)
      pictures.Covers[{CoverKind::Trophy, TrophyId(edition, place)}] = {.Title = TROPHY_NAMES[place]};
}

}  // namespace

const Theme TROPHIES{"trophies", 1, FillTrophies, AddTrophyPictures};

}  // namespace Sandbox::World

namespace Sandbox {

json::object NewTrophy(const std::string& id, const json::object& definition, const std::string& owner,
                       Engine::DateTime earned) {
  return {{"id", id},
          {"profile_id", owner},
          {"created_at", TimeText(earned)},
          {"trophy_definition_id", definition.at("id")},
          {"trophy_definition", definition}};
}

}  // namespace Sandbox
