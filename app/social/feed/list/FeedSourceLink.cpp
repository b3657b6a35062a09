/*
 * Shows the title and a picture of the article or campaign that a thread comes from, and hides the
 * whole object if there is neither. Show keeps the thread, and a tap makes Open act on it: a
 * campaign's screen opens directly, while an article is first fetched by its id.
 */
#include "app/social/feed/list/FeedSourceLink.h"

#include "app/articles/ArticleManager.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(FeedSourceLink, FIELD(title), FIELD(image), FIELD(articleSprite), FIELD(eventSprite))

void FeedSourceLink::OnCreated() {
  Listen(GetObject()->Get<Button>()->Clicked, &FeedSourceLink::Open);
}

void FeedSourceLink::Show(FeedPost thread) {
  post = std::move(thread);
  const bool isOfArticle = post->IsOfArticle();
  title->SetText(isOfArticle ? post->GetArticleTitle() : post->GetCampaignTitle());
  image->SetSprite(isOfArticle ? articleSprite : eventSprite);
  GetObject()->SetActive(isOfArticle || post->IsOfJourney());
}

Task<> FeedSourceLink::Open() {
  // Show may put another thread into the field while the fetch is awaited, so the one that was
  // tapped is held here.
  const FeedPost from = post;
  if (from->IsOfJourney()) {
    // An expired campaign gets a popup instead of its screen.
    if (from->GetJourneyStatus() == CampaignStatus::Expired)
      co_return void(PopupManager::Instance()->Instantiate(TermLookup::Get("Campaigns/EVENT_NOT_ACTIVE")));
    co_return Navigator::Open(LayoutDefinitions::GetCampaignJourneyScreen(from->GetJourneySourceID(), true));
  }
  LoadingLease loading;
  const auto articles =
      co_await ArticleManager::Instance()->FetchArticlesByIdAsync({from->GetArticleSourceId()});
  loading.Release();
  // A failed fetch and an answer without articles end in the same popup, which also keeps front()
  // from being called on an empty list.
  if (!articles || articles->empty()) co_return PopupManager::Instance()->DisplayServerErrorPopup();
  Navigator::Open(LayoutDefinitions::GetArticleDetailScreen(ArticleInitializationData{articles->front()}));
}
}  // namespace Corvid
