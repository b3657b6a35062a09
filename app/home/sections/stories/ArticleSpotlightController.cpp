/*
 * Fills the news section and handles its taps. Fetch asks for three fields of each article and
 * wraps up to MaxItemCount of them in records that carry a handler back to this controller. A tap
 * then loads the article again by its id before the detail screen opens.
 */
#include "app/home/sections/stories/ArticleSpotlightController.h"

#include "app/articles/ArticleManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ArticleSpotlightController, BASE(SpotlightSection))

void ArticleSpotlightController::OnCreated() {
  const FeatureState state =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_NEWS, FeatureState::On);
  // Has to come before Begin, which may start filling the view at once and relies on the page size
  // and actions given here.
  view->Init("Home/SPOTLIGHT_NEWS", VisibleItemCount, {this, &ArticleSpotlightController::OnViewAll}, state);
  Begin(state);
}

Task<std::optional<SpotlightRecords>> ArticleSpotlightController::Fetch() {
  ArticlesRequest request;
  request.SelectFields = {"id", "title", "header_image"};
  const auto articles = co_await ArticleManager::Instance()->FetchArticlesAsync(request);
  // Nothing means failure, which Fill passes on to ShowFailure. An empty list counts as success
  // and shows the empty text.
  if (!articles) co_return std::nullopt;
  SpotlightRecords records;
  for (const auto& article : *articles) {
    // The request above sets no limit, so the list is cut here.
    if (int(records.size()) == MaxItemCount) break;
    const auto record = std::make_shared<ArticleSpotlightData>();
    record->Article = article;
    record->OnArticle = {this, &ArticleSpotlightController::OnViewArticle};
    records.push_back(record);
  }
  co_return records;
}

void ArticleSpotlightController::OnViewAll() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_ARTICLE_VIEW_ALL);
  Navigator::Open(LayoutDefinitions::GetArticlesScreen(), {.clearStack = true});
}

// Home has only the article's title and picture, so the whole of it is fetched first.
Task<> ArticleSpotlightController::OnViewArticle(std::shared_ptr<ArticleModel> article) {
  LoadingLease loading;
  const auto whole = co_await ArticleManager::Instance()->FetchArticlesByIdAsync({article->GetArticleId()});
  // Released right after the fetch, so that the loading display doesn't last into the popup or the
  // next screen.
  loading.Release();
  // The section may have gone while the fetch was running, and then nothing is opened or tracked.
  if (IsGone()) co_return;
  if (!whole || whole->empty()) co_return PopupManager::Instance()->DisplayServerErrorPopup();
  AnalyticsManager::TrackHomescreen_ArticleViewed(article->GetArticleId());
  Navigator::Open(LayoutDefinitions::GetArticleDetailScreen(ArticleInitializationData{whole->front()}));
}
}  // namespace Corvid
