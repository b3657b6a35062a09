// ProfileDetailPanel: figures and buttons of a profile page. It shows those that its content gives it and
// raises an event for each button; what follows is the page's business.
#pragma once
#include "app/Corvid.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileViewModel.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class LoadingScreenController;
class ProfileStatusIndicator;
class RatingStars;

class ProfileDetailPanel : public Component {
 public:
  using Profile = std::optional<ProfileViewModel>;  // none: the profile hasn't come yet
  using Cards = std::vector<Ref<CollectibleController>>;

  static constexpr const char* UnknownCount = "-";

  Engine::Event<> OnDiamondButtonClicked, OnCoinButtonClicked, OnCollectionScoreButtonClicked,
      OnTrophyButtonClicked, OnOppTrophyButtonClicked, OnCardsOwnedButtonClicked, OnCollectionButttonClicked,
      OnOppCuratedCollectionsClicked, OnFollowersButtonClicked, OnFollowingButtonClicked,
      OnAddFollowingButtonClicked, OnTimelineButtonClicked, OnOppTradeButtonClicked, OnOppBlockButtonClicked,
      OnOppMuteButtonClicked, OnOppListButtonClicked, OnOppReportButtonClicked, OnOnlineStatusButtonClicked;
  Engine::Event<const Cards&, int /*index*/> CollectibleClicked;

  // Called again whenever something about the profile has changed.
  virtual void SetData(const Profile& model, bool isLocalUser);
  // Asks the server for the count. An empty id leaves it unknown.
  void SetTrophyCount(const std::string& profileId);
  // Unset while the server hasn't told. The button waits until then.
  void SetMuteButtonStates(std::optional<bool> muted);
  void ShowLoading();
  void HideLoading();

 protected:
  void OnCreated() override;
  void OnDisabled() override { HideMuteButtonLoadingIndicator(); }

  // Does nothing when the panel has no such button.
  void RaiseOnClick(const Ref<Button>& button, Engine::Event<>& event);
  void SetFigures(const Profile& model);
  void SetFollowPanelInfo(const Profile& model);
  void SetOtherUserActions(const Profile& model);
  void SetOwnActions(bool isLocalUser);

 private:
  Task<bool> FetchTrophyCount(std::string profileId, Latest::Run run);
  void SetTrophiesOwned(std::optional<int> count);
  void HideMuteButtonLoadingIndicator();

  Ref<Button> collectionScoreButton, diamondButton, coinButton, followersButton, followingButton,
      addFollowingButton, trophyButton, cardsOwnedButton, onlineStatusButton, timelineButton;
  Ref<Button> oppCardsOwnedButton, oppTradeButton, oppCollectionButton, oppCuratedCollectionsButton,
      oppBlockButton, oppMuteButton, oppListButton, oppReportButton;
  Ref<SceneObject> timelineButtonSplitter;
  Ref<Picture> followUserImage;
  Sprite isFollowingImage, notFollowingImage, searchFollowersImage;
  Ref<Text> collectionScoreTextField, itemsOwnedTextField, trophiesTextField, trophiesTitleText,
      gemsTextField, coinsTextField, followersCountText, followingCountText, followUserText, blockText,
      muteText, onlineStatusText;
  Ref<RatingStars> tradeScore;
  std::vector<Ref<LoadingScreenController>> loadingScreens;  // while the profile is read again
  Ref<LoadingScreenController> trophiesLoadingScreen;
  Ref<ProfileStatusIndicator> statusIndicator;

  Ref<SceneObject> muteButtonLoadingIndicator;
  Owed trophyCount;
};
}  // namespace Corvid
