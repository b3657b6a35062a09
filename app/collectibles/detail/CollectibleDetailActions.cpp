/*
 * Carries out the buttons that take a card into a trade, to the store, to the timeline or to
 * another app. OnCreated ties the view's events to the handlers, and UpdateView decides from the
 * active card and the screen's mode which buttons are offered. The model is shared with the screen
 * and its active card changes under way, so each handler first takes its own hold of the card. The
 * handlers use that card without a null check: they count on UpdateView, which offers none of the
 * buttons when there is no card.
 */
#include "app/collectibles/detail/CollectibleDetailActions.h"

#include <fmt/format.h>

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/detail/CollectibleDetailModel.h"
#include "app/collectibles/detail/CollectibleDetailView.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/GameConfig.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/sharing/ShareToSocialBlock.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/social/timeline/TimelinePostReport.h"
#include "app/store/StoreManager.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeModel.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectibleDetailActions, FIELD(view), FIELD(shareToSocialBlock))

void CollectibleDetailActions::OnCreated() {
  Listen(view->TradeEvent, &CollectibleDetailActions::OnTrade);
  Listen(view->StoreEvent, &CollectibleDetailActions::OnFindInStore);
  Listen(view->ShareEvent, &CollectibleDetailActions::OnSocialShare);
}

void CollectibleDetailActions::UpdateView() {
  const Card& card = model->ActiveCardModel;
  const CollectibleDetailModeData& mode = model->modeData;
  // The card is tested first in each condition, so the mode is not asked about a null card.
  view->SetCanTrade(card && mode.CanTrade(card));
  view->SetCanSearchStore(card && mode.CanSearchInStore(),
                          card && card->GetAvailability() != AvailabilityState::ForSale);
  view->SetCanShare(card && mode.CanShare(card));
}

// ---- Trade and store

static void OpenBlindTrade(const std::shared_ptr<CollectibleModel>& card) {
  // The user's own card stands on the "To" side here, together with the user's own id.
  const auto trade =
      std::make_shared<TradeModel>(ModifiableTradeInfo{.Type = TradeTargetType::Blind,
                                                       .ToCollectibles = CardCounts::Of({card}),
                                                       .ToId = ProfileManager::GetCurrentId()});
  // The same trade goes into either screen, but the type of the initialization data, the display
  // mode and the last arguments belong together, so change them as a set.
  Navigator::Open(
      GameConfig::HasTradeImprovementsFor(GameConfig::GetBundle())
          ? LayoutDefinitions::GetTradeScreen(TradeMode::Blind,
                                              TradeControllerInitializationData{trade, TradeMode::Blind},
                                              DisplayMode::Hidden, "Common/Back", true)
          : LayoutDefinitions::GetTradeScreen(TradeMode::Blind, BlindTradeInitializationData{trade},
                                              DisplayMode::Small, {}, false));
}

Task<> CollectibleDetailActions::OnTrade() {
  static constexpr double LOCKED_SECONDS = 1;
  // A copy and not a reference: AskOwnerFor waits for a profile, and the event tracked after it
  // must still name the card that was tapped.
  const Card card = model->ActiveCardModel;
  // The first call that answers true ends the trade, and the guest check isn't made when the
  // trades are locked.
  if (PopupManager::TradesLockedPopup() ||
      LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::CARD_DETAIL_VIEW_TRADE_BUTTON_CLICKED))
    co_return;
  if (card->IsLocked()) {
    PopupManager::Instance()->ShowPassive(TermLookup::Get("Cards/Card Locked"), LOCKED_SECONDS);
    co_return;
  }

  // The event below is tracked after either way, also when the owner's profile couldn't be
  // fetched. It uses only the local card, so nothing of this component is needed after the wait.
  if (model->ownerProfileId == ProfileManager::GetCurrentId())
    OpenBlindTrade(card);
  else
    co_await AskOwnerFor(card);
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_CLICKED_TRADE_MENU,
                               {AnalyticsConstants::CARD_ID, card->GetId()});
}

