/*
 * Shows the active card's name, figures and buttons, and passes the user's taps on as events; it
 * changes no card itself. OnCreated wires the widgets, and Init, once the cells exist, collects
 * their info pages and starts in card mode. After that the setters bring in what is to be shown.
 * The mode is the one state decided here: the mode button and a page's Close both go through
 * ChooseMode, which ends in SetMode.
 */
#include "app/collectibles/detail/CollectibleDetailView.h"

#include "app/collectibles/collection/ParallelView.h"
#include "app/collectibles/detail/CollectibleDetailInfoView.h"
#include "app/collectibles/detail/CollectibleFacts.h"
#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(CollectibleDetailView, FIELD(favoriteButton), FIELD(lockButton), FIELD(listButton),
          FIELD(modeButton), FIELD(shareButton), FIELD(theaterModeButton), FIELD(tradeButton),
          FIELD(storeButton), FIELD(modeText), FIELD(tradeText), FIELD(cardName), FIELD(origin),
          FIELD(collectibleCount), FIELD(collectibleCountOwner), FIELD(instanceCount), FIELD(saleState),
          FIELD(parallel), FIELD(light), FIELD(scrollView), FIELD(cardTexts), FIELD(collectibleModeRoot),
          FIELD(InputBlocker))

void CollectibleDetailView::OnCreated() {
  WireFlag(favoriteButton, &CollectibleDetailView::ToggleFavoriteEvent);
  WireFlag(lockButton, &CollectibleDetailView::ToggleLockEvent);
  WireFlag(listButton, &CollectibleDetailView::ListEvent);
  WireButton(shareButton, &CollectibleDetailView::ShareEvent);
  WireButton(theaterModeButton, &CollectibleDetailView::TheaterViewEvent);
  WireButton(tradeButton, &CollectibleDetailView::TradeEvent);
  WireButton(storeButton, &CollectibleDetailView::StoreEvent);
  // The mode belongs to this view, so its toggle may keep the state the tap gave it and needs no
  // WireFlag.
  modeButton->Changed.Add(this, &CollectibleDetailView::ChooseMode);
}

// The event is passed as a pointer to member, so one helper serves all plain buttons.
void CollectibleDetailView::WireButton(const Ref<Button>& button,
                                       Engine::Event<> CollectibleDetailView::* event) {
  button->Clicked.Add(this, [this, event] { (this->*event).Raise(); });
}

// A tap only asks for a change: the flag goes on showing what it is told.
void CollectibleDetailView::WireFlag(const Ref<Toggle>& flag,
                                     Engine::Event<> CollectibleDetailView::* event) {
  flag->Changed.Add(this, [this, flag, event](bool isOn) {
    // The toggle has already flipped when this runs, so the old state is put back: a tap on an
    // unset flag gives isOn = true, and the flag shows false again until a setter such as
    // SetFavorited says otherwise. It must happen before the event is raised, or it would
    // overwrite the state set by a listener that answers at once.
    flag->SetQuietly(!isOn);
    (this->*event).Raise();
  });
}

// Pages are appended and listened to here, so this is meant to run once. They must be in the list
// before SetMode, which brings each of them into the starting mode.
void CollectibleDetailView::Init() {
  for (const Ref<SnapScrollCell>& cell : scrollView->GetCells()) {
    infoViews.push_back(cell->Find<CollectibleDetailInfoView>());
    Listen(infoViews.back()->Close, &CollectibleDetailView::CloseInfo);
  }
  modeButton->SetInteractable(true);
  SetMode(false);
}

// ---- The card

// A card's origin reads "Juniper Vale · Opening Night", or what there is of it.
static std::string OriginOf(const CollectibleModel& card, bool showsSetName) {
  // An empty string stands for a missing part. With a team but no set, the plain join gives
  // "Juniper Vale", without a stray separator.
  const std::string team = card.ShowAffiliation() ? card.GetCollectibleAffiliation() : "";
  const std::string set = showsSetName ? card.GetSet().value_or(CollectibleSetDTO()).SetName : "";
  return team.empty() || set.empty() ? team + set : team + " · " + set;
}

