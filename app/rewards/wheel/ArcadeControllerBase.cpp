/*
 * Runs the prize wheel's screen: it loads tickets and prizes, draws them, plays, and offers energy
 * for a video. Longer work runs as acts, which Begin chains through `running` so that they don't
 * overlap. ArcadeManager holds the state, and ShowArcade redraws the whole screen from it, or
 * shows the failure if a part is lacking. Work outside the chain, such as the ticket timer's,
 * checks `running` before it redraws everything.
 */
#include "app/rewards/wheel/ArcadeControllerBase.h"

#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/net/NetworkUtility.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/rewards/wheel/ArcadePlay.h"
#include "app/rewards/wheel/ArcadeViewBase.h"
#include "app/rewards/wheel/AttachPointItem.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ads/AdServices.h"
#include "app/services/ads/AdUnitsProvider.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(ArcadeControllerBase, FIELD(view), FIELD(loadingScreen), FIELD(content), FIELD(failure),
          METHOD(Retry))

static const std::string& EnergyPlacement() {
  static const std::string name(EnumName(AdUnitsProvider::AdPlacement::ArcadeEnergy));
  return name;
}

static bool IsEnergyCapped() {
  return AdServices::Instance()->Mediation->IsRewardedVideoPlacementCapped(EnergyPlacement());
}

// Only the events are connected here; no load is started.
void ArcadeControllerBase::OnEnabled() {
  ListenWhileEnabled(view->OnCollectibleTap, &ArcadeControllerBase::NavigateToCardDetailView);
  ListenWhileEnabled(view->PlayArcadeEvent, &ArcadeControllerBase::HandlePlayArcadePressed);
  ListenWhileEnabled(view->EarnEnergyEvent, &ArcadeControllerBase::HandleEarnEnergyPressed);
  ListenWhileEnabled(view->OutOfEnergyEvent, &ArcadeControllerBase::HandleSpinButtonNoEnergyPressed);
  ListenWhileEnabled(ArcadeManager::Instance()->arcadeEnergyAcquired,
                     &ArcadeControllerBase::HandleArcadeEnergyAcquired);
}

// ---- Acts. Each finds the stage as the one before has left it.

void ArcadeControllerBase::Begin(Act act) {
  // The new chain takes the old one with it, so `running` is done only when every act begun so far
  // has ended.
  running = RunAfter(running, act);
}

Task<> ArcadeControllerBase::RunAfter(Task<> former, Act act) {
  // Only the end of the former act matters here; its result is not read.
  if (!former.IsDone()) co_await Outcome{former};
  co_await (this->*act)();
}

// ---- Loading

Task<> ArcadeControllerBase::FindAvailable() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  failure.Show(false);
  loadingScreen->ShowDefault();
  const bool isLoaded = co_await arcade->Load();
  loadingScreen->Hide();
  // A full load has just brought the prizes, so a refresh that was put off is no longer needed.
  // After a failed load it stays due.
  if (isLoaded) arcade->scheduleRefresh = false;
  // Called after a failure too, since ShowArcade judges by what the manager holds and not by this
  // one answer.
  ShowArcade();
}

// Only the prizes are renewed; the wallet stays as it is.
Task<> ArcadeControllerBase::Refresh() {
  // The new prizes may be there already.
  if (ArcadeManager::Instance()->GetTimeToRefresh() > TimeSpan()) co_return;
  // Input is released however the coroutine ends, since a blocker left on would lock the screen.
  // The view may be gone by then, hence Try.
  const OnExit release([this] { view.Try(&ArcadeViewBase::ToggleInputBlocker, false); });
  view->ToggleInputBlocker(true);
  co_await view->BeginPrizeRefreshAnimation();
  // The fetch and the redraw lie between the two animations, so that the prizes change while the
  // old ones are covered.
  co_await ArcadeManager::Instance()->FindAvailableAsync(ProfileManager::GetCurrentId());
  ShowArcade();
  co_await view->EndPrizeRefreshAnimation();
}

static bool IsComplete() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  // The instance brings the prizes and the wallet the tickets; the screen can't be drawn with just
  // one of them.
  return arcade->HasArcadeInstance() && arcade->HasWallet();
}

void ArcadeControllerBase::ShowArcade() {
  content.Show(IsComplete());
  failure.Show(!IsComplete());
  // Nothing below may run on partial data. Until both parts are there, `missing` is left to fetch
  // them through FindMissing.
  if (!IsComplete()) return missing.KeepFetching([this] { return FindMissing(); });
  missing.Forget();
  StartTicketTimer();
  StartRefreshTimer();
  UpdateEnergyCount();
  SetCost();
  // Not awaited: avatars may take a while, and the figures need not wait for them.
  Forget(CreatePrizes());
  ToggleEarnEnergyBlock();
}

