/*
 * Fills a header with one collector: name, avatar, balances, scores, status and follow mark.
 * SetProfile is the way in: it compares the new data with profileData, runs the numbers on from
 * the old values, stores the new ones and then requests the avatar. Later events for the same id
 * change just the relation or the avatar, and data without an id empties the header. Taps on
 * avatar and mail are raised as events, while the profile menu and the currency buttons are
 * handled here.
 */
#include "app/profile/header/ProfileHeaderView.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/profile/header/ProfileCelebration.h"
#include "app/profile/header/ProfileStatusIndicator.h"
#include "app/profile/relations/SocialActions.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/StoreController.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/kit/Amount.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/widgets/figures/RatingStars.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/draw/text/Markup.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ProfileHeaderView, FIELD(userName), FIELD(userNameHighlight), FIELD(nullProfileNameTerm),
          FIELD(avatar), FIELD(statusIndicator), FIELD(openProfileMenuButton), FIELD(guestCanOpenProfileMenu),
          FIELD(followingImage), FIELD(followingSprite), FIELD(notFollowingSprite),
          FIELD(CurrencyPanel, "currencyPanel"), FIELD(coinRoot), FIELD(coinAmount), FIELD(gemRoot),
          FIELD(gemAmount), FIELD(getMoreCoinsButton), FIELD(getMoreCurrencyButton), FIELD(getMoreCoinsIcon),
          FIELD(getMoreCurrencyIcon), FIELD(collectionScoreRoot), FIELD(collectionScore),
          FIELD(tradeScoreRoot), FIELD(tradeScore), FIELD(coinCelebration), FIELD(gemCelebration),
          FIELD(collectionScoreCelebration), FIELD(avatarCelebration), FIELD(mailRoot), FIELD(mailButton),
          FIELD(roosterItem), FIELD(expansion))

static constexpr int CURRENCY_DECIMAL_COUNT = 0, COLLECTION_SCORE_DECIMAL_COUNT = 2;
// Measured on the unrounded values: a collection score going from 10.00 to 10.01 runs on without a
// flourish, one going to 10.05 gets one. For coins and gems, which are whole numbers, a gain of 1
// is enough.
static constexpr double LEAST_CELEBRATED_GAIN = 0.02;
static constexpr float NO_NAME_OPACITY = 0.3f;

// On gives a usable button and the real count, Off hides the button. In a state that is neither,
// the button would be visible but unusable, with a count of 0.
static FeatureState InboxState() {
  return FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_INBOX, FeatureState::On);
}

void ProfileHeaderView::OnCreated() {
  Listen(GlobalEventDispatcher::Of<ProfileCustomizationUpdatedEvent>(),
         &ProfileHeaderView::OnCustomizationUpdated);
  Listen(GlobalEventDispatcher::Of<RelationChangedEvent>(), &ProfileHeaderView::OnRelationChanged);
  if (openProfileMenuButton) Listen(openProfileMenuButton->Clicked, &ProfileHeaderView::OpenProfileMenu);
  if (mailButton) Listen(mailButton->Clicked, &ProfileHeaderView::HandleMailButtonClicked);
  if (avatar) Listen(avatar->OnClick, &ProfileHeaderView::HandleAvatarClicked);
  // Gives the mail button its first state, which depends on the inbox feature even before a tab
  // has been selected.
  SetMailInteractibility(true);
  WireCurrencyButtons();
}

void ProfileHeaderView::WireCurrencyButtons() {
  const bool offersMore = FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_NEW_ADS);
  getMoreCoinsIcon.Show(offersMore);
  getMoreCurrencyIcon.Show(offersMore);
  // Without the feature the two buttons get no listener, and ProfileManager isn't given the
  // currency button.
  if (!offersMore) return;
  if (getMoreCoinsButton) Listen(getMoreCoinsButton->Clicked, &ProfileHeaderView::OfferFreeCoins);
  if (!getMoreCurrencyButton) return;
  if (!FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CURRENCY_STORE))
    return getMoreCurrencyButton->SetInteractable(false);
  Listen(getMoreCurrencyButton->Clicked, &ProfileHeaderView::OpenCurrencyStore);
  ProfileManager::Instance().Try(&ProfileManager::SetProfileHeaderCurrencyButton, getMoreCurrencyButton);
}