void CollectibleDetailView::SetCard(const std::shared_ptr<CollectibleModel>& card, bool showsSetName) {
  static constexpr float LIGHT_OPACITY = 0.35f;
  static constexpr double LIGHT_SECONDS = 0.3;
  const auto team = card ? card->GetAffiliation() : nullptr;
  // The light is set before the early return below, so that without a card, or without a team, it
  // fades to clear and doesn't keep the last team's colour.
  light->FadeTo(team ? team->GetColor().WithOpacity(LIGHT_OPACITY) : CLEAR, LIGHT_SECONDS, Clock::Real);
  cardTexts.Show(bool(card));
  if (!card) return;

  cardName->SetText(card->GetFullName());
  origin->SetText(OriginOf(*card, showsSetName));
  instanceCount->SetText(CollectibleFacts::InstanceCount(*card));
  saleState->SetText(CollectibleFacts::SaleState(*card));
  // Not every card has a parallel; the widget is hidden for the others, or it would go on showing
  // that of the card before.
  const auto print = card->GetParallel();
  parallel.Show(bool(print));
  if (print) parallel->Init(*print);
}

void CollectibleDetailView::SetCollectibleCount(int count, bool isMyVersionOfCollectible) {
  collectibleCount->SetText(Format("x{0}", count));
  collectibleCountOwner->SetTerm(isMyVersionOfCollectible ? "Cards/MY_COPIES" : "Cards/THEIR_COPIES");
}

void CollectibleDetailView::SetOwner(bool isSignedInUser) {
  tradeText->SetTerm(isSignedInUser ? "Cards/FIND_A_TRADE" : "Cards/ASK_IN_A_TRADE");
}

// ---- Buttons

static void SetFlagState(Toggle& flag, bool isUsable, bool isOn) {
  // The state is set quietly, since a plain change would raise Changed and come back through
  // WireFlag as if the user had tapped.
  flag.SetInteractable(isUsable);
  flag.SetQuietly(isUsable && isOn);
}

void CollectibleDetailView::SetFavorited(bool canFavorite, bool isFavorited) {
  SetFlagState(*favoriteButton, canFavorite, isFavorited);
}

void CollectibleDetailView::SetLocked(bool canLock, bool isLocked) {
  SetFlagState(*lockButton, canLock, isLocked);
}

void CollectibleDetailView::SetInList(bool canAddToList, bool isInList) {
  SetFlagState(*listButton, canAddToList, isInList);
}

void CollectibleDetailView::SetTheaterButton(bool canInteract) {
  theaterModeButton->SetInteractable(canInteract);
}

void CollectibleDetailView::SetCanTrade(bool canTrade) {
  HandleButtonDisplay(FeatureStateSettings::FEATURE_KEY_TRADE, tradeButton, canTrade);
}

void CollectibleDetailView::SetCanSearchStore(bool canSearchStore, bool pending) {
  // A pending state outweighs permission: canSearchStore and pending both true give false.
  HandleButtonDisplay(FeatureStateSettings::FEATURE_KEY_STORE, storeButton, canSearchStore && !pending);
}

void CollectibleDetailView::SetCanShare(bool canShare) {
  HandleButtonDisplay(FeatureStateSettings::FEATURE_KEY_SHARE, shareButton, canShare);
}

// ---- Modes

void CollectibleDetailView::SetMode(bool isInfoMode) {
  GyroscopeManager::Instance().Try(&GyroscopeManager::BeginCalibration);
  // The field is set first because the lines below read it. The button is set quietly, so that a
  // change made by code doesn't run ChooseMode and raise ModeEvent.
  infoMode = isInfoMode;
  for (const Ref<CollectibleDetailInfoView>& page : infoViews)
    infoMode ? page->ShowInfo() : page->ShowCollectible();
  modeButton->SetQuietly(infoMode);
  // The label names the mode that a tap leads to, not the present one.
  modeText->SetTerm(infoMode ? "Common/COLLECTIBLE" : "Common/Info");
  collectibleModeRoot.Show(!infoMode);
}

// Only changes by the user come this way, closing an info page among them. A caller that uses
// SetMode gets no ModeEvent back.
void CollectibleDetailView::ChooseMode(bool isInfoMode) {
  SetMode(isInfoMode);
  ModeEvent.Raise();
}

void CollectibleDetailView::SetInputBlocker(bool isOn) {
  InputBlocker.Show(isOn);
}
}  // namespace Corvid
