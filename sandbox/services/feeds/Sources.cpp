// Sources: what feeds belong to.
#include "sandbox/services/feeds/Sources.h"

#include "sandbox/campaigns/Runs.h"
#include "sandbox/world/Campaigns.h"
#include "sandbox/world/Feeds.h"
#include "sandbox/world/News.h"

namespace Sandbox {
namespace {

// Finds the feed that a request asks for, and tells what a comment's feed is about. AskedFeed goes
// by the feed's id, or else by its source, where the id of a joined journey is first exchanged for
// that of its campaign. AddSource goes the other way, from a comment through its feed to an
// article or a campaign.
constexpr int NO_FEED_FOR_SOURCE = 14005;

// A journey that somebody has joined has the feed of its campaign.
std::string SourceId(Call& call) {
  const std::string asked = call.Text("source_id", "");
  const std::optional<json::object> joined = call.All().Get(JOURNEYS, call.Edition(), asked);
  // An id that is no joined journey passes unchanged, such as that of an article.
  if (!joined) return asked;
  return std::string(call.Get(CAMPAIGNS, joined->at("campaign_id").as_string()).at("journey_id").as_string());
}

}  // namespace

json::object AskedFeed(Call& call) {
  const std::string id = call.Text("feed_definition_id", "");
  // The status is asked for with an id too, so a disabled feed is refused just like a missing one.
  json::object filter = {{"status", "enabled"}};
  if (id.empty())
    filter.insert({{"source", call.Filter("source")}, {"source_id", SourceId(call)}});
  else
    filter["id"] = id;
  const std::optional<json::object> definition = call.First(FEED_DEFINITIONS, {.Filter = filter});
  if (!definition) throw Refusal(NO_FEED_FOR_SOURCE, "There are no comments here.");
  return *definition;
}

bool IsOpen(Call& call, const json::object& definition) {
  // Articles alone can be closed. For other sources the first half is true and nothing is looked
  // up.
  return definition.at("source") != "article" ||
         call.Get(ARTICLES, definition.at("source_id").as_string()).at("enable_feed") == true;
}

void AddSource(Call& call, json::object& post) {
  const json::object feed = call.Get(FEED_DEFINITIONS, post["feed_definition_id"].as_string());
  if (feed.at("source") == "article") {
    const json::object article = call.Get(ARTICLES, feed.at("source_id").as_string());
    post["article"] = {{"id", article.at("id")}, {"title", article.at("title")}};
    return;
  }
  // Whatever isn't an article is taken for a journey. It needs a campaign with that journey_id, as
  // value() throws without one.
  const json::object campaign =
      call.First(CAMPAIGNS, {.Filter = {{"journey_id", feed.at("source_id")}}}).value();
  post["journey"] = {{"journey_id", campaign.at("journey_id")},
                     {"campaign_id", campaign.at("id")},
                     {"title", campaign.at("title")},
                     {"status", json::string(StatusOf(PresentRun(campaign, call.Now()), call.Now()))}};
}

}  // namespace Sandbox
