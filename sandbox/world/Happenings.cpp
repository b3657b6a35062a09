/*
 * Gives each edition three campaigns and puts Marlow on his way through the first. The campaigns
 * are replaced on each run, so edits to them here take effect, while his journey is added only if
 * its id isn't stored yet and otherwise keeps its state. Ids with the edition's prefix tie the two
 * together.
 */
#include "sandbox/world/Happenings.h"

#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

void FillEdition(Documents& documents, const Edition& edition) {
  const auto id = [&](const char* name) { return edition.Prefix + name; };
  const auto replace = [&](const Collection& collection, const std::vector<json::object>& all) {
    documents.Replace(collection, edition.Key, all);
  };
  // One number serves both ids: campaign "1" leads to journey-definition-1, which the feed of that
  // campaign names as its source_id.
  const auto campaign = [&](const char* number, const char* title, const char* status) -> json::object {
    return {{"id", id("campaign-") + number},
            {"title", title},
            {"status", status},
            {"journey_id", id("journey-definition-") + number}};
  };
  replace(CAMPAIGNS, {campaign("1", "Road to the final", "live"), campaign("2", "Rookie week", "live"),
                      campaign("3", "Opening night", "expired")});

  const auto addOnce = [&](const Collection& collection, const json::object& own) {
    if (!documents.Get(collection, edition.Key, own.at("id").as_string()))
      documents.Put(collection, edition.Key, own);
  };
  const std::string marlow = MarlowsProfile(edition);
  addOnce(JOURNEYS, {{"id", id("journey-1")},
                     {"profile_id", marlow},
                     {"campaign_id", id("campaign-1")},
                     {"has_feed", true}});
}

void FillHappenings(Documents& documents) {
  for (const Edition& edition : Editions()) FillEdition(documents, edition);
}

}  // namespace

const Theme HAPPENINGS{"happenings", 2, FillHappenings, nullptr};

}  // namespace Sandbox::World
