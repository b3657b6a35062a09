/*
 * Shows a link as one of two buttons, one for web pages and one for places in the app, and follows
 * it on a tap. ShowData keeps the address, and both buttons share OnLink, which navigates to it
 * and tracks the click.
 */
#include "app/articles/widgets/LinkWidgetController.h"

#include "app/articles/detail/ArticleDeepLinkTextLookup.h"
#include "app/routes/DeepLinkManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(WidgetLinkData, FIELD(Text, "text"), FIELD(Url, "url"))
COMPONENT(LinkWidgetController, FIELD(urlButton), FIELD(deeplinkButton), FIELD(urlText), FIELD(deeplinkText))

void LinkWidgetController::OnCreated() {
  Listen(urlButton->Clicked, &LinkWidgetController::OnLink);
  Listen(deeplinkButton->Clicked, &LinkWidgetController::OnLink);
}

void LinkWidgetController::ShowData(const WidgetLinkData& data) {
  url = data.Url;
  // The argument is cut off for this check only; url keeps it for OnLink. A link without a text of
  // its own gets one looked up by its address.
  const bool isWebURL = DeepLinkManager::CheckIfValidWebUrl(DeepLinkManager::GetDeepLinkWithoutArgument(url));
  urlButton.Show(isWebURL);
  deeplinkButton.Show(!isWebURL);
  (isWebURL ? urlText : deeplinkText)
      ->SetText(data.Text.empty() ? ArticleDeepLinkTextLookup().GetText(url) : data.Text);
}

void LinkWidgetController::OnLink() {
  Forget(DeepLinkManager::Instance()->Navigate(url, DeepLinkSource::LINK_WIDGET));
  AnalyticsManager::TrackEvent(AnalyticsConstants::ARTICLE_LINK_CLICKED, {AnalyticsConstants::LINK, url});
}
}  // namespace Corvid
