/*
 * Runs a paged list of collections in which the mode decides what a tap does. Initialize stores
 * the card and the callbacks it was opened with, Begin picks the first list, and OpenList sets the
 * owner and opens it. FetchPage then joins search, sorts and filters into a request to the
 * service, and Fill ties the events of a row to the handlers here. The mode, profileId and
 * maxCount are shared by all of this and change when the user switches lists, so code that resumes
 * after a wait can't take them to be as before.
 */
#include "app/social/curated/CuratedCollectionsController.h"

#include <fmt/ranges.h>

#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/curated/CuratedCollectionView.h"
#include "app/social/curated/CuratedCollectionsView.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/choosers/PopupDropdown.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
using ListMode = CuratedCollectionsMode;

namespace {
// The lists are filtered by these fields: by the first as the mode demands, by the second as the user
// chooses.
constexpr char FEATURED_KEY[] = "featured", OWNER_KEY[] = "owner_profile_id";
// GetChoices offers the filter under this key and GetFilter looks for it by the same key, so the
// two stay in step through this constant.
constexpr int FOLLOWING_FILTER = 2;

// The leading number is the key that OnSorted reports, and the flag at the end tells whether the
// order rises: keys 0 and 3 both sort by created_at, 0 rising and 3 falling. Renumbering would
// change what a reported key means under the same SortFilterDataVersion.
const std::vector<ListSort> COLLECTION_SORTS = {{0, "Common/CREATED_DATE", "created_at", true},
                                                {1, "Common/UPDATED_DATE", "modified_at", true},
                                                {2, "Common/AZ", "name", true},
                                                {3, "Common/CREATED_DATE_DESCENDING", "created_at", false},
                                                {4, "Common/UPDATED_DATE_DESCENDING", "modified_at", false},
                                                {5, "Common/ZA", "name", false},
                                                {6, "Common/LIKES_NUMBER", "num_likers", false}};

// Another collector's list always begins anew, so its choices aren't stored.
std::string PreferenceKeyOf(ListMode mode, bool isOwn) {
  switch (mode) {
    case ListMode::USER_COLLECTIONS:
      return isOwn ? "CURATED_COLLECTIONS_OWN_SORT_FILTER" : "";
    case ListMode::ALL_COLLECTIONS:
      return "CURATED_COLLECTIONS_ALL_SORT_FILTER";
    // Both choosing modes share one key, so a sort or filter stored in one of them also holds in
    // the other.
    case ListMode::ADD_COLLECTIBLE:
    case ListMode::SELECT_COLLECTION:
      return "CURATED_COLLECTIONS_SELECT_SORT_FILTER";
    default:
      return "";
  }
}
const PlayerPrefRecord<int> SORT_FILTER_VERSION("CURATED_COLLECTIONS_SORT_FILTER_VERSION");
}  // namespace

COMPONENT(CuratedCollectionsController, BASE(ScreenControllerBase), FIELD(list),
          FIELD(curatedCollectionsView), FIELD(modeDropdown))

// ---- What it is opened for

void CuratedCollectionsController::OnScreenCreated() {
  CollectionScreenBase::OnScreenCreated();
  Listen(curatedCollectionsView->CreateCollectionSelected,
         &CuratedCollectionsController::OnCreateCollectionSelected);
  Listen(modeDropdown->OnValueChanged, &CuratedCollectionsController::OnModeChanged);
  Listen(list->Sorted, &CuratedCollectionsController::OnSorted);
  Listen(list->Searched, &CuratedCollectionsController::OnSearched);
  // Stays hidden until Begin shows it for an opening that offers all collections.
  modeDropdown.Show(false);
}

void CuratedCollectionsController::OnScreenDestroyed() {
  CollectionScreenBase::OnScreenDestroyed();
  // The tag is the one given to the rows and to the card details, so what they cached under it
  // goes with the screen. The manager may be gone by then, hence the test.
  if (const auto cards = CollectibleManager::Instance()) cards->GetCache(CacheTag)->Clear();
}

void CuratedCollectionsController::Initialize(const std::any& initializerData) {
  // Begin works on the dropdown and the view, so the screen has to be created first. Without a
  // record the method ends early and no list is opened.
  EnsureCreated();
  const auto* data = OpeningRecord<CuratedCollectionsInitializationData>(initializerData);
  if (!data) return;
  collectibleModelToAdd = data->CollectibleToAdd;
  onCollectibleAdded = data->OnAdded;
  onCollectionSelected = data->OnSelected;
  onSelectCollectionCancelled = data->OnCancelled;
  Begin(data->Mode, data->ProfileId);
}