// ---- Who is shown

void ProfileHeaderView::SetProfile(ProfileViewModel data, bool animate) {
  // The empty header is a valid state, used for rows and bands that have nobody to show.
  if (data.Id.empty()) {
    AppLog::LogWarning("Trying to initialize with no profile data!");
    return InitAsEmpty();
  }
  // Must be worked out before profileData is replaced. Only the same collector's values may run
  // from old to new; another one's numbers would seem to be a gain or a loss.
  const bool isSame = profileData && profileData->Id == data.Id;
  // InitAsEmpty has turned the menu button off, so the first profile after it brings back the
  // state that was last asked for.
  if (!profileData) SetHeaderInteractibility(isHeaderUsable);
  // Takes the former collector's avatar away at once instead of leaving it up until the fetch has
  // ended.
  if (!isSame) SetCustomization(nullptr, false);
  // Reads the start values from profileData, so it has to run before the move below.
  ShowValues(data, animate && isSame);
  profileData = std::move(data);
  SetUserName(profileData->GetUsername());
  SetMailButtonVisibility(profileData->IsLocalUser());
  ShowStatus();
  ShowRelation();
  if (avatar)
    Forget(avatarRequest.Fetch(
        [this, animates = animate && isSame](Latest::Run run) { return FetchAvatarAsync(animates, run); }));
}

void ProfileHeaderView::Cleanup() {
  profileData.reset();
  textToHighlight.clear();
  // A fetch begun for the former profile must not fill the header after it has been emptied.
  avatarRequest.Forget();
  SetCustomization(nullptr, false);
}

void ProfileHeaderView::InitAsEmpty() {
  Cleanup();
  for (const Ref<SceneObject>& part :
       {collectionScoreRoot, tradeScoreRoot, CurrencyPanel, coinRoot, gemRoot, mailRoot})
    part.Show(false);
  // As profileData is gone by now, these two reset the dot to offline and hide the follow mark.
  ShowStatus();
  ShowRelation();
  // Set on the button itself rather than through SetHeaderInteractibility, which would overwrite
  // isHeaderUsable and lose the state that SetProfile restores.
  openProfileMenuButton.Try(&Button::SetInteractable, false);
  const std::string name = nullProfileNameTerm.empty() ? "" : TermLookup::Get(nullProfileNameTerm);
  // A term that reads "-" stands for no name at all.
  SetUserName(name == "-" ? "" : name, NO_NAME_OPACITY);
}

void ProfileHeaderView::SetTextToHighlight(std::string text, Color color) {
  // The highlight belongs to the shown name, so without one the text isn't even remembered.
  // Cleanup drops it, while a change from one profile to another keeps it.
  if (!profileData || profileData->GetUsername().empty()) return;
  textToHighlight = std::move(text);
  highlightColor = color;
  SetUserName(profileData->GetUsername());
}

void ProfileHeaderView::SetUserName(const std::string& name, float opacity) {
  if (!userName) return;
  userName->SetText(name);
  userName->SetColor(userName->GetColor().WithOpacity(opacity));
  userNameHighlight.Show(!textToHighlight.empty());
  // The highlighted label takes markup, so the name is escaped; otherwise characters in a name
  // could be read as formatting.
  if (userNameHighlight && !textToHighlight.empty())
    RichTextExtensions::SetTextWithHighlights(userNameHighlight, EscapeMarkup(name), textToHighlight,
                                              highlightColor);
}

// Without a start value the number stands there at once.
static void AnimateValueChange(const Ref<Amount>& amount, std::optional<double> start, double end,
                               int decimals, const Ref<ProfileCelebration>& celebration) {
  if (!amount) return;
  amount->Shorten(decimals);
  if (!start) return amount->SetValue(end);
  amount->RunTo(end);
  // Going from 100 to 150 plays "+50". A loss runs down to the new number without a flourish.
  if (celebration && end - *start >= LEAST_CELEBRATED_GAIN)
    celebration->Play(Format("+{0}", UIUtility::FormatRoundedNumber(end - *start, decimals)));
}

