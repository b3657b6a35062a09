// ArticleManager: the news, as the rest of the app asks for them.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/engagement/articles/ArticleService.h"

namespace Corvid {
class ArticleManager final : public StartupSingleton<ArticleManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override { co_return true; }

  // None when that failed.
  Task<std::optional<ArticleList>> FetchArticlesByIdAsync(std::vector<std::string> articleId,
                                                          std::stop_token token = {}) {
    return ArticleService::Instance()->FetchArticleByIdAsync(std::move(articleId), std::move(token));
  }
};
}  // namespace Corvid
