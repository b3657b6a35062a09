// Articles: the news of an edition, what its readers make of them, and the rewards in them.
#include <fmt/format.h>

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/books/Ledger.h"
#include "sandbox/world/Feeds.h"
#include "sandbox/world/News.h"

namespace Sandbox {
namespace {

// The first is for a reward that has expired or isn't available yet, the second for one that the
// ledger already has.
enum : int { CLAIM_FAILED = 13800, ALREADY_CLAIMED = 13801 };

// ---- Rewards in articles

std::string SourceOfWidget(std::string_view id) {
  // The name under which a reward is booked. StatusOf counts by it and ClaimWidget gives by it, so
  // both have to use this same text, or a claim wouldn't be recognised later.
  return fmt::format("widget/{}", id);
}

// The ledger is asked first, so a reward that was claimed stays "claimed" after it expires. One
// that isn't available yet is "unclaimed" too, so ClaimWidget has to check that time itself.
const char* StatusOf(Call& call, const json::value& widget) {
  if (Ledger(call).Count(SourceOfWidget(widget.at("id").as_string())) > 0) return "claimed";
  return TimeOf(widget.at("data").at("expires_at")) <= call.Now() ? "expired" : "unclaimed";
}

json::object FindWidget(Call& call, const std::string& id) {
  // A widget's id starts with that of its article: "a7/2" is looked for in the article "a7".
  const json::object article = call.Get(ARTICLES, id.substr(0, id.find('/')));
  for (const json::value& widget : article.at("widgets").as_array())
    if (widget.at("id") == json::string(id) && widget.at("type") == "claimable_widget")
      return widget.as_object();
  throw Refusal(NOT_FOUND, "This isn't there any more.");
}

json::value ClaimWidget(Call& call) {
  const json::value id = call.Filter("widget_id");
  if (!id.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the widget.");
  const json::object widget = FindWidget(call, id.get_string().c_str());
  const std::string_view status = StatusOf(call, widget);
  if (status == "claimed") throw Refusal(ALREADY_CLAIMED, "You have claimed this already.");
  const json::value& data = widget.at("data");
  // It can be claimed from "available_at" on, that moment included, until just before
  // "expires_at".
  if (status == "expired" || TimeOf(data.at("available_at")) > call.Now())
    throw Refusal(CLAIM_FAILED, "This can't be claimed now.");
  return call.Give(data.at("redeemable").as_object(), SourceOfWidget(id.get_string()));
}

json::value WidgetInfo(Call& call) {
  json::object widget = FindWidget(call, call.Text("widget_id"));
  // Set on the copy that goes into the answer; the stored article doesn't hold it.
  widget["status"] = StatusOf(call, widget);
  return {{"widget", std::move(widget)}};
}

// ---- Articles

json::value CountViews(Call& call, const json::value& article) {
  // Each reader has one document for an article, with a count in it. Three readers with 1, 4 and 2
  // make 7 views in total and 3 unique ones.
  int times = 0;
  const Found readers =
      call.All().Find(ARTICLE_VIEWS, call.Edition(), {.Filter = {{"article_id", article.at("id")}}});
  for (const json::value& view : call.ById(ARTICLE_VIEWS, readers.Ids))
    times += view.at("times").to_number<int>();
  return {{"total_views", times}, {"unique_views", readers.Total}};
}

json::value FindArticles(Call& call) {
  const Query query = call.Asked();
  const Found found = call.All().Find(ARTICLES, call.Edition(), query);
  static constexpr std::string_view LIKES[] = {"likes", "liked"},
                                    COMMENTS[] = {"root_post_count", "reply_post_count"};
  json::array articles =
      json::parse(call.All().Texts(ARTICLES, call.Edition(), found.Ids, LIKES, query.Values)).as_array();
  for (json::value& article : articles) {
    const std::string feed(article.at("feed_id").as_string());
    const json::value feeds =
        json::parse(call.All().Texts(FEED_DEFINITIONS, call.Edition(), {{feed}}, COMMENTS, query.Values));
    // When the feed isn't found, the article goes out without this field.
    if (!feeds.as_array().empty()) article.as_object()["feed_definition"] = feeds.as_array().front();
    for (json::value& widget : article.at("widgets").as_array())
      if (widget.at("type") == "claimable_widget") widget.as_object()["status"] = StatusOf(call, widget);
    // Only on request, since it takes a search and a read of all the views for each article.
    if (call.Truth("include_views")) article.as_object()["views"] = CountViews(call, article);
  }
  return {{"articles", std::move(articles)}, {"total_count", found.Total}};
}

// Like and unlike differ only in the value that is set. It is set and not flipped, so the outcome
// doesn't depend on what was there before.
template <bool LIKED>
json::value LikeArticle(Call& call) {
  const std::string id = call.Text("article_id");
  // Comes before the change, so that if this throws no like has been set.
  call.Get(ARTICLES, id);
  Relations(call.All()).Set(call.Profile(), LIKES_ARTICLE, id, LIKED);
  return json::object();
}

json::value ViewArticle(Call& call) {
  const json::value article = call.Filter("id");
  if (!article.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the article.");
  call.Get(ARTICLES, article.get_string());
  // Profile and article together make the id, so a second visit finds the first one's document. It
  // raises "times" from 1 to 2, and the number of unique views stays.
  const std::string id = fmt::format("{}/{}", call.Profile(), article.get_string().c_str());
  const std::optional<json::object> before = call.All().Get(ARTICLE_VIEWS, call.Edition(), id);
  const int times = before ? before->at("times").to_number<int>() : 0;
  call.Put(ARTICLE_VIEWS, {{"id", id}, {"article_id", article}, {"times", times + 1}});
  return {{"viewed", true}};
}

void Articles(Service& service) {
  service.Post("articles/for_profile", FindArticles);
  service.Post("articles/like", LikeArticle<true>);
  service.Post("articles/unlike", LikeArticle<false>);
  service.Post("articles/view", ViewArticle);
  service.Post("articles/widget_info", WidgetInfo);
  service.Post("claimable_widget_instances/claim", ClaimWidget);
}

// Nothing else here refers to Articles: its routes are reached through this object.
const ServiceFile ARTICLES_FILE{"articles", Articles};

}  // namespace
}  // namespace Sandbox
