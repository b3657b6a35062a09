/*
 * Turns calls about the news into server requests and the replies into ArticleModels. Both fetches
 * use the same endpoint, one with a page and one with id filters, and both end in MakeModels,
 * which parts a failed reply from an empty list. Likes and views answer just whether the server
 * took them.
 */
#include "app/articles/ArticleService.h"

#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
constexpr char FIND_ARTICLES_FOR_PROFILE_ENDPOINT[] = "articles://articles/for_profile";
constexpr char LIKE_ARTICLE_ENDPOINT[] = "articles://articles/like";
constexpr char UNLIKE_ARTICLE_ENDPOINT[] = "articles://articles/unlike";
constexpr char VIEW_ARTICLE_ENDPOINT[] = "articles://articles/view";

struct ArticleLikeRequest : Request {
  std::string ArticleId;
};

struct ArticleFindResponse {
  // Optional, so that a reply without the list can be told from one with an empty list.
  std::optional<std::vector<ArticleData>> Articles;
};
struct ArticleViewResponse {
  bool Viewed = false;
};

// Takes the call by value, so the coroutine owns it while it waits. No reply data or no list
// answers none; an empty list answers an empty ArticleList.
template <class Answer>
Task<std::optional<ArticleList>> MakeModels(Task<Answer> call) {
  const Answer reply = co_await call;
  if (!reply) co_return std::nullopt;
  if (!reply.Data->Articles) {
    Log(LogLevel::Error, "Find articles returned a null article list");
    co_return std::nullopt;
  }
  ArticleList articles;
  // Copied because the reply is const; the copy is then moved into its model.
  for (ArticleData record : *reply.Data->Articles) {
    // The code that reads widgets, as in ArticleModel::HasReward, follows these pointers without a
    // null check, so empty ones must go here.
    std::erase(record.Widgets, nullptr);  // what is no record
    articles.push_back(std::make_shared<ArticleModel>(std::move(record)));
  }
  co_return articles;
}
}  // namespace

// The quoted names are the keys in the server's records. Members can be renamed freely, but a
// changed string no longer matches what the server sends or expects.
RECORD(BaseArticleData, FIELD(Id, "id"), FIELD(Title, "title"))
RECORD(WidgetData, FIELD(ArticleId, "article_id"), FIELD(Data, "data"), FIELD(Id, "id"), FIELD(Type, "type"),
       FIELD(Status, "status"))
RECORD(ViewData, FIELD(TotalViews, "total_views"), FIELD(UniqueViews, "unique_views"))
RECORD(ArticleData, FIELD(Type, "type"), FIELD(HeaderImage, "header_image"), FIELD(PublishAt, "publish_at"),
       FIELD(CalculatedDate, "calculated_date"), FIELD(EnableFeed, "enable_feed"),
       FIELD(HiddenFeed, "hidden_feed"), FIELD(FeedId, "feed_id"), FIELD(Likes, "likes"),
       FIELD(Liked, "liked"), FIELD(Widgets, "widgets"), FIELD(FeedData, "feed_definition"),
       FIELD(ViewData, "views"), BASE(BaseArticleData))
RECORD(ArticlesRequest, BASE(PagedRequest))
RECORD(ArticleTypeFindRequest, FIELD(IncludeViews, "include_views"), BASE(ArticlesRequest))
RECORD(ArticleLikeRequest, FIELD(ArticleId, "article_id"), BASE(Request))
RECORD(ArticleFindResponse, FIELD(Articles, "articles"))
RECORD(ArticleViewResponse, FIELD(Viewed, "viewed"))

ArticlesRequest::ArticlesRequest() {
  PageCount = ArticleService::ARTICLE_PAGE_SIZE;
  // False sorts downwards, which puts the latest date first. ArticleModel::IsPinned relies on the
  // same date, so pinned articles lead.
  AddSort("calculated_date", false);
}

ArticleTypeFindRequest::ArticleTypeFindRequest(const std::vector<std::string>& types,
                                               const std::string& searchTerm, bool includeViews)
    : IncludeViews(includeViews) {
  // Or-filters on one field widen the result: two types fetch the articles of either. No types add
  // no filter.
  for (const std::string& type : types) AddOrFilter("type", type);
  if (!searchTerm.empty()) AddSearchTerm("title", searchTerm);
}

Task<std::optional<ArticleList>> ArticleService::FindArticlesForProfileAsync(const PagedRequest& request,
                                                                             bool pageOverride,
                                                                             std::stop_token token) {
  // The caller's request is const and may be used again, so the page size is set on a copy.
  const auto page = std::dynamic_pointer_cast<PagedRequest>(request.ShallowCopy());
  // A request for 50 articles is cut to 20 here, and keeps its 50 only with pageOverride.
  if (!pageOverride) page->PageCount = ARTICLE_PAGE_SIZE;
  return MakeModels(CallPage<ArticleFindResponse>(Asks(FIND_ARTICLES_FOR_PROFILE_ENDPOINT), *page,
                                                  std::move(token), "Find articles returned null data"));
}

Task<std::optional<ArticleList>> ArticleService::FetchArticleByIdAsync(
    const std::vector<std::string>& articleIds, std::stop_token token) {
  Request request;
  // One or-filter for each id, so a single request fetches them all.
  for (const std::string& id : articleIds) request.AddOrFilter("id", id);
  return MakeModels(Call<ArticleFindResponse>(Asks(FIND_ARTICLES_FOR_PROFILE_ENDPOINT), request,
                                              std::move(token), "Find articles returned null data"));
}

Task<bool> ArticleService::LikeArticleAsync(std::string articleId, bool like) {
  ArticleLikeRequest request;
  request.ArticleId = articleId;
  const auto reply = co_await Call<ArticleFindResponse>(
      Sets(like ? LIKE_ARTICLE_ENDPOINT : UNLIKE_ARTICLE_ENDPOINT, articleId), request, {},
      "Like article returned null data");
  // Only whether reply data came counts; its contents aren't read.
  co_return bool(reply);
}

Task<bool> ArticleService::MarkArticleViewedAsync(std::string articleId) {
  Request request;
  request.AddFilter("id", articleId);
  const auto reply = co_await Call<ArticleViewResponse>(Keeps(VIEW_ARTICLE_ENDPOINT), request, {},
                                                        "View article returned null data");
  // Data may be read only once the reply is known to be there, so the order of the two tests
  // matters.
  co_return bool(reply) && reply.Data->Viewed;
}
}  // namespace Corvid