// Where the user is trying again, that goes first.
Task<bool> ArcadeControllerBase::FindMissing() {
  if (!running.IsDone()) co_return false;
  const bool isLoaded = co_await ArcadeManager::Instance()->Load();
  // Checked again, because an act may have begun during the load, and the screen is then that
  // act's to draw.
  if (isLoaded && running.IsDone()) ShowArcade();
  co_return isLoaded;
}

// When the tickets fail to load, the screen offers another try, but not over a play.
Task<> ArcadeControllerBase::RefreshTickets() {
  if (!co_await ArcadeManager::Instance()->GetTicketWalletAsync(ProfileManager::GetCurrentId())) {
    if (running.IsDone()) ShowArcade();
    co_return;
  }
  // The timer that led here has run out, so it is set again for the next ticket, or switched off
  // if the tickets are now full.
  StartTicketTimer();
  UpdateEnergyCount();
  ToggleEarnEnergyBlock();
}

// ---- Prizes

Task<> ArcadeControllerBase::CreatePrizes() {
  // Marks this layout as the latest. A run that is still waiting for avatars when another begins
  // finds out below and stops.
  const Latest::Run run = layout.Begin();
  prizeModel = PrizeModel(ArcadeManager::Instance()->GetPrizes());
  avatarDefs.clear();
  std::map<int, std::string> avatars;  // by place
  for (int index = 0; index < view->GetNumberOfPrizes(); ++index) {
    // Every place is drawn at once, avatars by their type alone as no definition has come yet.
    // With avatars at places 2 and 5, those two are drawn again later, each when its definition
    // arrives.
    ShowPrize(index);
    // ShowPrize has hidden such a place already, so there is no avatar to fetch for it.
    if (index >= prizeModel.GetPrizeCount() || prizeModel.IsClaimed(index)) continue;
    if (prizeModel.GetPrizeTypeInSlot(index) != PrizeType::Customization) continue;
    const std::string avatar = prizeModel.GetSingleAvatarFromIndex(index);
    if (!avatar.empty())
      avatars[index] = avatar;
    else
      AppLog::LogError("ughhh something borked");
  }
  for (const auto& [index, id] : avatars) {
    const auto avatar =
        co_await CustomizationManager::Instance()->FetchDefinition<AvatarCustomizationDefinition>(id);
    // Tested after each wait and before avatarDefs is written, or an old run would put its avatars
    // into the new layout.
    if (!run.IsCurrent()) co_return;
    if (!avatar) {
      AppLog::LogError("Dictionary doesn't contain index somehow!");
      continue;
    }
    avatarDefs[index] = avatar;
    ShowPrize(index);
  }
}

void ArcadeControllerBase::ShowPrize(int index) {
  const Ref<AttachPointItem> place = view->GetAttachPoint(index);
  if (!place) return;
  const std::vector<PrizeData> prizes = ArcadeManager::Instance()->GetPrizes();
  // Claims are read from the manager and not from prizeModel, which is a copy made when the layout
  // began. A prize claimed while avatars were loading thus stays hidden.
  if (index >= int(prizes.size()) || prizes[size_t(index)].Claimed) return place->Hide();
  const PrizeType type = prizeModel.GetPrizeTypeInSlot(index);
  const auto avatar = avatarDefs.find(index);
  if (type == PrizeType::Customization && avatar != avatarDefs.end())
    place->SetImage(URLs::GetProfileAvatarImageUrl(avatar->second->GetImageLarge()),
                    {this, [this, index] { OnAvatarClicked(index); }});
  else
    place->SetImage(type, GetCardAt(index));
}

std::shared_ptr<CollectibleModel> ArcadeControllerBase::GetCardAt(int index) const {
  // An index beyond the prizes is answered with no card, so callers needn't check the range first.
  if (index < 0 || index >= prizeModel.GetPrizeCount()) return nullptr;
  return ArcadeManager::Instance()->GetCard(prizeModel.GetSingleCard(index));
}

void ArcadeControllerBase::RemoveFromArcade(int index) {
  if (index < 0 || index >= view->GetNumberOfPrizes())
    return AppLog::LogError("prizeIndex out of range when trying to remove prize from arcade: index = " +
                            std::to_string(index));
  // Hiding a place twice does no harm, which StartAction relies on.
  view->GetAttachPoint(index).Try(&AttachPointItem::Hide);
}

// ---- Figures

void ArcadeControllerBase::UpdateEnergyCount() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  // Tickets won in a play that is still being revealed are held back. If the manager has 7 and 3
  // of them are hidden, the view shows 4 until RevealPrize sets hiddenTickets to 0 and calls this
  // again.
  view->SetTicketCount(arcade->GetNumberTickets() - hiddenTickets, arcade->GetMaxTickets(),
                       arcade->GetEarnedTickets());
  view->ToggleSpinButtons(arcade->CanPlay());
}

