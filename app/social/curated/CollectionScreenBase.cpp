/*
 * Runs the heart and the list of likers for the collection screens and reports both to analytics.
 * A tap goes to ToggleLike, which shows the likers if the collection is the user's own, and
 * otherwise gives TurnHeart one step that shows the like through the derived screen and one that
 * sends it. ShowLikers fetches the likers and then the owner's profile before it opens their
 * screen. A derived screen that overrides OnScreenCreated must call the one here, which sets the
 * service and the limits of the card cache.
 */
#include "app/social/curated/CollectionScreenBase.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/social/curated/CollectionNames.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/social/likes/TurnHeart.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/TypeName.h"

namespace Corvid {
constexpr unsigned MOST_CARDS_CACHED = 400, SECONDS_CACHED = 1800;

void CollectionScreenBase::OnScreenCreated() {
  curatedCollectionsService = CuratedCollectionsService::Instance();
  const std::shared_ptr<CollectibleCache> cards = CollectibleManager::Instance()->GetCache(CacheTag);
  cards->SetMaxCount(MOST_CARDS_CACHED);
  cards->ExpirationInterval = SECONDS_CACHED;
}

void CollectionScreenBase::Init(Ref<ICuratedCollectionsService> service, Ref<PopupManager> popups,
                                Ref<ProfileManager> profiles) {
  ScreenControllerBase::Init(popups, profiles);
  curatedCollectionsService = service;
}

// An empty id is never the user's own, even if the current id is empty too.
bool CollectionScreenBase::IsMine(const std::string& profileId) {
  return !profileId.empty() && profileId == ProfileManager::GetCurrentId();
}

void CollectionScreenBase::ShowInHeader(const std::string& profileId) const {
  if (!profileId.empty() && !IsMine(profileId)) profileManager->SetProfileHeader(profileId);
}

// ---- Likes

// Taps that came before the last one was shown are left out.
Task<> CollectionScreenBase::ToggleLike(Collection collection, bool wasLiked) {
  // Two quick taps on an empty heart both bring `wasLiked` as false. Once the first has turned the
  // collection to liked, the second finds true against false and ends here, before a guest would
  // be asked to log in.
  if (collection->IsLiked() != wasLiked || LoginNavigationHandler::ShowGuestPopup(GetLikeEvents().Liked))
    co_return;
  if (IsMine(*collection)) co_return co_await ShowLikers(collection);
  co_await TurnHeart(
      collection->GetId(), !wasLiked, [=, this](bool liked) { ShowLike(collection->GetId(), liked); },
      [=, this](bool liked) { return SendLike(collection, liked); });
}

// The result says whether the new state stands. A like that the server already has counts as a
// success, and a cancelled request fails without a message.
Task<bool> CollectionScreenBase::SendLike(Collection collection, bool liked) {
  using enum LikeCollectionResultCode;
  const auto result = co_await curatedCollectionsService->LikeCollection(collection->GetId(), liked);
  if (result.Code == SUCCESS || result.Code == ALREADY_LIKED) {
    const LikeEvents events = GetLikeEvents();
    Report(liked ? events.Liked : events.Unliked, {"collection_id", collection->GetId()});
    co_return true;
  }
  if (result.Code == CANCELLED) co_return false;
  const char* term = liked ? "CuratedCollections/MSG_FAILED_TO_LIKE_TEMPLATE"
                           : "CuratedCollections/MSG_FAILED_TO_UNLIKE_TEMPLATE";
  ShowError(result.Code, result.Message, TermLookup::Get(term, TrimCollectionName(collection->GetName())));
  co_return false;
}

Task<> CollectionScreenBase::ShowLikers(Collection collection) {
  const LikeEvents events = GetLikeEvents();
  if (LoginNavigationHandler::ShowGuestPopup(events.LikersShown)) co_return;
  // The run is tested after each wait, since the screen may have been hidden meanwhile, which
  // makes OnCanvasInvisible forget it. Without the tests the likers would open over whatever the
  // user has moved on to.
  const Latest::Run run = likers.Begin();
  LoadingLease loading;
  const auto result =
      co_await curatedCollectionsService->GetCollectionLikers(collection->GetId(), run.Token());
  if (!run.IsCurrent()) co_return;
  if (result.Code != GetCollectionLikersResultCode::SUCCESS) {
    // Released by hand, so that the loading cover goes before the message comes and not only when
    // the coroutine ends.
    loading.Release();
    CheckError(result, "get curated collection likers");
    co_return;
  }
  const ProfileViewModel owner = co_await profileManager->GetProfileWithId(collection->GetOwnerProfileId());
  if (!run.IsCurrent()) co_return;
  loading.Release();
  // An empty id marks a profile that couldn't be had. The next screen needs the owner, so the
  // likers already fetched are dropped.
  if (owner.Id.empty())
    co_return ShowError(GetCollectionLikersResultCode::UNKNOWN_ERROR,
                        TypeName(*this) + " failed to get the profile of a curated collection's owner");
  Navigator::Open(LayoutDefinitions::GetFollowUsersScreen(
      {.DisplayListType = ListType::Likers, .Profile = owner, .ProfilesToShow = result.Value},
      DisplayMode::Small, "Social/LIKERS"));
  ShowInHeader(collection->GetOwnerProfileId());
  Report(events.LikersShown,
         {"profile_id", OthersId(collection->GetOwnerProfileId()), "collection_id", collection->GetId()});
}

// The pairs of the screen's mode come first, those of the event after them.
void CollectionScreenBase::Report(const char* event, const AnalyticsManager::Pairs& metadata) const {
  AnalyticsManager::Pairs pairs = GetModeMetadata();
  pairs.insert(pairs.end(), metadata.begin(), metadata.end());
  AnalyticsManager::TrackEvent(event, pairs);
}

// A null term gives empty text: CheckError passes null when it has only a description for the log.
std::string CollectionScreenBase::TextOf(const char* term) {
  return term ? TermLookup::Get(term) : "";
}
}  // namespace Corvid
