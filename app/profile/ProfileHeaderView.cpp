#include "app/profile/ProfileHeaderView.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/URLs.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/StoreController.h"
#include "app/ui/kit/Amount.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ProfileHeaderView, FIELD(userName), FIELD(coinAmount), FIELD(gemAmount), FIELD(collectionScore),
          FIELD(CurrencyPanel, "currencyPanel"), FIELD(collectionScoreRoot), FIELD(mailRoot),
          FIELD(openProfileMenuButton), FIELD(mailButton), FIELD(getMoreCoinsButton),
          FIELD(getMoreCurrencyButton), FIELD(avatar), FIELD(roosterItem), FIELD(expansion),
          FIELD(guestCanOpenProfileMenu))

static FeatureState InboxState() {
  return FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_INBOX, FeatureState::On);
}

void ProfileHeaderView::OnCreated() {
  Listen(openProfileMenuButton->Clicked, &ProfileHeaderView::OpenProfileMenu);
  Listen(mailButton->Clicked, &ProfileHeaderView::HandleMailButtonClicked);
  Listen(GlobalEventDispatcher::Of<ProfileCustomizationUpdatedEvent>(),
         &ProfileHeaderView::OnCustomizationUpdated);
  if (!FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_NEW_ADS)) return;
  Listen(getMoreCoinsButton->Clicked, &ProfileHeaderView::OfferFreeCoins);
  Listen(getMoreCurrencyButton->Clicked, &ProfileHeaderView::OpenCurrencyStore);
}

void ProfileHeaderView::SetProfile(ProfileViewModel data, bool animate) {
  if (data.Id.empty()) {
    AppLog::LogWarning("Trying to initialize with no profile data!");
    return InitAsEmpty();
  }
  const bool isLocalUser = data.Id == ProfileManager::GetCurrentId();
  const auto show = animate && profileData && profileData->Id == data.Id ? &Amount::RunTo : &Amount::SetValue;
  userName->SetText(data.GetUsername());
  collectionScoreRoot.Show();
  collectionScore.Try(show, data.CollectionScore);
  CurrencyPanel.Show(isLocalUser);
  coinAmount.Try(show, data.Coins);
  gemAmount.Try(show, data.Gems);
  mailRoot.Show(isLocalUser && InboxState() != FeatureState::Off);
  if (data.AvatarId != shownAvatarId) Forget(FetchAvatarAsync(data.AvatarId));
  profileData = std::move(data);
}

void ProfileHeaderView::InitAsEmpty() {
  profileData.reset();
  userName->SetText("");
  for (const Ref<SceneObject>& part : {collectionScoreRoot, CurrencyPanel, mailRoot}) part.Show(false);
  Forget(FetchAvatarAsync(""));
}

void ProfileHeaderView::OnCustomizationUpdated(const ProfileCustomizationUpdatedEvent& event) {
  if (!profileData || profileData->Id != event.customization->GetProfileId()) return;
  profileData->AvatarId = event.customization->GetAvatarId();
  Forget(FetchAvatarAsync(profileData->AvatarId));
}

Task<> ProfileHeaderView::FetchAvatarAsync(std::string avatarId) {
  const Latest::Run run = avatarRequest.Begin();
  shownAvatarId = avatarId;
  avatar->Cleanup();
  if (avatarId.empty()) co_return;
  // The header shows before the features have started.
  const auto definition =
      co_await CustomizationManager::Create()->FetchDefinition<AvatarCustomizationDefinition>(avatarId);
  if (!run.IsCurrent()) co_return;
  if (definition) {
    avatar->Init(URLs::GetProfileAvatarImageUrl(definition->GetImage()));
    co_await avatar->FetchAsync();
  }
  if (run.IsCurrent() && !avatar->IsTextureValid()) shownAvatarId.clear();  // the next screen tries again
}

void ProfileHeaderView::SetDisplayMode(DisplayMode mode) {
  if (expansion) Forget(expansion->Play(EnumName(mode)));
}

void ProfileHeaderView::SetRooster(int count) {
  roosterItem->SetRoosterCount(InboxState() == FeatureState::On ? count : 0);
}

void ProfileHeaderView::SetHeaderInteractibility(bool usable) {
  openProfileMenuButton->SetInteractable(usable);
}

void ProfileHeaderView::SetMailInteractibility(bool usable) {
  mailButton->SetInteractable(usable && InboxState() == FeatureState::On);
}

void ProfileHeaderView::SetCurrencyInteractibility(bool usable) {
  getMoreCurrencyButton->SetInteractable(
      usable && FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_CURRENCY_STORE));
}

void ProfileHeaderView::OfferFreeCoins() {
  StoreController::ShowFreeCoinsMenu();
  AnalyticsManager::TrackEvent("coin_wallet.add_currency.clicked");
}

void ProfileHeaderView::OpenCurrencyStore() {
  Forget(CurrencyStoreHelper::Navigate({}, false));
  AnalyticsManager::TrackEvent("gem_wallet.add_currency.clicked");
}

void ProfileHeaderView::HandleMailButtonClicked() {
  OnMailButtonClicked.Raise();
  AnalyticsManager::TrackEvent("Inbox.clicked");
}

Task<> ProfileHeaderView::OpenProfileMenu() {
  if (!profileData) co_return;
  if (profileData->Id == ProfileManager::GetCurrentId())
    co_return Navigator::Open(LayoutDefinitions::GetLocalUserProfileScreen(*profileData));
  if (!guestCanOpenProfileMenu && LoginNavigationHandler::ShowGuestPopup("profile.viewed_profile")) co_return;

  LoadingLease loading;
  const auto profile = co_await ProfileManager::Instance()->FetchProfileWithStatus(profileData->Id, true);
  loading.Release();
  if (profile) Navigator::Open(LayoutDefinitions::GetOtherUserProfileScreen(ProfileViewModel(profile)));
}
}  // namespace Corvid
