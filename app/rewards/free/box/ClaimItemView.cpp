/*
 * Shows one free reward and passes a press of its button on as ClaimButtonClicked. Both countdown
 * setters go through ShowTime, which shows the timer from 1 second up, but the mystery box's
 * setter also swaps the button for the timer.
 */
#include "app/rewards/free/box/ClaimItemView.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ClaimItemView, FIELD(TitleText), FIELD(ButtonText), FIELD(expirationText), FIELD(ClaimButton),
          FIELD(PackIcon), FIELD(MysteryBoxIcon), FIELD(FreeCoinsIcon), FIELD(ExpirationRoot))

void ClaimItemView::OnCreated() {
  // Without a button in the scene there is nothing to listen to, and the view still works as a
  // plain display.
  if (ClaimButton) Listen(ClaimButton->Clicked, &ClaimItemView::OnClaim);
}

void ClaimItemView::SetTitle(const std::string& text) {
  TitleText.Try(&Text::SetText, text);
}

void ClaimItemView::SetButtonText(const std::string& text) {
  ButtonText.Try(&Text::SetText, text);
}

void ClaimItemView::SetCountDown(int seconds) {
  ShowTime("Common/Expires In", seconds);
}

void ClaimItemView::SetCountDownForMysteryBox(int seconds) {
  // The reverse of the test in ShowTime, so button and timer never show together: at 1 the timer
  // stands alone, at 0 the button does.
  ClaimButton.Show(seconds < 1);
  ShowTime("Common/Can't Claim Yet", seconds);
}

void ClaimItemView::ShowTime(const char* prefixTerm, int seconds) {
  ExpirationRoot.Show(seconds >= 1);
  expirationText.Try(&Text::SetText,
                     TermLookup::Get(prefixTerm) + " " + UIUtility::FormatTimeDisplay(seconds));
}

void ClaimItemView::HideExpirationTimer() {
  ExpirationRoot.Show(false);
}
}  // namespace Corvid