// Where all collections are offered, the user's own come first if a profile is named.
void CuratedCollectionsController::Begin(Mode requested, std::string ownerId) {
  const bool offersAll = requested == Mode::ALL_COLLECTIONS;
  OpenList(offersAll && !ownerId.empty() ? Mode::USER_COLLECTIONS : requested, std::move(ownerId));
  // Only this case shows the dropdown. Its index comes from the stored profileId, as ownerId has
  // been moved away: 0 for a named owner and 1 for none, the same meaning that OnModeChanged gives
  // to them.
  if (offersAll) {
    modeDropdown->SetOptions({{TermLookup::Get("CuratedCollections/MY_COLLECTIONS"),
                               TermLookup::Get("CuratedCollections/OTHERS_COLLECTIONS")},
                              profileId.empty() ? 1 : 0});
    modeDropdown.Show();
  }
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_SHOWN,
                               {AnalyticsConstants::COLLECTIONS_MODE, GetModeName(),
                                AnalyticsConstants::PROFILE_ID_EVENT, OthersId(profileId)});
}

void CuratedCollectionsController::OpenList(Mode mode, std::string ownerId) {
  // GetChoices and FetchPage read profileId, so it must be the new one before Open is called. The
  // limit learnt from the former list is dropped until a page of this one tells it.
  profileId = std::move(ownerId);
  maxCount.reset();
  Open(mode);
  curatedCollectionsView->RefreshObjects(
      IsChoosing() ? CuratedCollectionViewMode::SELECT : CuratedCollectionViewMode::VIEW, profileId);
  ShowFilterName();
}

void CuratedCollectionsController::OnModeChanged(int index) {
  const Mode chosen = index == 1 ? Mode::ALL_COLLECTIONS : Mode::USER_COLLECTIONS;
  // An index that stands for the current mode is ignored, so the list isn't opened twice and no
  // switch is reported.
  if (chosen == GetMode()) return;
  OpenList(chosen, chosen == Mode::ALL_COLLECTIONS ? "" : ProfileManager::GetCurrentId());
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_MODE_SWITCHED,
                               {AnalyticsConstants::COLLECTIONS_MODE, GetModeName()});
}

void CuratedCollectionsController::TransitionOut() {
  // The callback is taken out before it is called, so it runs at most once however often the
  // screen is left. OnCollectionSelected empties it when a choice was made, and then nothing is
  // called here.
  if (const auto cancel = std::exchange(onSelectCollectionCancelled, nullptr)) cancel();
}

std::string CuratedCollectionsController::GetModeName() const {
  switch (GetMode()) {
    case Mode::USER_COLLECTIONS:
      return IsMine(profileId) ? "personal_collections" : "opp_collections";
    case Mode::ALL_COLLECTIONS:
      return "public_collections";
    case Mode::ADD_COLLECTIBLE:
      return "add_collectible";
    case Mode::SELECT_COLLECTION:
      return "select_collection";
    default:
      return "invalid";
  }
}

// ---- The list

// Any collection may have changed on another screen, so the list is refreshed when the user comes back.
Task<bool> CuratedCollectionsController::UpdateDataAsync(std::stop_token) {
  // The first call only notes that the screen was shown and answers true, without loading the list
  // a second time. Later calls load it anew and answer what Refresh gives.
  if (!std::exchange(wasShown, true)) co_return true;
  co_return co_await list->Refresh();
}

CuratedCollectionsController::PageTask CuratedCollectionsController::FetchPage(PagedRequest request) {
  // The user can switch lists while the answer is on its way. The mode at the start is kept for
  // comparison, so that a late page of the former list doesn't fill in the limit that OpenList has
  // reset.
  const Mode asked = GetMode();
  auto result = co_await curatedCollectionsService->GetCollectionsInfo(
      request.Page, request.PageCount, profileId, list->GetSearch(), request.Sorts,
      GetFilter(request.FilterFields), request.CancellationToken);
  if (!CheckError(result, "update curated collections")) co_return std::nullopt;
  if (asked == GetMode() && result.Value.MaxCount) maxCount = result.Value.MaxCount;
  co_return CountedPage<Collection>{std::move(result.Value.Items), result.Value.TotalCount};
}

JsonMap CuratedCollectionsController::GetFilter(JsonMap chosen) const {
  // The filter for followed collectors is declared with an empty array, which merely holds the
  // place. The ids are put in here at each fetch, so a profile followed in the meantime is counted
  // at the next one.
  if (std::ranges::count(list->GetChoices().GetFilterKeys(), FOLLOWING_FILTER) > 0) {
    // "I am following" says more than "not mine", which asks for the same field, and takes its place.
    std::vector<std::string> followed;
    for (const auto& [id, profile] : ProfileManager::GetCurrent()->GetFollowing()) followed.push_back(id);
    chosen[OWNER_KEY] = Operand(followed).Value;
  }
  // To be chosen, a collection needs a featured card even if it is the user's own; the service by
  // itself asks for that only in the lists of others.
  if (GetMode() == Mode::SELECT_COLLECTION) chosen[FEATURED_KEY] = boost::json::object{{"ne", nullptr}};
  return chosen;
}

