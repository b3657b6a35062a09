// ArticleService: the client of the news. Failures are logged, and answer none or false.
#pragma once
#include "app/articles/ArticleModel.h"
#include "app/net/Request.h"
#include "app/net/Service.h"

namespace Corvid {
// Asks for articles, the latest first.
struct ArticlesRequest : PagedRequestOf<ArticlesRequest> {
  ArticlesRequest();
};

struct ArticleTypeFindRequest : PagedRequestOf<ArticleTypeFindRequest, ArticlesRequest> {
  ArticleTypeFindRequest() = default;
  // Asks for articles of any of these types, and of all types when there are none.
  // The term is part of the title.
  explicit ArticleTypeFindRequest(const std::vector<std::string>& types, const std::string& searchTerm = {},
                                  bool includeViews = false);

  bool IncludeViews = false;
};

class ArticleService final : public Service<ArticleService> {
 public:
  using ArticleInitializationData = Corvid::ArticleInitializationData;
  using ArticlesRequest = Corvid::ArticlesRequest;
  using ArticleTypeFindRequest = Corvid::ArticleTypeFindRequest;

  static constexpr int ARTICLE_PAGE_SIZE = 20;

  // Articles come in the server's order.
  // A page has 20 of them, unless `pageOverride` leaves the count to the request.
  Task<std::optional<ArticleList>> FindArticlesForProfileAsync(const PagedRequest& request, bool pageOverride,
                                                               std::stop_token token = {});
  // Unknown ids are left out.
  Task<std::optional<ArticleList>> FetchArticleByIdAsync(const std::vector<std::string>& articleIds,
                                                         std::stop_token token = {});
  Task<bool> LikeArticleAsync(std::string articleId, bool like);
  Task<bool> MarkArticleViewedAsync(std::string articleId);
};
}  // namespace Corvid
