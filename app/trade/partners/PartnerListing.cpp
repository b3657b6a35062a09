/*
 * Shows the collectors who can be chosen as partners for a draft and writes the chosen one into
 * it. Initialize stores the shared draft and opens the list, FetchPage looks up partners for the
 * wanted card and sorts them by status, and Fill gives each row a callback that leads to Choose.
 * Choose completes the draft first and raises OnPartnerSelected last, so a listener finds the
 * partner already in place.
 */
#include "app/trade/partners/PartnerListing.h"

#include <algorithm>

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/text/TermLookup.h"
#include "app/core/utilities/AddCounts.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/RowProfile.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/utilities/CanBeSeen.h"
#include "app/ui/widgets/CanvasSpamBlocker.h"
#include "engine/base/SortStably.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(TradePartnerItem, FIELD(profile), FIELD(button), FIELD(tradeCountView), FIELD(friendIcon),
          FIELD(tradeCollectibleAmountText), FIELD(collectibleAmountFormat))
COMPONENT(PartnerListingController, FIELD(list), FIELD(followingToggle), FIELD(spamBlocker))

int TradePartner::GetCollectiblesCount() const {
  return SumOfCounts(collectibles);
}

// ---- A row

void TradePartnerItem::OnCreated() {
  Listen(button->Clicked, &TradePartnerItem::OnClicked);
}

// Sets all that depends on the partner, so a row can be given another one. The count is the sum
// over the partner's cards, so two copies of one card and one of another show as 3; at 0 the count
// is hidden.
void TradePartnerItem::Init(const TradePartner& partner, Handler<void()> onChosen) {
  GetObject()->StandFor(partner.Profile->GetId());
  const int count = partner.GetCollectiblesCount();
  tradeCountView.Show(count > 0);
  tradeCollectibleAmountText->SetText(Format(collectibleAmountFormat, count));
  const ProfileViewModel collector = RowProfile(partner.Profile);
  friendIcon.Show(collector.Following);
  profile->Cleanup();
  profile->SetProfile(collector, false);
  profile->ToggleFollowingImage(false);
  callback = std::move(onChosen);
}

void TradePartnerItem::Unsubscribe() {
  callback = {};
}

// ---- The list

void PartnerListingController::OnCreated() {
  Listen(followingToggle->Changed, &PartnerListingController::OnFollowingToggled);
  Listen(list->CountChanged, &PartnerListingController::OnCountChanged);
}

void PartnerListingController::OnEnabled() {
  // Lifts the block that Choose sets, so that a partner can be picked again when the list comes
  // back.
  spamBlocker->PreventSpam(false);
}

void PartnerListingController::Initialize(std::shared_ptr<TradeModel> draft) {
  activeTradeModel = std::move(draft);
  Component::Show(true);
  Open();
}

bool PartnerListingController::IsFollowingFilterActive() const {
  return followingToggle->IsOn();
}

// Online gives 0, offline 2 and any other status 1, so in ascending order the online partners come
// first and the offline ones last.
static int RankOfStatus(const TradePartner& partner) {
  const std::string& status = partner.Profile->GetStatus();
  return status == ProfileManager::STATUS_ONLINE ? 0 : status == ProfileManager::STATUS_OFFLINE ? 2 : 1;
}

// All partners come at once.
PartnerListingController::PageTask PartnerListingController::FetchPage(PagedRequest) {
  // The search takes a single card, the first one wanted. The test for empty must stay, as begin()
  // of an empty set can't be dereferenced.
  const CardCounts& wanted = activeTradeModel->TradeInfo.ToCollectibles;
  const auto answer = co_await TradeManager::Instance()->GetPartnerListingsAsync(
      wanted.empty() ? "" : wanted.begin()->Card->GetId(), IsFollowingFilterActive());
  if (!answer) co_return std::nullopt;
  // The total equals the number of items on this page, which tells the list that no further page
  // is to come.
  CountedPage<TradePartner> partners{.Total = int(answer->Partners.size())};
  for (const TradePartnerData& partner : answer->Partners)
    partners.Items.push_back({ProfileManager::CreateProfile(partner.Profile), partner.CollectibleWithCount});
  SortStably(partners.Items, {}, RankOfStatus);
  co_return partners;
}

// The message mustn't come over a step that the user has gone on to meanwhile.
void PartnerListingController::OnCountChanged(int count) {
  // An empty list brings up the message only while the following filter is on.
  if (count == 0 && IsFollowingFilterActive() && IsActive() && CanBeSeen(*GetObject()))
    PopupManager::Instance()->Instantiate(TermLookup::Get("Trades/NO_COLLECTORS_OWN_THIS"));
}

void PartnerListingController::Fill(const Ref<ScrollCell>& cell, const TradePartner& partner, int) {
  // The partner is captured by value, so a later tap doesn't depend on the reference that was
  // passed in for this call.
  cell->Find<TradePartnerItem>()->Init(partner, {this, [this, partner] { Choose(partner); }});
}

void PartnerListingController::EmptyCell(const Ref<ScrollCell>& cell, int) {
  // Drops the callback of an emptied cell, and with it the copy of the partner that the callback
  // holds.
  cell->Find<TradePartnerItem>().Try(&TradePartnerItem::Unsubscribe);
}

void PartnerListingController::Choose(const TradePartner& partner) {
  // Blocks further taps before the draft is changed, so that a second one can't replace the
  // partner while the next step is opening.
  spamBlocker->PreventSpam(true);
  ModifiableTradeInfo& trade = activeTradeModel->TradeInfo;
  trade.FromId = ProfileManager::GetCurrentId();
  trade.ToId = partner.Profile->GetId();
  trade.OtherProfile = partner.Profile;
  trade.Type = TradeTargetType::Targeted;
  AnalyticsManager::TrackEvent(AnalyticsConstants::BLINDTRADE_SELECT_TRADE_PARTNER,
                               {AnalyticsConstants::ONLINE_STATUS, partner.Profile->GetStatus()});
  OnPartnerSelected.Raise();
}
}  // namespace Corvid
