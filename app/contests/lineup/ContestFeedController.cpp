/*
 * Shows a contest's comments and switches them between a small and an enlarged size. The
 * controller remembers the id of the feed it last requested, so showing the same contest again
 * skips the request. Errors only set a flag; Hide acts on it by forgetting the id, which makes the
 * next Show load again. Clicks on the view's button come back to the controller as an event, and
 * the controller then tells the view its new state.
 */
#include "app/contests/lineup/ContestFeedController.h"

#include "app/core/text/TermLookup.h"
#include "app/social/feed/FeedService.h"
#include "app/social/feed/screens/RegularFeedController.h"
#include "app/ui/enhanceables/TransitionEnhanceable.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ContestFeedView, FIELD(commentButton), FIELD(maximizeButton), FIELD(maximizeButtonText),
          FIELD(maximizeButtonName), FIELD(minimizeButtonName))
COMPONENT(ContestFeedController, FIELD(contestFeedView), FIELD(feedController), FIELD(feedViewEnhanceable))

void ContestFeedView::OnCreated() {
  if (Check(maximizeButton, "maximizeButton")) Listen(maximizeButton->Clicked, &ContestFeedView::OnMaximize);
}

void ContestFeedView::Show(bool areCommentsEnabled, bool maximized) {
  Component::Show(true);
  isMaximized = maximized;
  // Only the comment button depends on the flag; the button that changes the size is left as it
  // is.
  commentButton.Try(&Button::SetInteractable, areCommentsEnabled);
  // The label names where a click leads, not the present state: the lineup while enlarged, the
  // comments while small.
  maximizeButtonText.Try(&Text::SetText,
                         TermLookup::Get(isMaximized ? minimizeButtonName : maximizeButtonName));
}

void ContestFeedController::OnCreated() {
  Check(feedViewEnhanceable, "feedViewEnhanceable");
  if (Check(feedController, "feedController")) {
    Listen(feedController->FailedToUpdateFeed, &ContestFeedController::OnFailedToUpdateFeed);
    Listen(feedController->VenzoCodeErrorOccured, &ContestFeedController::OnVenzoCodeErrorOccured);
  }
  if (Check(contestFeedView, "contestFeedView"))
    Listen(contestFeedView->ShowMaximizedSelected, &ContestFeedController::OnShowMaximizedSelected);
}

void ContestFeedController::Show(const std::string& feedSourceId) {
  if (feedSourceId.empty() || !feedController || !contestFeedView) return Hide();
  const bool isLoaded = feedSourceId == lastFeedContestId;
  // Until the request has been made, the view is shown with its comment button disabled; the
  // second Show below enables it.
  contestFeedView->Show(isLoaded, isFeedViewMaximized);
  if (isLoaded) return;
  hasError = false;
  feedController->InitializeWithSourceId(feedSourceId);
  // If the request isn't accepted the id stays empty, so the next Show tries again and the size
  // can't be changed meanwhile.
  lastFeedContestId = feedController->RequestFeed() ? feedSourceId : "";
  contestFeedView->Show(true, isFeedViewMaximized);
}

void ContestFeedController::Hide() {
  if (hasError) lastFeedContestId.clear();
  contestFeedView.Try(&ContestFeedView::Hide);
}

void ContestFeedController::OnShowMaximizedSelected(bool isMaximized) {
  if (lastFeedContestId.empty()) return;
  isFeedViewMaximized = isMaximized;
  contestFeedView->Show(true, isMaximized);
  if (feedViewEnhanceable) feedViewEnhanceable->Enhance(isMaximized ? 1 : 0);
}

bool ContestFeedController::Shrink() {
  if (!isFeedViewMaximized || !contestFeedView || !contestFeedView->IsActive()) return false;
  OnShowMaximizedSelected(false);
  // The call above is ignored while no feed is loaded, so the flag is read again to report whether
  // the comments really became small.
  return !isFeedViewMaximized;
}

void ContestFeedController::OnVenzoCodeErrorOccured(int errorCode) {
  // Set before Hide, which then also forgets the id. Other errors leave the view open, and the
  // feed loads again only after a later Hide and Show.
  hasError = true;
  if (errorCode == FeedService::NO_FEED_FOUND_FOR_SOURCE_ID) Hide();
}
}  // namespace Corvid