void ArcadeControllerBase::SetCost() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  view->SetEmpty(arcade->IsWheelEmpty());
  view->SetCost(arcade->GetPlayCost());
}

void ArcadeControllerBase::StartTicketTimer() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  // With full tickets there is nothing to wait for, so the view gets no time at all instead of
  // zero.
  const auto left = arcade->AreTicketsFull() ? std::nullopt : std::optional(arcade->GetTimeToTicket());
  view->SetTicketTimer(left, {this, &ArcadeControllerBase::RefreshTickets});
}

void ArcadeControllerBase::StartRefreshTimer() {
  view->SetPrizeRefreshTimer(ArcadeManager::Instance()->GetTimeToRefresh(),
                             {this, &ArcadeControllerBase::OnRefreshTimerEnd});
}

void ArcadeControllerBase::OnRefreshTimerEnd() {
  // New prizes must not replace the old ones in the middle of a play. The flag puts the refresh
  // off, and StartAction takes it up after the prize has been removed.
  if (ArcadeManager::Instance()->isPlaying)
    ArcadeManager::Instance()->scheduleRefresh = true;
  else
    Begin(&ArcadeControllerBase::Refresh);
}

// ---- Plays

void ArcadeControllerBase::HandlePlayArcadePressed() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  const Ref<PopupManager> popups = PopupManager::Instance();
  // A second press is ignored during a play, and also while any other act, such as a load or
  // refresh, is still under way.
  if (arcade->isPlaying || !running.IsDone()) return;
  if (!NetworkUtility::IsInternetReachable())
    return popups->DisplayServerErrorPopup(ServerErrorType::NO_INTERNET);
  // Tested before the tickets, so that an empty wheel is given as the reason even to a user who
  // couldn't pay for a play.
  if (arcade->IsWheelEmpty()) {
    popups->Instantiate(TermLookup::Get("Claim/WHEEL_IS_EMPTY_BODY"),
                        TermLookup::Get("Claim/WHEEL_IS_EMPTY_TITLE"));
    return;
  }
  if (arcade->CanPlay()) return Begin(&ArcadeControllerBase::StartAction);
  // A view with a button of its own for this case tells the user itself, so the popup would say it
  // twice.
  if (!view->HasNoEnergySpinButton())
    popups->Instantiate(TermLookup::Get("Claim/OUT_OF_ENERGY_BODY"),
                        TermLookup::Get("Claim/OUT_OF_ENERGY_TITLE"));
  AnalyticsManager::TrackEvent(AnalyticsConstants::PRIZE_WHEEL_EMPTY);
}

Task<> ArcadeControllerBase::StartAction() {
  const OnExit release([this] { view.Try(&ArcadeViewBase::ToggleInputBlocker, false); });
  view->ToggleInputBlocker(true);
  // The opening animation runs alongside the request. The reveal gets hold of it too, so that the
  // prize is not shown before the animation has ended.
  const AnyTask beginning = view->BeginArcadeAction();
  const ArcadePlay::Reveal reveal(
      this, [this, beginning](ArcadePlayResponse play) { return RevealPrize(beginning, std::move(play)); });
  const std::optional<int> won =
      co_await ArcadePlay::Instance()->Run(reveal, {this, &ArcadeControllerBase::Retry});
  view->HideSelectedCard();
  // Released here and not just at exit, because a refresh may follow, which blocks and releases
  // the input for itself.
  view->ToggleInputBlocker(false);
  if (!won) co_return;
  // The play may have left the manager without its prizes or wallet, and then the figures below
  // can't be drawn.
  if (!IsComplete()) co_return ShowArcade();
  // The prize is removed once more here, since the reveal may have been cut short.
  RemoveFromArcade(*won);
  UpdateEnergyCount();
  ToggleEarnEnergyBlock();
  // The flag is cleared as it is read, so it leads to one refresh. Awaiting it here makes it part
  // of this act, and no new play can start until it ends.
  if (std::exchange(ArcadeManager::Instance()->scheduleRefresh, false)) co_await Refresh();
}

Task<> ArcadeControllerBase::RevealPrize(AnyTask beginning, ArcadePlayResponse play) {
  // The celebration needs the back key.
  const OnExit release([this] { view.Try(&ArcadeViewBase::ToggleInputBlocker, false); });
  // Tickets that are counted too early would give the prize away.
  hiddenTickets = play.RedeemableResponse->Tickets;
  // Drawn with the won tickets held back, so the count shows the cost of the play but not yet its
  // prize.
  UpdateEnergyCount();
  co_await Outcome{beginning};
  // Neither animation's result is read. The steps below have to follow in any case, or the won
  // tickets would stay hidden from the count.
  co_await Outcome{OnStartAction(play.PrizeIndex)};
  hiddenTickets = 0;
  UpdateEnergyCount();
  SetCost();
  StartTicketTimer();
}

