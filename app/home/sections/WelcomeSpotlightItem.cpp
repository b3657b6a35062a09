/*
 * Wires the greeting's two buttons: one opens the article list filtered to how to play, the other
 * passes the wish to hide the greeting on to the handler in the record.
 */
#include "app/home/sections/WelcomeSpotlightItem.h"

#include "app/articles/list/ArticleFilterType.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(WelcomeSpotlightItem, FIELD(gettingStartedButton), FIELD(hideWelcomeAnnouncementButton))

void WelcomeSpotlightItem::OnCreated() {
  // The button leads to the articles, so it is shown only where the news feature is on. The hide
  // button doesn't depend on that.
  gettingStartedButton.Show(FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_NEWS));
  Listen(gettingStartedButton->Clicked, &WelcomeSpotlightItem::GoToHowToArticles);
  Listen(hideWelcomeAnnouncementButton->Clicked, &WelcomeSpotlightItem::OnHideClicked);
}

void WelcomeSpotlightItem::GoToHowToArticles() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::ANNOUNCEMENTS_GET_STARTED);
  const std::vector<ArticleFilterType> howTo{ArticleFilterType::HowToPlay};
  Navigator::Open(LayoutDefinitions::GetArticlesScreen(howTo), {.clearStack = true});
}
}  // namespace Corvid
