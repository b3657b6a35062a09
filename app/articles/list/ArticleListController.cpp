/*
 * Lists articles page by page, limited to the kinds the user has chosen and to the search text.
 * The kinds given at opening become the first choice in the list's filters; from then on the list
 * holds the current choice, and fetching, title, highlight and analytics read it from there. Rows
 * get a callback that leads to the article's screen, and an update event replaces a changed model
 * in the list.
 */
#include "app/articles/list/ArticleListController.h"

#include <fmt/ranges.h>

#include "app/articles/ArticleManager.h"
#include "app/articles/list/ArticleListItem.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/input/HighlightToggle.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ArticleListController, FIELD(list), FIELD(sortFilterButton), FIELD(filterHighlight),
          FIELD(articleTypeTitle))

void ArticleListController::OnCreated() {
  Listen(sortFilterButton->Clicked, &ArticleListController::OnSortFilter);
  Listen(list->Sorted, &ArticleListController::OnAcceptSortFilter);
  Listen(GlobalEventDispatcher::Of<ArticleDataUpdatedEvent>(), &ArticleListController::RefreshModelData);
}

void ArticleListController::Initialize(const std::any& initializerData) {
  // Without a vector of kinds no filter is chosen at first. GetChoices reads firstFilters, so it
  // is filled before Open, and ShowFilters comes last because it reads the list's choices.
  const auto* filters = OpeningRecord<std::vector<ArticleFilterType>>(initializerData);
  firstFilters = filters ? *filters : std::vector<ArticleFilterType>();
  Open();
  ShowFilters();
}

ListChoices ArticleListController::GetChoices(const int&) const {
  std::vector<ListFilter> filters;
  SortFilterData first;
  for (const ArticleFilterType type : EnumValues<ArticleFilterType>()) {
    // ARTICLE_KINDS is indexed by the enum's value, so its rows must keep the order of
    // ArticleFilterType, from Content at 0 to HowToPlay at 5.
    const auto& [key, term] = ARTICLE_KINDS[size_t(type)];
    filters.push_back({int(type), term, "type", key});
    // Each kind is added, chosen or not; the last argument is true for those in firstFilters. A
    // kind that is named twice there counts once.
    first.AddFilter(int(type), 0, key, std::ranges::count(firstFilters, type) > 0);
  }
  ListChoices choices({}, std::move(filters));
  choices.Choose(first);
  return choices;
}

std::vector<ArticleFilterType> ArticleListController::GetCurrentFilters() const {
  std::vector<ArticleFilterType> filters;
  // The keys are the enum values that GetChoices stored as ints, so the cast back gives the same
  // kind.
  for (const int key : list->GetChoices().GetFilterKeys()) filters.push_back(ArticleFilterType(key));
  return filters;
}

ArticleListController::PageTask ArticleListController::FetchPage(PagedRequest page) {
  std::vector<std::string> types;
  for (const ArticleFilterType type : GetCurrentFilters()) types.push_back(ARTICLE_KINDS[size_t(type)].Key);
  ArticleTypeFindRequest request(types, list->GetSearch());
  request.Page = page.Page;
  request.CancellationToken = page.CancellationToken;
  auto articles = co_await ArticleManager::Instance()->FetchArticlesAsync(request);
  // A failed fetch gives no page at all, which differs from a page without articles.
  if (!articles) co_return std::nullopt;
  co_return CountedPage<std::shared_ptr<ArticleModel>>{std::move(*articles)};
}

void ArticleListController::Fill(const Ref<ScrollCell>& cell, const std::shared_ptr<ArticleModel>& article,
                                 int) {
  const Ref<ArticleListItem> item = cell->Find<ArticleListItem>();
  // Assigned rather than added, so a cell that is filled again still has one callback.
  item->callBack = {this, &ArticleListController::NavigateToNewsDetail};
  item->Initialize(article);
}

// An article's own screen may have fetched it once more, and then changes another model than the list's.
void ArticleListController::RefreshModelData(const ArticleDataUpdatedEvent& event) {
  Replace(event.Model, &ArticleModel::GetArticleId);
}

void ArticleListController::OnSortFilter() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::ARTICLE_VIEW_FILTER_OPTIONS);
}

void ArticleListController::OnAcceptSortFilter() {
  // The list already holds the accepted choice here, so the title and the event agree. The event
  // gets the enum's names, not the translated terms: Content and VipInfo give "Content/VipInfo".
  ShowFilters();
  std::vector<std::string> names;
  for (const ArticleFilterType type : GetCurrentFilters()) names.push_back(EnumName(type));
  AnalyticsManager::TrackEvent(AnalyticsConstants::ARTICLE_SET_FILTER_OPTIONS,
                               {AnalyticsConstants::FILTER, fmt::to_string(fmt::join(names, "/"))});
}

void ArticleListController::ShowFilters() {
  std::vector<std::string> kinds;
  for (const ArticleFilterType type : GetCurrentFilters())
    kinds.push_back(TermLookup::Get(ARTICLE_KINDS[size_t(type)].Term));
  filterHighlight->SetHighlightState(!kinds.empty());
  // No kind and every kind both read as all articles, while the highlight is on as soon as one
  // kind is chosen. Two chosen kinds give their two terms with a slash between them.
  const bool showsAll = kinds.empty() || kinds.size() == std::size(ARTICLE_KINDS);
  articleTypeTitle->SetText(showsAll ? TermLookup::Get("News/ALL_ARTICLES")
                                     : fmt::to_string(fmt::join(kinds, "/")));
}

void ArticleListController::NavigateToNewsDetail(const ArticleInitializationData& article) {
  Navigator::Open(LayoutDefinitions::GetArticleDetailScreen(article));
}
}  // namespace Corvid
