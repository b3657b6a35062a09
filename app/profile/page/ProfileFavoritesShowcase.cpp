/*
 * Fetches a random few of a collector's favourites and shows them as cards while the showcase is
 * enabled. FillFavoriteCards starts a fetch, FetchFavoriteCards stores the models in favorites,
 * and ShowCards builds cards from them in the places that ProvideSlots answers. The models outlive
 * the cards: disabling gives the cards back, and enabling builds them again without another fetch.
 * The module differs in where its slots come from and in starting the fetch from SetData.
 */
#include "app/profile/page/ProfileFavoritesShowcase.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/errors/FailureInPlace.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ProfileFavoritesShowcase, FIELD(favoriteCardsLoadingScreen), FIELD(collectibles),
          FIELD(favoritesHereText), BASE(ProfileDetailPanel))
COMPONENT(ProfileFavoritesShowcaseModule, FIELD(favoritesRoot), FIELD(favoritesParent),
          FIELD(favoritesBlockBanner), FIELD(otherUserFavoritesHeader), FIELD(favoritesShowcaseCount),
          BASE(ProfileFavoritesShowcase))

void ProfileFavoritesShowcase::FillFavoriteCards(const std::string& profileId) {
  // Drops the earlier fetch first, so that a late answer for the previous collector can't fill the
  // showcase again.
  favoriteCards.Forget();
  favorites.clear();
  ReleaseCards();
  favoritesHereText.Show(false);
  favoriteCardsLoadingScreen->ShowLoading();
  if (!profileId.empty())
    Forget(favoriteCards.Fetch([=, this](Latest::Run run) { return FetchFavoriteCards(profileId, run); }));
}

Task<bool> ProfileFavoritesShowcase::FetchFavoriteCards(std::string profileId, Latest::Run run) {
  const std::optional<CollectibleModels> fetched =
      co_await CollectibleManager::Instance()->GetRandomFavoriteCollectibles(profileId, GetShowcaseCount(),
                                                                             run.Token());
  if (!run.IsCurrent()) co_return false;
  if (!fetched && Owed::IsSilent()) {  // what shows stays, and may be the words for this
    FailureInPlace::SparePopup();
    co_return false;
  }
  favoriteCardsLoadingScreen->Hide();
  favorites = fetched.value_or(CollectibleModels());
  const bool isOwn = profileId == ProfileManager::GetCurrentId();
  if (favoritesHereText) favoritesHereText->GetObject()->GetOrAdd<FailureInPlace>()->SetEnabled(!fetched);
  favoritesHereText.Show(false);
  if (!fetched)
    ShowInPlaceOfCards("ProfileMenu/FAVORITES_FAILED");
  else if (favorites.empty())
    ShowInPlaceOfCards(isOwn ? "ProfileMenu/FAVORITES_HERE" : "ProfileMenu/FAVORITES_EMPTY");
  // An answer that comes while the showcase is hidden is just kept in favorites; OnEnabled builds
  // the cards later.
  if (IsActive()) ShowCards();
  co_return fetched.has_value();
}

void ProfileFavoritesShowcase::ShowInPlaceOfCards(const char* term) {
  if (favoritesHereText) favoritesHereText->SetTerm(term);
  favoritesHereText.Show();
}

void ProfileFavoritesShowcase::ShowCards() {
  // Cards from an earlier call go back before the slots are resized, which also keeps a repeated
  // call from doubling them.
  ReleaseCards();
  const std::vector<Ref<SceneObject>> places = ProvideSlots(int(favorites.size()));
  // The base class ignores the count it is asked for and answers its fixed places, so the shorter
  // list decides: 5 favourites and 3 places make 3 cards.
  for (size_t i = 0; i < std::min(favorites.size(), places.size()); ++i) {
    const Ref<CollectibleController> card = CollectibleFactory::Instance()->Create(
        favorites[i], CollectibleCreationData::DefaultTypeLayer(), places[i]);
    if (!card) continue;
    card->OnTap.Add(this, &ProfileFavoritesShowcase::OnCollectibleTapped);
    collectibleControllers.push_back(card);
  }
}

void ProfileFavoritesShowcase::OnDisabled() {
  ProfileDetailPanel::OnDisabled();
  ReleaseCards();
}

void ProfileFavoritesShowcase::ReleaseCards() {
  // The list is emptied before the first card is destroyed, so a second call finds nothing to give
  // back twice.
  for (const Ref<CollectibleController>& card : std::exchange(collectibleControllers, {}))
    if (const Ref<CollectibleFactory> factory = CollectibleFactory::Instance()) factory->Destroy(card);
}

void ProfileFavoritesShowcase::OnCollectibleTapped(Ref<CollectibleController> card) {
  // Listeners get a copy, since opening another page from the event may disable the showcase and
  // empty the member. The index counts the cards really made: the third of them gives 2, even if
  // an earlier favourite yielded no card.
  const Cards shown = collectibleControllers;
  CollectibleClicked.Raise(shown, int(std::ranges::find(shown, card) - shown.begin()));
}

// ---- The module

void ProfileFavoritesShowcaseModule::OnCreated() {
  ProfileFavoritesShowcase::OnCreated();
  slots = TemplateList<SceneObject>(favoritesRoot, favoritesParent);
}

void ProfileFavoritesShowcaseModule::SetData(const Profile& model, bool isLocalUser) {
  favoritesBlockBanner.Show(isLocalUser);
  otherUserFavoritesHeader.Show(!isLocalUser);
  if (model && otherUserFavoritesHeader)
    otherUserFavoritesHeader->SetText(TermLookup::Get("ProfileMenu/FAVORITES_HEADER", model->GetUsername()));
  // The flag takes the new state and the old one decides. No profile, then a profile, then an
  // update gives a fill with an empty id, a fill with the real id, and nothing, so an update
  // doesn't draw other cards.
  if (!std::exchange(hasAskedForCards, model.has_value())) FillFavoriteCards(model ? model->Id : "");
}

std::vector<Ref<SceneObject>> ProfileFavoritesShowcaseModule::ProvideSlots(int count) {
  // The callback does nothing because ShowCards puts the cards into the slots afterwards.
  if (favoritesRoot) slots.Resize(count, [](const Ref<SceneObject>&, int) {});
  return slots.Items();
}
}  // namespace Corvid
