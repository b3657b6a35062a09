/*
 * Shows an article in one of two layouts, depending on whether it has a header image, and reports
 * a tap through the handler in the record.
 */
#include "app/home/sections/stories/ArticleSpotlightItem.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ArticleSpotlightItem, FIELD(headerRoot), FIELD(headerImageRoot), FIELD(noHeaderRoot),
          FIELD(headerTitle), FIELD(noHeaderTitle), FIELD(textureFetchAsync), FIELD(viewButton))

void ArticleSpotlightItem::OnCreated() {
  Listen(viewButton->Clicked, &ArticleSpotlightItem::OnClicked);
}

void ArticleSpotlightItem::Fill() {
  const ArticleModel& article = *GetData()->Article;
  const bool hasPicture = article.HasHeaderImage();
  // All three roots are set each time, since the item may be filled again with an article of the
  // other kind.
  headerRoot.Show(hasPicture);
  headerImageRoot.Show(hasPicture);
  noHeaderRoot.Show(!hasPicture);
  (hasPicture ? headerTitle : noHeaderTitle)->SetText(article.GetTitle());
  if (!hasPicture || !textureFetchAsync) return;
  textureFetchAsync->Init(URLs::GetNewsImage(article.GetHeaderImageURL()));
  // Not waited for, so the title is there while the picture still loads.
  Forget(textureFetchAsync->Fetch());
}

void ArticleSpotlightItem::OnClicked() {
  // The local pointer keeps the article alive through the handler call, even if the item gets
  // another record meanwhile.
  const std::shared_ptr<ArticleModel> article = GetData()->Article;
  GetData()->OnArticle(article);
  AnalyticsManager::TrackHomescreen_ArticleViewed(article->GetArticleId());
}
}  // namespace Corvid
