// ArticleSpotlightController: the latest news.
#pragma once
#include "app/articles/ArticleModel.h"
#include "app/home/sections/spotlight/SpotlightSection.h"

namespace Corvid {
// The item passes Article to OnArticle on a tap, and so leaves it to the section what opens.
struct ArticleSpotlightData : FeatureSpotlightData {
  std::shared_ptr<ArticleModel> Article;
  Handler<void(const std::shared_ptr<ArticleModel>&)> OnArticle;
};

class ArticleSpotlightController final : public SpotlightSection {
 public:
  // A page holds at least 2 entries, so 10 of them make at most 5 pages.
  static constexpr int VisibleItemCount = 2, MaxItemCount = 10;

 private:
  void OnCreated() override;
  Task<std::optional<SpotlightRecords>> Fetch() override;
  void OnViewAll();
  Task<> OnViewArticle(std::shared_ptr<ArticleModel> article);
};
}  // namespace Corvid