ListChoices CuratedCollectionsController::GetChoices(const Mode& of) const {
  std::vector<ListFilter> filters{{0, "Common/HAVE_LIKES", "num_likers", boost::json::object{{"gt", 0}}}};
  // Who owns a collection is a question only in everybody's list, so the other modes don't offer
  // these two. Both name the owner field, and a request can hold just one condition for it.
  if (of == Mode::ALL_COLLECTIONS) {
    filters.push_back(
        {1, "Common/NOT_MINE", OWNER_KEY, boost::json::object{{"ne", ProfileManager::GetCurrentId()}}});
    filters.push_back({FOLLOWING_FILTER, "Common/I_AM_FOLLOWING", OWNER_KEY, boost::json::array()});
  }
  return {COLLECTION_SORTS, std::move(filters), PreferenceKeyOf(of, IsMine(profileId))};
}

void CuratedCollectionsController::Fill(const Ref<ScrollCell>& cell, const Collection& collection, int) {
  const Ref<CuratedCollectionView> view = cell->Find<CuratedCollectionView>();
  Listen(view->Selected, &CuratedCollectionsController::OnCollectionSelected);
  Listen(view->LikeClicked, &CuratedCollectionsController::OnLikeClicked);
  Listen(view->LikeCounterClicked, &CuratedCollectionsController::OnLikeCounterClicked);
  Listen(view->ChangeFeaturedCollectibleSelected,
         &CuratedCollectionsController::OnChangeFeaturedCollectibleSelected);
  Listen(view->FeaturedCollectibleClicked, &CuratedCollectionsController::OnFeaturedCollectibleClicked);
  view->Show(IsChoosing() ? CuratedCollectionViewMode::SELECT : CuratedCollectionViewMode::VIEW, collection,
             CacheTag);
}

void CuratedCollectionsController::EmptyCell(const Ref<ScrollCell>& cell, int) {
  cell->Find<CuratedCollectionView>().Try(&CuratedCollectionView::Hide);
}

// ---- Search, sort and filter

void CuratedCollectionsController::OnSorted() {
  ShowFilterName();
  SORT_FILTER_VERSION.SetValue(SortFilterDataVersion);
  const ListChoices& choices = list->GetChoices();
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTIONS_SORT_FILTER,
      {AnalyticsConstants::COLLECTIONS_MODE, GetModeName(), AnalyticsConstants::PROFILE_ID_EVENT,
       OthersId(profileId), AnalyticsConstants::FILTER_KEYS,
       fmt::to_string(fmt::join(choices.GetFilterKeys(), ";")), AnalyticsConstants::SORTED_BY,
       std::to_string(choices.GetSort()->Key), AnalyticsConstants::SORT_FILTER_VERSION,
       std::to_string(SortFilterDataVersion)});
}

void CuratedCollectionsController::OnSearched() {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTIONS_SEARCH,
      {AnalyticsConstants::COLLECTIONS_MODE, GetModeName(), AnalyticsConstants::PROFILE_ID_EVENT,
       OthersId(profileId), AnalyticsConstants::SEARCH_TERM, list->GetSearch()});
}

void CuratedCollectionsController::ShowFilterName() const {
  std::vector<std::string> names;
  const SortFilterData choices = list->GetChoices().MakeSortFilterData();
  for (const FilterData& filter : choices.GetFilters())
    if (filter.Active) names.push_back(filter.Name);
  curatedCollectionsView->SetFilterName(names.empty() ? TermLookup::Get("Common/ALL")
                                                      : fmt::to_string(fmt::join(names, ", ")));
}

// ---- One collection

void CuratedCollectionsController::OnCollectionSelected(const Collection& collection) {
  if (!collection) return;
  if (GetMode() == Mode::ADD_COLLECTIBLE) return Forget(AddTo(collection));
  if (GetMode() == Mode::SELECT_COLLECTION) {
    // The cancel callback is dropped first: choosing may close this screen, and TransitionOut
    // would then report a cancel after a choice. onCollectionSelected is emptied before it runs,
    // so a second tap tells nobody.
    onSelectCollectionCancelled = nullptr;
    if (const auto choose = std::exchange(onCollectionSelected, nullptr)) choose(collection);
    return;
  }
  // The owner is taken from the collection and not from profileId, which is empty in everybody's
  // list.
  const std::string owner = collection->GetOwnerProfileId();
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_COLLECTION_CLICKED,
      {AnalyticsConstants::COLLECTIONS_MODE, GetModeName(), AnalyticsConstants::PROFILE_ID_EVENT,
       OthersId(owner), AnalyticsConstants::COLLECTION_ID, collection->GetId()});
  Navigator::Open(LayoutDefinitions::GetUserCuratedCollectionScreen(
      owner, collection->GetId(), LayoutDefinitions::CuratedCollectionScreenInitMode::VIEW));
  ShowInHeader(owner);
}

