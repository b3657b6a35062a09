// ArticleService: the client of the news. Failures are logged, and answer none.
#pragma once
#include "app/engagement/articles/ArticleModel.h"
#include "app/net/Service.h"

namespace Corvid {
class ArticleService final : public Service<ArticleService> {
 public:
  using ArticleInitializationData = Corvid::ArticleInitializationData;

  // In the server's order; unknown ids are left out.
  Task<std::optional<ArticleList>> FetchArticleByIdAsync(std::vector<std::string> articleIds,
                                                         std::stop_token token = {});
};
}  // namespace Corvid
