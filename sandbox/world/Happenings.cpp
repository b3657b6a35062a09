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
  replace(ARTICLES, {{{"id", id("article-1")}, {"title", "The new season is here"}},
                     {{"id", id("article-2")}, {"title", "How parallels work"}}});
  replace(CAMPAIGNS, {{{"id", id("campaign-1")}, {"title", "Road to the final"}},
                      {{"id", id("campaign-2")}, {"title", "Rookie week"}}});

  const auto addOnce = [&](const Collection& collection, const json::object& own) {
    if (!documents.Get(collection, edition.Key, own.at("id").as_string()))
      documents.Put(collection, edition.Key, own);
  };
  const std::string marlow = MarlowsProfile(edition);
  addOnce(JOURNEYS, {{"id", id("journey-1")},
                     {"profile_id", marlow},
                     {"campaign_id", id("campaign-1")},
                     {"has_feed", true}});
  addOnce(CONTEST_INSTANCES,
          {{"id", id("entry-1")}, {"profile_id", marlow}, {"contest_definition_id", id("contest-1")}});
}

void FillHappenings(Documents& documents) {
  for (const Edition& edition : Editions()) FillEdition(documents, edition);
}

}  // namespace

const Theme HAPPENINGS{"happenings", 1, FillHappenings, nullptr};

}  // namespace Sandbox::World