// The card is passed by value, because a coroutine's reference parameter could dangle once it has
// waited.
Task<> CollectibleDetailActions::AskOwnerFor(Card card) {
  LoadingLease loading;
  const auto owner = co_await ProfileManager::Instance()->FetchProfile(model->ownerProfileId, false);
  // Released before the outcome is handled, so the loading display doesn't last into the error
  // popup or the trade screen.
  loading.Release();
  // The component may have gone during the wait, and then neither a popup nor a screen should
  // open.
  if (IsGone()) co_return;
  if (!owner) co_return PopupManager::Instance()->DisplayServerErrorPopup();

  Navigator::Open(LayoutDefinitions::GetLocalUserTradeDetailScreen(TradeDetailInitializationData{
      .TradeModel = TradeModel::DraftFor(owner, CardCounts::Of({card})), .ShowTradingMenu = true}));
}

void CollectibleDetailActions::OnFindInStore() {
  const Card card = model->ActiveCardModel;
  Forget(StoreManager::Instance()->OpenDynamicStore("card", {card->GetId()}));
  // Ownership goes by the user's own copies, not by whose screen this is: with 0 copies it is
  // "False" even when the owner shown has some.
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CARD_CLICKED_DYNAMIC_STORE,
      {AnalyticsConstants::IS_OWNED_CARD, card->GetMyOwnedCount() > 0 ? "True" : "False",
       AnalyticsConstants::CARD_ID, card->GetId()});
}

// ---- Sharing

static void ConfirmPost(const CollectibleModel& card, const ITimelinePostInfo& post) {
  static constexpr double SECONDS = 2;
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_CDV_POST_ADDED,
                               DescribeAddedPost(post));
  // The name goes into text that can hold markup, so it is escaped to appear letter by letter.
  PopupManager::Instance()->ShowPassive(
      TermLookup::Get("CollectorTimeline/MSG_COLLECTIBLE_ADDED_TO_TIMELINE_TEMPLATE",
                      EscapeMarkup(card.GetFullName())),
      SECONDS);
}

static void ShareCollectibleToTimeline(const std::shared_ptr<CollectibleModel>& card) {
  // The callback shares ownership of the card, which thus lives as long as the editor may still
  // report a post, whatever happens to this component.
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostCreationScreen(
      {.Collectibles = CardCounts::Of({card}),
       .OnCreated = [card](const ITimelinePostInfo& post) { ConfirmPost(*card, post); }}));
  AnalyticsManager::TrackEvent(AnalyticsConstants::CARD_ADD_TO_NEW_TIMELINE_POST_CLICKED,
                               {AnalyticsConstants::COLLECTION_ID, card->GetId()});
}

void CollectibleDetailActions::OnSocialShare() {
  const Card card = model->ActiveCardModel;
  // The choice is offered only when the mode allows the timeline and the user is registered and
  // verified. Otherwise sharing outside starts at once, without a popup.
  if (!model->modeData.CanShareToCollectorTimeline() ||
      !ProfileManager::GetCurrent()->IsRegisteredAndVerified())
    return ShareCollectibleOutside(card);

  // The index follows the button list below: 0 is the timeline, anything else is outside. Reorder
  // both together. Only the outside way needs this component, for its share block, and so goes
  // through the reference.
  const auto chosen = [self = Ref(this), card](int index) {
    if (index == 0) return ShareCollectibleToTimeline(card);
    self.Try(&CollectibleDetailActions::ShareCollectibleOutside, card);
  };
  PopupManager::Instance()->InstantiateButtonListPopup(
      {TermLookup::Get("Sharing/Share On Timeline"), TermLookup::Get("Sharing/Share Outside")}, chosen, {});
}

void CollectibleDetailActions::ShareCollectibleOutside(const Card& card) {
  // The block gets its card before it is shown, so it doesn't appear with the data of an earlier
  // one.
  shareToSocialBlock->InitShareData({.CollectibleModel = card, .OwnerID = card->GetOwnerProfileID()});
  shareToSocialBlock.Show();
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTIBLE_SHARE_CLICKED,
                               {AnalyticsConstants::COLLECTIBLE_DEFINITION_ID, card->GetIdentifier()});
}

void CollectibleDetailActions::HideSharePanel() {
  shareToSocialBlock.Show(false);
}
}  // namespace Corvid
