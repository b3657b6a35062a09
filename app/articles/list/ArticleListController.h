// ArticleListController: the news, the latest first, by their titles and kinds.
#pragma once
#include "app/articles/ArticleModel.h"
#include "app/articles/list/ArticleFilterType.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class HighlightToggle;

class ArticleListController final : public PagedListScreen<std::shared_ptr<ArticleModel>>,
                                    public IInitializer {
 public:
  // The screen can be opened with the kinds of articles that it lists at first.
  void Initialize(const std::any& initializerData) override;

  void OnCreated() override;

 private:
  PageTask FetchPage(PagedRequest page) override;
  ListChoices GetChoices(const int& mode) const override;
  void Fill(const Ref<ScrollCell>& cell, const std::shared_ptr<ArticleModel>& article, int index) override;

  std::vector<ArticleFilterType> GetCurrentFilters() const;
  void RefreshModelData(const ArticleDataUpdatedEvent& event);
  void OnSortFilter();
  void OnAcceptSortFilter();
  void ShowFilters();
  void NavigateToNewsDetail(const ArticleInitializationData& article);

  Ref<Button> sortFilterButton;
  Ref<HighlightToggle> filterHighlight;
  Ref<Text> articleTypeTitle;

  std::vector<ArticleFilterType> firstFilters;
};
}  // namespace Corvid
