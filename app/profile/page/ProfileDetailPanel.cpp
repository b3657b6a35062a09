/*
 * Puts a profile into the widgets of a page and turns button clicks into events for a listener
 * outside. OnCreated wires the buttons; from then on SetData, or the single setters that derived
 * panels pick from it, can run again whenever the profile changes, and no profile at all is valid
 * input. Two things don't come with the profile: the panel fetches the trophy count itself through
 * trophyCount, while the mute state is handed in through SetMuteButtonStates. Many widgets are
 * checked before use, so the same code serves panels that have just some of them.
 */
#include "app/profile/page/ProfileDetailPanel.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/header/ProfileStatusIndicator.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "app/ui/widgets/figures/RatingStars.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(ProfileDetailPanel, FIELD(collectionScoreButton), FIELD(diamondButton), FIELD(coinButton),
          FIELD(followersButton), FIELD(followingButton), FIELD(addFollowingButton), FIELD(trophyButton),
          FIELD(cardsOwnedButton), FIELD(onlineStatusButton), FIELD(timelineButton),
          FIELD(oppCardsOwnedButton), FIELD(oppTradeButton), FIELD(oppCollectionButton),
          FIELD(oppCuratedCollectionsButton), FIELD(oppBlockButton), FIELD(oppMuteButton),
          FIELD(oppListButton), FIELD(oppReportButton), FIELD(timelineButtonSplitter), FIELD(followUserImage),
          FIELD(followUserText), FIELD(isFollowingImage), FIELD(notFollowingImage),
          FIELD(searchFollowersImage), FIELD(collectionScoreTextField), FIELD(itemsOwnedTextField),
          FIELD(trophiesTextField), FIELD(trophiesTitleText), FIELD(gemsTextField), FIELD(coinsTextField),
          FIELD(followersCountText), FIELD(followingCountText), FIELD(blockText), FIELD(muteText),
          FIELD(onlineStatusText), FIELD(tradeScore), FIELD(loadingScreens), FIELD(trophiesLoadingScreen),
          FIELD(statusIndicator))

static constexpr LoadingScreenType MUTE_LOADING_TYPE = LoadingScreenType::DefaultNoOverlay;

void ProfileDetailPanel::OnCreated() {
  using Features = FeatureStateSettings;
  RaiseOnClick(collectionScoreButton, OnCollectionScoreButtonClicked);
  RaiseOnClick(trophyButton, OnTrophyButtonClicked);
  RaiseOnClick(cardsOwnedButton, OnCardsOwnedButtonClicked);
  // With the currency store off the diamond button gets no listener, so a click on it raises
  // nothing.
  if (Features::IsOn(Features::FEATURE_KEY_CURRENCY_STORE))
    RaiseOnClick(diamondButton, OnDiamondButtonClicked);
  RaiseOnClick(coinButton, OnCoinButtonClicked);
  RaiseOnClick(followersButton, OnFollowersButtonClicked);
  RaiseOnClick(followingButton, OnFollowingButtonClicked);
  RaiseOnClick(addFollowingButton, OnAddFollowingButtonClicked);
  RaiseOnClick(onlineStatusButton, OnOnlineStatusButtonClicked);
  RaiseOnClick(timelineButton, OnTimelineButtonClicked);
  // Shares its event with cardsOwnedButton, so a listener can't tell from the event which of the
  // two was clicked.
  RaiseOnClick(oppCardsOwnedButton, OnCardsOwnedButtonClicked);
  RaiseOnClick(oppTradeButton, OnOppTradeButtonClicked);
  RaiseOnClick(oppCollectionButton, OnCollectionButttonClicked);
  RaiseOnClick(oppCuratedCollectionsButton, OnOppCuratedCollectionsClicked);
  RaiseOnClick(oppBlockButton, OnOppBlockButtonClicked);
  RaiseOnClick(oppMuteButton, OnOppMuteButtonClicked);
  RaiseOnClick(oppListButton, OnOppListButtonClicked);
  RaiseOnClick(oppReportButton, OnOppReportButtonClicked);

  HandleButtonDisplay(Features::FEATURE_KEY_TRADELIST, oppListButton);
  HandleButtonDisplay(Features::FEATURE_KEY_TRADE, oppTradeButton);
  oppCuratedCollectionsButton.Show(Features::GetFeatureState(Features::FEATURE_KEY_CURATED_COLLECTIONS,
                                                             FeatureState::On) != FeatureState::Off);
}