// ---- Energy for a video

void ArcadeControllerBase::ToggleEarnEnergyBlock() {
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  // A spent daily allowance or a capped placement hides the offer. With a limit of 5, it
  // disappears once 5 videos have been watched.
  if (arcade->GetWatchedAdsPer24Hours() >= arcade->GetDailyAdsLimit() || IsEnergyCapped())
    return view->ToggleEarnEnergyVisibility(false);
  if (!FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_ARCADE_ENERGY_ADS)) return;
  // Energy that was earned but not yet used counts against a cap, so videos can't be hoarded
  // without end.
  const bool isOffered = arcade->GetEarnedTickets() < EARNED_ENERGY_CAP;
  view->ToggleEarnEnergyVisibility(isOffered);
  if (isOffered) AnalyticsManager::TrackEvent(AnalyticsConstants::PRIZE_WHEEL_EARN_ENERGY_SET_VISIBLE);
}

void ArcadeControllerBase::HandleEarnEnergyPressed() {
  if (!NetworkUtility::IsInternetReachable())
    return PopupManager::Instance()->DisplayServerErrorPopup(ServerErrorType::NO_INTERNET);
  const Ref<ArcadeManager> arcade = ArcadeManager::Instance();
  const Ref<IAdUnitsProvider> videos = AdUnitsProvider::GetWatchToEarnProvider();
  // Without a provider, or with the placement capped, the press has no effect; the popup below is
  // for a spent allowance or for no video being ready.
  if (!videos || IsEnergyCapped()) return;
  if (arcade->GetWatchedAdsPer24Hours() >= arcade->GetDailyAdsLimit() || !videos->IsRewardedVideoAvailable())
    return ShowNoAdsAvailablePopup();
  // The video is not awaited here. Energy gained is announced by the manager's
  // arcadeEnergyAcquired, which OnEnabled listens to.
  videos->ShowVideoPlacement(EnergyPlacement());
  AnalyticsManager::TrackEvent(AnalyticsConstants::PRIZE_WHEEL_EARN_ENERGY_PRESSED);
}

Task<> ArcadeControllerBase::CelebrateEnergy() {
  const OnExit release([this] { view.Try(&ArcadeViewBase::ToggleInputBlocker, false); });
  // The offer is hidden during the celebration; ShowArcade decides at the end of the load whether
  // it returns.
  view->ToggleEarnEnergyVisibility(false);
  view->ToggleInputBlocker(true);
  co_await view->ShowEarnedEnergyCelebration();
  // Started before the celebration is hidden, so the load and the closing animation share their
  // time. The act ends when both have.
  const Task<> finding = FindAvailable();
  co_await view->HideEarnedEnergyCelebration();
  co_await finding;
}

void ArcadeControllerBase::HandleSpinButtonNoEnergyPressed() {
  view->TriggerNoEnergyAnimation();
}

// ---- Details of a prize

void ArcadeControllerBase::NavigateToCardDetailView(const std::shared_ptr<CollectibleModel>& card) {
  CollectibleFindRequest request;
  request.Page = 1;
  request.PageCount = 75;
  request.ProfileId = ProfileManager::GetCurrentId();
  request.Mode = "all";
  // The detail screen is opened with a query, not with the model. The filter on the id narrows the
  // user's collectibles to this card, so the page size sets no limit here.
  request.AddFilter("id", card->GetId());
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.Filter = request}));
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::PRIZE_WHEEL_CLICKED_PRIZE,
      {AnalyticsConstants::PRIZE_ID, card->GetId(), AnalyticsConstants::PRIZE_TYPE, "collectible"});
}

void ArcadeControllerBase::OnAvatarClicked(int index) {
  // The definition must be there, as at() throws otherwise. ShowPrize keeps to this by making a
  // place clickable only once its avatar has come.
  AvatarDetailInitializationData data{.ViewedDefinition = avatarDefs.at(index)};
  const std::vector<PrizeData> prizes = ArcadeManager::Instance()->GetPrizes();
  // The popup pages through the avatars that can still be won. With avatars at places 1, 4 and 6
  // and the one at 4 claimed, it gets those at 1 and 6.
  for (const auto& [place, avatar] : avatarDefs)
    if (place < int(prizes.size()) && !prizes[size_t(place)].Claimed) data.AllDefinitions.push_back(avatar);
  PopupManager::Instance()->InstantiateAvatarDetailPopup(std::move(data));
}
}  // namespace Corvid
