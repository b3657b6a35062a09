/*
 * Shows who wrote a timeline post; clicks on the details button go to the record's handler.
 */
#include "app/home/sections/stories/CollectorTimelineSpotlightItem.h"

#include "app/profile/header/ProfileHeaderView.h"
#include "app/social/timeline/posts/CollectorTimelinePostView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectorTimelineSpotlightItem, FIELD(profileHeaderView), FIELD(viewDetailsButton))

void CollectorTimelineSpotlightItem::OnCreated() {
  Listen(viewDetailsButton->Clicked, &CollectorTimelineSpotlightItem::OnClicked);
}

void CollectorTimelineSpotlightItem::Fill() {
  // The author comes from the post view's own function, so that both agree on who it is.
  profileHeaderView->SetProfile(CollectorTimelinePostView::AuthorOf(*GetData()->PostInfo), false);
}
}  // namespace Corvid
