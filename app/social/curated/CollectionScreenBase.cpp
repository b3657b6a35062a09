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
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/OnExit.h"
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

bool CollectionScreenBase::IsMine(const std::string& profileId) {
  return !profileId.empty() && profileId == ProfileManager::GetCurrentId();
}

void CollectionScreenBase::ShowInHeader(const std::string& profileId) const {
  if (!profileId.empty() && !IsMine(profileId)) profileManager->SetProfileHeader(profileId);
}

// ---- Likes

// Taps that came before the last one was shown are left out.
Task<> CollectionScreenBase::ToggleLike(Collection collection, bool wasLiked) {
  using enum LikeCollectionResultCode;
  const LikeEvents events = GetLikeEvents();
  if (collection->IsLiked() != wasLiked || LoginNavigationHandler::ShowGuestPopup(events.Liked)) co_return;
  if (IsMine(*collection)) co_return co_await ShowLikers(collection);

  // One at a time: of two on their way, the first could arrive last.
  const std::string id = collection->GetId();
  if (!likesOnTheirWay.insert(id).second) co_return;
  const OnExit arrived([this, id] { likesOnTheirWay.erase(id); });
  ShowLike(id, !wasLiked);
  const auto result = co_await curatedCollectionsService->LikeCollection(id, !wasLiked);
  if (result.Code == SUCCESS || result.Code == ALREADY_LIKED)
    co_return Report(wasLiked ? events.Unliked : events.Liked, {"collection_id", id});
  ShowLike(id, wasLiked);
  if (result.Code == CANCELLED) co_return;
  const char* term = wasLiked ? "CuratedCollections/MSG_FAILED_TO_UNLIKE_TEMPLATE"
                              : "CuratedCollections/MSG_FAILED_TO_LIKE_TEMPLATE";
  ShowError(result.Code, result.Message, TermLookup::Get(term, TrimCollectionName(collection->GetName())));
}

Task<> CollectionScreenBase::ShowLikers(Collection collection) {
  const LikeEvents events = GetLikeEvents();
  if (LoginNavigationHandler::ShowGuestPopup(events.LikersShown)) co_return;
  const Latest::Run run = likers.Begin();
  LoadingLease loading;
  const auto result =
      co_await curatedCollectionsService->GetCollectionLikers(collection->GetId(), run.Token());
  if (!run.IsCurrent()) co_return;
  if (result.Code != GetCollectionLikersResultCode::SUCCESS) {
    loading.Release();
    CheckError(result, "get curated collection likers");
    co_return;
  }
  const ProfileViewModel owner = co_await profileManager->GetProfileWithId(collection->GetOwnerProfileId());
  if (!run.IsCurrent()) co_return;
  loading.Release();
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

void CollectionScreenBase::Report(const char* event, const AnalyticsManager::Pairs& metadata) const {
  AnalyticsManager::Pairs pairs = GetModeMetadata();
  pairs.insert(pairs.end(), metadata.begin(), metadata.end());
  AnalyticsManager::TrackEvent(event, pairs);
}

std::string CollectionScreenBase::TextOf(const char* term) {
  return term ? TermLookup::Get(term) : "";
}
}  // namespace Corvid
