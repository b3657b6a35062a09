/*
 * Asks the server for articles by their ids and wraps each record of the reply in a shared
 * ArticleModel. The result keeps the order of the reply, not that of the ids.
 */
#include "app/engagement/articles/ArticleService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FIND_ARTICLES_FOR_PROFILE_ENDPOINT[] = "articles://articles/for_profile";

struct ArticleFindResponse {
  std::vector<ArticleData> Articles;
};

RECORD(BaseArticleData, FIELD(Id, "id"), FIELD(Title, "title"))
RECORD(ArticleData, FIELD(EnableFeed, "enable_feed"), FIELD(FeedId, "feed_id"), BASE(BaseArticleData))
RECORD(ArticleFindResponse, FIELD(Articles, "articles"))

Task<std::optional<ArticleList>> ArticleService::FetchArticleByIdAsync(std::vector<std::string> articleIds,
                                                                       std::stop_token token) {
  Request request;
  // Each id is one more alternative, so an article needs to match just one of them. An empty list
  // of ids adds no filter, and the call is still made.
  for (const std::string& id : articleIds) request.AddOrFilter("id", id);
  const auto reply = co_await Call<ArticleFindResponse>(FIND_ARTICLES_FOR_PROFILE_ENDPOINT, request, token,
                                                        "Find articles returned null data");
  // Only a failed call gives none; a reply without articles gives an empty list.
  if (!reply) co_return std::nullopt;
  ArticleList articles;
  for (const ArticleData& record : reply.Data->Articles)
    articles.push_back(std::make_shared<ArticleModel>(record));
  co_return articles;
}
}  // namespace Corvid