void ProfileHeaderView::ShowValues(const ProfileViewModel& data, bool animate) {
  const bool isLocalUser = data.IsLocalUser();
  const auto showBalance = [&](int ProfileViewModel::* balance, const Ref<SceneObject>& root,
                               const Ref<Amount>& amount, const Ref<ProfileCelebration>& celebration) {
    // Balances are shown for the signed-in user alone, and each is hidden by itself while it is
    // NO_BALANCE.
    const bool isShown = isLocalUser && data.*balance != NO_BALANCE;
    root.Show(isShown);
    if (!isShown) return;
    std::optional<double> start;
    // Reading profileData is allowed because animate implies that the same profile was shown
    // before. If its balance was unknown, start stays unset and the number appears without
    // running.
    if (animate && (*profileData).*balance != NO_BALANCE) start = (*profileData).*balance;
    AnimateValueChange(amount, start, data.*balance, CURRENCY_DECIMAL_COUNT, celebration);
  };
  CurrencyPanel.Show(isLocalUser);
  showBalance(&ProfileViewModel::Coins, coinRoot, coinAmount, coinCelebration);
  showBalance(&ProfileViewModel::Gems, gemRoot, gemAmount, gemCelebration);

  collectionScoreRoot.Show();
  AnimateValueChange(collectionScore, animate ? std::optional(profileData->CollectionScore) : std::nullopt,
                     data.CollectionScore, COLLECTION_SCORE_DECIMAL_COUNT, collectionScoreCelebration);
  // Only other collectors who have a name show a trade score.
  tradeScoreRoot.Show(!isLocalUser && !data.GetUsername().empty());
  tradeScore.Try(&RatingStars::SetRatingCount, data.TradeScore, data.TradeRatingCount);
}

// A row never keeps the dot of the collector that it showed before.
void ProfileHeaderView::ShowStatus() {
  if (!statusIndicator) return;
  statusIndicator->InitStatus(OnlineStatus::Offline);
  if (profileData && FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_ONLINE_STATUS_INDICATIOR))
    statusIndicator->InitStatus(profileData->Status);
}

// ---- Following

void ProfileHeaderView::ShowRelation() {
  const bool isOther = profileData && !profileData->IsLocalUser();
  // With both sprites the image is shown for any other collector and switches between them.
  // Without them the image itself is the mark, visible only while the collector is followed.
  const bool hasSprites = followingSprite != Sprite() && notFollowingSprite != Sprite();
  ToggleFollowingImage(isOther && (hasSprites || profileData->Following));
  if (isOther && hasSprites && followingImage)
    followingImage->SetSprite(profileData->Following ? followingSprite : notFollowingSprite);
}

void ProfileHeaderView::ToggleFollowingImage(bool shown) {
  followingImage.Show(shown);
}

void ProfileHeaderView::ToggleFollowing() {
  if (!profileData) return;
  // Changes this header's copy only; nothing is sent from here.
  profileData->Following = !profileData->Following;
  ShowRelation();
}

void ProfileHeaderView::OnRelationChanged(const RelationChangedEvent& event) {
  // The event reaches every header that listens, so each picks out its own collector.
  if (!profileData || profileData->Id != event.ProfileId) return;
  profileData->RefreshRelation();
  ShowRelation();
}

// ---- The avatar

Task<bool> ProfileHeaderView::FetchAvatarAsync(bool animate, Latest::Run run) {
  // The manager is created on demand, since the top band shows before the features have started.
  const Ref<CustomizationManager> customizations = CustomizationManager::Create();
  // The avatar id that came with the profile is tried first, which saves asking for the whole
  // customization.
  if (!profileData->AvatarId.empty()) {
    const Avatar definition =
        co_await customizations->FetchDefinition<AvatarCustomizationDefinition>(profileData->AvatarId);
    // During the wait another profile may have been set or the header emptied. This check must
    // come before profileData is read again, as Cleanup resets it and also makes the run stale.
    if (!run.IsCurrent()) co_return false;
    if (definition) {
      ShowAvatar(definition, animate);
      co_return true;
    }
  }
  // Reached when the profile names no avatar or when its definition wasn't found.
  const auto customization = co_await customizations->FetchCustomizationAsync(profileData->Id);
  if (!run.IsCurrent()) co_return false;
  // A null customization may mean a failed call or a profile that has none. HasFetched tells them
  // apart: after a failure the header is left as it is, otherwise null leads to the placeholder.
  if (!customizations->HasFetched(profileData->Id)) {
    AppLog::LogWarning("Failed to fetch customization!");
    co_return false;
  }
  SetCustomization(customization, animate);
  co_return true;
}