// The event is a member of this panel, which stops listening when it goes.
void ProfileDetailPanel::RaiseOnClick(const Ref<Button>& button, Engine::Event<>& event) {
  if (button) button->Clicked.Add(this, [own = &event] { own->Raise(); });
}

// Fills everything for a panel that holds a whole page. The modules override this and call just
// the setters for their own widgets, so a setter added here doesn't reach them.
void ProfileDetailPanel::SetData(const Profile& model, bool isLocalUser) {
  SetFigures(model);
  SetFollowPanelInfo(model);
  SetOtherUserActions(model);
  SetOwnActions(isLocalUser);
}

// ---- Figures

template <class Number>
static void ShowFigure(const Ref<Text>& label, const ProfileDetailPanel::Profile& model,
                       Number ProfileViewModel::* figure, int decimals = 0) {
  if (!label) return;
  // A profile with 0 followers shows a formatted 0, while a missing profile shows "-"; the two
  // must stay distinct.
  label->SetText(model ? UIUtility::FormatRoundedNumber((*model).*figure, decimals)
                       : ProfileDetailPanel::UnknownCount);
}

void ProfileDetailPanel::SetFigures(const Profile& model) {
  ShowFigure(collectionScoreTextField, model, &ProfileViewModel::CollectionScore, 2);
  ShowFigure(itemsOwnedTextField, model, &ProfileViewModel::TotalCollectibleCount);
  ShowFigure(coinsTextField, model, &ProfileViewModel::Coins);
  ShowFigure(gemsTextField, model, &ProfileViewModel::Gems);
  // The stars get no "-": a missing profile is passed on as score 0 from 0 ratings.
  tradeScore.Try(&RatingStars::SetRatingCount, model ? model->TradeScore : 0,
                 model ? model->TradeRatingCount : 0);
}

void ProfileDetailPanel::SetFollowPanelInfo(const Profile& model) {
  ShowFigure(followersCountText, model, &ProfileViewModel::FollowerCount);
  ShowFigure(followingCountText, model, &ProfileViewModel::FollowingCount);
  // False for one's own profile and also while none has come, so both cases offer the search for
  // people. Picture and text below test the same conditions and must be changed together.
  const bool isOther = model && !model->IsLocalUser();
  followUserImage.Try(&Picture::SetSprite, !isOther           ? searchFollowersImage
                                           : model->Following ? isFollowingImage
                                                              : notFollowingImage);
  if (followUserText)
    followUserText->SetTerm(!isOther           ? "ProfileMenu/FIND_PEOPLE"
                            : model->Following ? "Social/IS_FOLLOWED"
                                               : "Social/START_FOLLOWING");
}

void ProfileDetailPanel::SetTrophyCount(const std::string& profileId) {
  trophyCount.Forget();
  SetTrophiesOwned({});
  // A fetch that was overtaken returns without hiding this screen, so it is hidden here; otherwise
  // an empty id could leave it up.
  trophiesLoadingScreen.Try(&LoadingScreenController::Hide);
  if (profileId.empty()) return;
  trophiesLoadingScreen.Try(&LoadingScreenController::ShowLoading, true);
  // The lambda and the coroutine each hold their own copy of the id, because the reference passed
  // in may be gone before the fetch is done.
  Forget(trophyCount.Fetch([=, this](Latest::Run run) { return FetchTrophyCount(profileId, run); }));
}

