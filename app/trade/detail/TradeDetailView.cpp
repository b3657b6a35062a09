/*
 * Turns clicks on the buttons of a trade's screen into events, and shows or hides those buttons as
 * its caller asks. OnCreated ties the buttons to their events once, so the setters change only
 * what is seen or can be pressed, not what a click does. No trade state is kept here: the caller
 * works out which buttons apply and passes in the result.
 */
#include "app/trade/detail/TradeDetailView.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradeDetailView, FIELD(loadingScreen), FIELD(expirationTimer), FIELD(newCommentRooster),
          FIELD(createButton), FIELD(acceptButton), FIELD(deleteButton), FIELD(declineButton),
          FIELD(updateButton), FIELD(submitUpdateButton), FIELD(exitUpdateButton), FIELD(newButton),
          FIELD(tradeAgainButton), FIELD(commentsButton), FIELD(updateText))

void TradeDetailView::OnCreated() {
  // The event pointers aim at members of this view, not at this local table, so the handlers can
  // go on using them once the table is gone. For the same reason each handler copies its pointer.
  // A button that is not bound is passed over.
  const std::pair<Ref<Button>, Engine::Event<>*> buttons[] = {
      {createButton, &OnCreate},         {acceptButton, &OnAccept}, {deleteButton, &OnDelete},
      {declineButton, &OnDecline},       {updateButton, &OnUpdate}, {submitUpdateButton, &OnSubmitUpdate},
      {exitUpdateButton, &OnExitUpdate}, {newButton, &OnNew},       {tradeAgainButton, &OnTradeAgain},
      {commentsButton, &OnViewComments}};
  for (const auto& [button, event] : buttons)
    if (button) button->Clicked.Add(this, [event = event] { event->Raise(); });
}

// ---- Buttons

void TradeDetailView::SetAcceptButtonVisibility(bool visible) {
  acceptButton.Show(visible);
}
void TradeDetailView::SetDeclineButtonVisibility(bool visible) {
  declineButton.Show(visible);
}
void TradeDetailView::SetUpdateButtonVisibility(bool visible, bool isCounterOffer) {
  updateButton.Show(visible);
  // The label is set even for a hidden button, so updateText has to be bound whenever this is
  // called.
  updateText->SetTerm(isCounterOffer ? "Trades/COUNTER" : "Trades/EDIT");
}
void TradeDetailView::SetExitUpdateButtonVisibility(bool visible) {
  exitUpdateButton.Show(visible);
}
void TradeDetailView::SetDeleteButtonVisibility(bool visible) {
  deleteButton.Show(visible);
}
void TradeDetailView::SetNewButtonVisibility(bool visible) {
  newButton.Show(visible);
}
void TradeDetailView::SetTradeAgainButtonVisiblity(bool visible) {
  tradeAgainButton.Show(visible);
}
void TradeDetailView::SetCreateButtonVisibility(bool visible, bool interactable) {
  createButton.Show(visible);
  // The button has to be bound here, whether it is shown or not.
  createButton->SetInteractable(interactable);
}
void TradeDetailView::SetSubmitUpdateButtonVisibility(bool visible, bool interactable) {
  submitUpdateButton.Show(visible);
  submitUpdateButton->SetInteractable(interactable);
}

// ---- All else

void TradeDetailView::ShowLoadingScreen() {
  loadingScreen->ShowDefault();
}
void TradeDetailView::HideLoadingScreen() {
  loadingScreen->Hide();
}

void TradeDetailView::SetExpirationTime(DateTime expirationTime, const std::string& finishedStatus,
                                        Handler<void()> onEnd) {
  expirationTimer->StartTimer(expirationTime, TermLookup::Get("Common/Expires In"), finishedStatus,
                              std::move(onEnd));
}
void TradeDetailView::SetExpirationTime(TimeSpan lifetime) {
  // A fixed span has no end to reach, so it takes neither a finished status nor a callback.
  expirationTimer->SetStaticTime(lifetime, TermLookup::Get("Common/Expires In"));
}
}  // namespace Corvid
