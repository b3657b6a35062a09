#include "app/trade/detail/RateTradePopup.h"

#include "app/core/text/TermLookup.h"
#include "app/trade/TradeManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/widgets/figures/RatingStars.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(RateTradePopup, FIELD(ratingStars), BASE(PopupPanel))

// The base gets no callbacks, so that the popup's buttons neither answer nor close by themselves.
void RateTradePopup::OnCreated() {
  PopupPanel::OnCreated();
  Listen(ratingStars->e_SetRatingInt, &RateTradePopup::SetRating);
  Listen(confirmButton->Clicked, &RateTradePopup::OnConfirmClicked);
  Listen(cancelButton->Clicked, &RateTradePopup::OnCancelClicked);
}

void RateTradePopup::Initialize(std::string ofTrade, PopupCallback onDone) {
  EnsureCreated();
  tradeId = std::move(ofTrade);
  callback = std::move(onDone);
  SetConfirmText(TermLookup::Get("Trades/RATE"));
  SetCancelText(TermLookup::Get("Trades/DONT_RATE"));
}

// A failure, of which the user has been told, leaves the choice to try again.
Task<> RateTradePopup::SendRatingToServer() {
  if (std::exchange(isSending, true)) co_return;
  const OnExit done([this] { isSending = false; });
  if (!co_await TradeManager::Instance()->RateTradeAsync(tradeId, rating)) co_return;
  PopupManager::Instance()->ShowPassive(TermLookup::Get("Trades/Trader Rated"));
  if (!IsGone()) Answer(callback);
}
}  // namespace Corvid