// A narrowed list counts too few collections: then the server tells of the limit.
void CuratedCollectionsController::OnCreateCollectionSelected() {
  // maxCount is unset until a page has told the limit. The callbacks hold a Ref and test it before
  // use, since the screen may be gone when the answer comes.
  CreateCollection({.CurrentCollectionCount = list->GetCount(),
                    .MaxCount = maxCount,
                    .Service = curatedCollectionsService,
                    .OnError =
                        [self = Ref(this)](auto code, const std::string& title,
                                           const std::string& description, const std::string& message) {
                          if (self) self->ShowMessage(code, title, description, message);
                        },
                    .OnCreated =
                        [self = Ref(this)](const Collection& created) {
                          // A creation that ends after the user has left this screen changes
                          // nothing here. Otherwise the new collection is treated as if it had
                          // been tapped: it is opened, given the waiting card, or handed to
                          // whoever asked.
                          if (!self || !self->IsCanvasVisible()) return;
                          if (self->IsChoosing()) Forget(self->list->Refresh());  // the user may stay here
                          self->OnCollectionSelected(created);
                        }});
  AnalyticsManager::TrackEvent(AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_CREATE_CLICKED);
}

void CuratedCollectionsController::OnChangeFeaturedCollectibleSelected(const Collection& collection) {
  // The mode alone isn't enough, since USER_COLLECTIONS also serves for another collector's list;
  // the owner of the collection is checked as well.
  if (GetMode() != Mode::USER_COLLECTIONS || !IsMine(*collection)) return;
  Navigator::Open(LayoutDefinitions::GetUserCuratedCollectionScreen(
      profileId, collection->GetId(),
      LayoutDefinitions::CuratedCollectionScreenInitMode::EDIT_CURATED_COLLECTIBLE));
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_SET_FEATURED_COLLECTIBLE_CLICKED,
      {AnalyticsConstants::COLLECTION_ID, collection->GetId()});
}

void CuratedCollectionsController::OnFeaturedCollectibleClicked(const Collection&, const Card& card) {
  using Detail = CollectibleDetailModeData;
  // In everybody's list profileId is empty, and that doesn't count as another's list. Choosing
  // outranks both in the kind passed below.
  const bool isOthers = !profileId.empty() && !IsMine(profileId);
  Forget(ShowCollectibleDetailsAsync({card->GetId()}, 0,
                                     IsChoosing() ? Detail::CuratedCollectionSelection
                                     : isOthers   ? Detail::OthersCuratedCollections
                                                  : Detail::CuratedCollections,
                                     CacheTag));
}

// ---- Likes

void CuratedCollectionsController::OnLikeClicked(const Collection& collection, bool isLiked) {
  // While the user is choosing, a like is ignored here too, besides the row's own block on the
  // button.
  if (collection && !IsChoosing()) Forget(ToggleLike(collection, isLiked));
}

void CuratedCollectionsController::OnLikeCounterClicked(const Collection& collection) {
  if (collection && !IsChoosing()) Forget(ShowLikers(collection));
}

// After a reload another object stands for the collection, so it is found by its id.
void CuratedCollectionsController::ShowLike(const std::string& collectionId, bool isLiked) {
  const auto idOf = [](const Collection& collection) { return collection->GetId(); };
  const auto found = std::ranges::find_if(list->GetData()->GetModels(), [&](const auto& entry) {
    return idOf(std::any_cast<const Collection&>(entry.second)) == collectionId;
  });
  if (found == list->GetData()->GetModels().end()) return;
  // The pointer is copied out of the entry, so that the collection stays alive while Replace works
  // on the list it was found in.
  const Collection collection = std::any_cast<const Collection&>(found->second);
  if (collection->SetLiked(isLiked)) Replace(collection, idOf);
}

CollectionScreenBase::LikeEvents CuratedCollectionsController::GetLikeEvents() const {
  return {AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_LIKE_CLICKED,
          AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_UNLIKE_CLICKED,
          AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_VIEW_LIKES_CLICKED};
}

AnalyticsManager::Pairs CuratedCollectionsController::GetModeMetadata() const {
  return {"collections_mode", GetModeName()};
}
}  // namespace Corvid
