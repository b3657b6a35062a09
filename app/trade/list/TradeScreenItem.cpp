/*
 * Draws one row of the trade list in two stages. Initialize fills in the partner, the direction
 * and the kind of trade and calls ShowState for the status and the countdown. The cards of both
 * sides wait until the panel is maximized, when ShowSides draws them from the stored trade. Both
 * stages read that one field, so it has to be set before the row can be opened.
 */
#include "app/trade/list/TradeScreenItem.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/slots/CollectiblePanel.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/RowProfile.h"
#include "app/rewards/Redeemable.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradeScreenItem, FIELD(viewButton), FIELD(enhanceablePanel), FIELD(profileView),
          FIELD(incomingIcon), FIELD(outgoingIcon), FIELD(newTradeCommentIcon), FIELD(activeTradeBackground),
          FIELD(completedTradeBackground), FIELD(expirationTimerView), FIELD(acceptedTradeStatus),
          FIELD(inactiveTradeStatus), FIELD(openTradeTypeMark), FIELD(bulkTradeTypeMark),
          FIELD(localCollectiblePanel), FIELD(otherCollectiblePanel), FIELD(localRedeemableItemPanel),
          FIELD(otherRedeemableItemPanel), FIELD(localTitleText), FIELD(otherTitleText))

void TradeScreenItem::OnCreated() {
  Listen(viewButton->Clicked, &TradeScreenItem::OnView);
  Listen(enhanceablePanel->OnMaximize, &TradeScreenItem::ShowSides);
}

// Sets each mark to shown or hidden rather than just showing the ones that apply, so a row can be
// given another trade without traces of the former one. A null trade leaves the row as it was.
void TradeScreenItem::Initialize(const Trade& shownTrade) {
  if (!shownTrade) return;
  EnsureCreated();
  trade = shownTrade;
  enhanceablePanel->Reset();
  if (trade->GetOtherProfile())
    profileView->SetProfile(RowProfile(trade->GetOtherProfile()), false);
  else
    profileView->Cleanup();
  outgoingIcon.Show(trade->IsFromMe());
  incomingIcon.Show(!trade->IsFromMe());
  newTradeCommentIcon.Show(trade->HasNewComment());
  // "Open" is a trade for several cards here, "bulk" one for copies of a single card.
  openTradeTypeMark.Show(!trade->TradeInfo.IsBulk);
  bulkTradeTypeMark.Show(trade->TradeInfo.IsBulk);
  ShowState();
}

// Works from the stored trade alone, so it can be run again at any time; the countdown gets it as
// its handler for that reason.
void TradeScreenItem::ShowState() {
  const bool isComplete = trade->IsComplete(), isPending = trade->IsPending();
  const std::optional<DateTime> end = ParseDate(trade->GetExpirationTime());
  // A countdown needs a pending trade and a usable end: a time that can't be parsed, or that
  // equals the least date, counts as no end.
  const bool hasEnd = isPending && end && *end != DateTime::Least();
  completedTradeBackground.Show(isComplete);
  activeTradeBackground.Show(isPending);
  inactiveTradeStatus.Show(trade->IsInactive());
  acceptedTradeStatus.Show(isComplete && !trade->IsInactive());
  expirationTimerView.Show(hasEnd);
  // A complete trade may be inactive as well, and then the inactive label wins. The text goes to
  // the same label that was shown above.
  if (isComplete)
    (trade->IsInactive() ? inactiveTradeStatus : acceptedTradeStatus)
        ->SetText(TradeManager::GetStatusText(trade->GetTradeState()));
  if (hasEnd)
    expirationTimerView->StartTimer(*end, TermLookup::Get("Common/Expires In"),
                                    TermLookup::Get("Common/Expired"), {this, &TradeScreenItem::ShowState});
}

// ---- The cards

void TradeScreenItem::ShowSides() {
  ShowSide(trade->GetMyCollectibles(), "Trades/TRADE_AWAY", localCollectiblePanel, localRedeemableItemPanel,
           localTitleText);
  ShowSide(trade->GetOtherCollectibles(), "Trades/TRADE_RECEIVE", otherCollectiblePanel,
           otherRedeemableItemPanel, otherTitleText);
}

void TradeScreenItem::ShowSide(const CardCounts& cards, const char* titleTerm,
                               const Ref<CollectiblePanel>& cardPanel,
                               const Ref<RedeemableItemPanel>& bulkPanel, const Ref<Text>& title) const {
  // Exactly one of the two panels is shown. A bulk trade in a layout without a bulk panel falls
  // back to the card panel, so its cards still appear.
  const bool showsCounts = trade->TradeInfo.IsBulk && bulkPanel;
  title->SetText(TermLookup::Get(titleTerm));
  cardPanel.Show(!showsCounts);
  bulkPanel.Show(showsCounts);
  if (!showsCounts) {
    // Empties the panel that is now hidden. Try is used because the panel may be unset.
    bulkPanel.Try(&RedeemableItemPanel::Clear, true);
    return cardPanel->SetCollectibles(cards.Flatten());
  }
  bulkPanel->Init(Redeemable(RedeemableData{.Collectibles = cards.GetCounts()}), false);
}
}  // namespace Corvid
