// ProfileFavoritesShowcase: a few of a collector's favourite cards, drawn by lot, in slots of the scene. Its
// module makes a slot for each card, and has a heading.
#pragma once
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/profile/page/ProfileDetailPanel.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class ProfileFavoritesShowcase : public ProfileDetailPanel {
 public:
  // With an empty id the showcase waits, without cards.
  void FillFavoriteCards(const std::string& profileId);

 protected:
  virtual int GetShowcaseCount() const { return FAVORITES_SHOWN; }
  virtual std::vector<Ref<SceneObject>> ProvideSlots(int /*count*/) { return collectibles; }

  static constexpr int FAVORITES_SHOWN = 5;

 private:
  // Cards are only borrowed from their pool while the showcase is seen.
  void OnEnabled() override { ShowCards(); }
  void OnDisabled() override;

  Task<bool> FetchFavoriteCards(std::string profileId, Latest::Run run);
  void ShowCards();
  void ShowInPlaceOfCards(const char* term);
  void ReleaseCards();
  void OnCollectibleTapped(Ref<CollectibleController> card);

  Ref<LoadingScreenController> favoriteCardsLoadingScreen;
  std::vector<Ref<SceneObject>> collectibles;
  Ref<Text> favoritesHereText;  // may be unset

  CollectibleModels favorites;
  Cards collectibleControllers;
  Owed favoriteCards;
};

class ProfileFavoritesShowcaseModule final : public ProfileFavoritesShowcase {
 public:
  void SetData(const Profile& model, bool isLocalUser) override;

 private:
  void OnCreated() override;
  int GetShowcaseCount() const override { return favoritesShowcaseCount; }
  std::vector<Ref<SceneObject>> ProvideSlots(int count) override;

  Ref<SceneObject> favoritesRoot, favoritesParent;  // a slot's template, and where its copies go
  Ref<SceneObject> favoritesBlockBanner;            // on one's own page; other people's have the header below
  Ref<Text> otherUserFavoritesHeader;
  int favoritesShowcaseCount = FAVORITES_SHOWN;

  TemplateList<SceneObject> slots;
  bool hasAskedForCards = false;
};
}  // namespace Corvid
