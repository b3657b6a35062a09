// ArticleManager: the news, as the rest of the app asks for them. Each call asks the server; a fetch that
// failed answers none.
#pragma once
#include "app/articles/ArticleService.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class ArticleManager final : public StartupSingleton<ArticleManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }

  // Answers a page of 20 articles, whatever count the request names.
  Task<std::optional<ArticleList>> FetchArticlesAsync(const PagedRequest& request,
                                                      std::stop_token token = {}) {
    return ArticleService::Instance()->FindArticlesForProfileAsync(request, false, std::move(token));
  }
  Task<std::optional<ArticleList>> FetchArticlesByIdAsync(const std::vector<std::string>& articleId,
                                                          std::stop_token token = {}) {
    return ArticleService::Instance()->FetchArticleByIdAsync(articleId, std::move(token));
  }
  Task<bool> LikeArticleAsync(std::string articleId, bool like) {
    return ArticleService::Instance()->LikeArticleAsync(std::move(articleId), like);
  }
  Task<bool> MarkArticleViewedAsync(std::string id) {
    return ArticleService::Instance()->MarkArticleViewedAsync(std::move(id));
  }
};
}  // namespace Corvid