void ProfileHeaderView::OnCustomizationUpdated(const ProfileCustomizationUpdatedEvent& event) {
  if (!profileData || profileData->Id != event.customization->GetProfileId()) return;
  // A fetch still under way could bring back the avatar from before the change.
  avatarRequest.Forget();
  SetCustomization(event.customization, true);
}

void ProfileHeaderView::SetCustomization(const std::shared_ptr<ProfileCustomization>& customization,
                                         bool animate) {
  ShowAvatar(customization ? customization->GetAvatarDefinition() : nullptr, animate);
}

void ProfileHeaderView::ShowAvatar(Avatar definition, bool animate) {
  if (!avatar) return;
  // The same avatar isn't loaded or celebrated twice. Two missing definitions don't count as the
  // same, so the placeholder is set again.
  const bool isSame = definition && avatarDefinition && definition->GetId() == avatarDefinition->GetId();
  if (isSame) return;
  avatarDefinition = std::move(definition);
  // Stored ahead of Initialize, because OnAvatarInitialized reads it once the picture has been
  // dealt with.
  celebratesAvatar = animate;
  avatar->Initialize(avatarDefinition, {this, &ProfileHeaderView::OnAvatarInitialized});
}

void ProfileHeaderView::OnAvatarInitialized() {
  // The empty text leaves the flourish's label unchanged.
  if (celebratesAvatar) avatarCelebration.Try(&ProfileCelebration::Play, "");
}

// ---- The top band

void ProfileHeaderView::SetDisplayMode(DisplayMode mode) {
  // The enumerator's name is the name of the animation state, so renaming a DisplayMode means
  // renaming the state in the content too.
  if (expansion) Forget(expansion->Play(EnumName(mode)));
}

void ProfileHeaderView::SetRooster(int count) {
  roosterItem.Try(&RoosterItem::SetRoosterCount, InboxState() == FeatureState::On ? count : 0);
}

void ProfileHeaderView::SetHeaderInteractibility(bool usable) {
  // Remembered even while the header is empty, for the next SetProfile.
  isHeaderUsable = usable;
  openProfileMenuButton.Try(&Button::SetInteractable, usable);
}

void ProfileHeaderView::SetMailInteractibility(bool usable) {
  mailButton.Try(&Button::SetInteractable, usable && InboxState() == FeatureState::On);
}

void ProfileHeaderView::SetMailButtonVisibility(bool visible) {
  mailRoot.Show(visible && InboxState() != FeatureState::Off);
}

// ---- Taps

void ProfileHeaderView::OpenProfileMenu() {
  if (!profileData) return;
  if (profileData->IsLocalUser())
    return Navigator::Open(LayoutDefinitions::GetLocalUserProfileScreen(*profileData));
  // The flag is tested first, so a header that is open to guests doesn't bring up the popup.
  if (!guestCanOpenProfileMenu &&
      LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::PROFILE_VIEWED_PROFILE))
    return;
  Forget(SocialActions::OpenProfile(profileData->Id));
}

void ProfileHeaderView::HandleAvatarClicked() {
  // With nobody shown the id is empty, and the definition may be null in either case.
  OnAvatarClicked.Raise(profileData ? profileData->Id : "", avatarDefinition);
}

void ProfileHeaderView::HandleMailButtonClicked() {
  OnMailButtonClicked.Raise();
  AnalyticsManager::TrackEvent(AnalyticsConstants::INBOX_CLICKED);
}

void ProfileHeaderView::OfferFreeCoins() {
  StoreController::ShowFreeCoinsMenu();
  AnalyticsManager::TrackEvent(AnalyticsConstants::COIN_WALLET_ADD_CURRENCY_CLICKED);
}

void ProfileHeaderView::OpenCurrencyStore() {
  Forget(CurrencyStoreHelper::Navigate({}, false));
  AnalyticsManager::TrackEvent(AnalyticsConstants::GEM_WALLET_ADD_CURRENCY_CLICKED);
}
}  // namespace Corvid