Task<bool> ProfileDetailPanel::FetchTrophyCount(std::string profileId, Latest::Run run) {
  const std::optional<int> count = co_await TrophyManager::Instance()->GetTrophyCountAsync(profileId);
  // After the wait a newer SetTrophyCount may own the label and the loading screen, so an outdated
  // run touches neither.
  if (!run.IsCurrent()) co_return false;
  SetTrophiesOwned(count);
  trophiesLoadingScreen.Try(&LoadingScreenController::Hide);
  // A count of 0 is a success; false means that no count came, and the label then reads "-".
  co_return count.has_value();
}

void ProfileDetailPanel::SetTrophiesOwned(std::optional<int> count) {
  if (trophiesTextField)
    trophiesTextField->SetText(count ? UIUtility::FormatRoundedNumber(*count) : UnknownCount);
  if (trophiesTitleText)
    trophiesTitleText->SetText(TermLookup::GetPlural("Awards/TROPHIES_PLURAL", count.value_or(0)));
}

void ProfileDetailPanel::ShowLoading() {
  for (const Ref<LoadingScreenController>& screen : loadingScreens) screen->ShowDefault();
}

void ProfileDetailPanel::HideLoading() {
  for (const Ref<LoadingScreenController>& screen : loadingScreens) screen->Hide();
}

// ---- Actions

void ProfileDetailPanel::SetOwnActions(bool isLocalUser) {
  onlineStatusButton.Show(isLocalUser &&
                          FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_ONLINE_STATUS_INDICATIOR));
  ProfileStatusIndicator::ShowPreference(onlineStatusText, statusIndicator);
  const bool hasTimeline = isLocalUser && CollectorTimelineService::IsOffered();
  timelineButton.Show(hasTimeline);
  timelineButtonSplitter.Show(hasTimeline);
}

// Treats a missing profile as neither blocked nor followed: the block button offers to block and
// the mute button is hidden. SetMuteButtonStates reads whether that button is active, so when the
// profile changes this has to run first.
void ProfileDetailPanel::SetOtherUserActions(const Profile& model) {
  const bool isBlocked = model && model->Ignored;
  if (FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_TRADE))
    oppTradeButton.Try(&Button::SetInteractable, !isBlocked);
  if (blockText) blockText->SetTerm(isBlocked ? "Common/UNBLOCK" : "Common/BLOCK");
  oppMuteButton.Show(model && model->Following && CollectorTimelineService::IsOffered());
}

// Unset on a visible button clears its text, disables it and puts the indicator over it; a later
// true writes the term for unmuting, enables the button and takes the indicator away. The label
// names what a click will do, not the present state.
void ProfileDetailPanel::SetMuteButtonStates(std::optional<bool> muted) {
  if (!oppMuteButton) return;
  if (muteText) muteText->SetText(muted ? TermLookup::Get(*muted ? "Common/UNMUTE" : "Common/MUTE") : "");
  oppMuteButton->SetInteractable(muted.has_value());
  if (muted || !oppMuteButton->IsActive()) return HideMuteButtonLoadingIndicator();
  // A second unset call keeps the indicator that is already there; a new one would overwrite the
  // reference by which the first is hidden.
  if (!muteButtonLoadingIndicator)
    muteButtonLoadingIndicator = LoadingManager::Instance()->ShowTargetedLoadingScreen(
        oppMuteButton->GetObject()->Get<Rectangle>(), MUTE_LOADING_TYPE);
}

void ProfileDetailPanel::HideMuteButtonLoadingIndicator() {
  // The member is emptied before the indicator is hidden, so a further call, such as OnDisabled
  // after the answer has come, does nothing.
  if (const Ref<SceneObject> indicator = std::exchange(muteButtonLoadingIndicator, nullptr))
    LoadingManager::Instance().Try(&LoadingManager::HideTargetedLoadingScreen, indicator, MUTE_LOADING_TYPE);
}
}  // namespace Corvid
