/*
 * Loads the avatars that match a search, orders them by availability and fills a scroll view with
 * cells that open the details or pick an avatar. Init and a changed search start a refresh, which
 * empties the list, waits for the data and shows it only if no newer run or reset has overtaken
 * it. The list type decides whether the user's customization is needed, whether secrets are listed
 * and whether the worn avatar is marked. Availability drives the sorting, the cell modes and what
 * the details page through.
 */
#include "app/profile/customization/AvatarSelectionList.h"

#include <algorithm>

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/AvatarDetailPopup.h"
#include "app/profile/customization/AvatarSelectionItem.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/sorting/SortFilterView.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AvatarSelectionList, FIELD(loadingScreen), FIELD(scrollView), FIELD(sortFilterView), FIELD(nothing),
          FIELD(failure), FIELD(listType), METHOD(Refresh))

static constexpr std::string_view AVATAR_AVAILABLE,
    AVATAR_DISABLED = CustomizationDefinition::LOCKED_VISIBILITY_DISABLED,
    AVATAR_UNKNOWN = CustomizationDefinition::LOCKED_VISIBILITY_UNKNOWN;

void AvatarSelectionList::OnCreated() {
  Listen(GlobalEventDispatcher::Of<ProfileCustomizationUpdatedEvent>(),
         &AvatarSelectionList::OnCustomizationUpdated);
  if (Check(sortFilterView, "sortFilterView"))
    Listen(sortFilterView->SearchEvent, &AvatarSelectionList::OnSearch);
  Listen(scrollView->CellAdded, &AvatarSelectionList::OnCellAdded);
  Listen(scrollView->CellRemoved, &AvatarSelectionList::OnCellRemoved);
}

void AvatarSelectionList::Init(AvatarListType type) {
  Reset();
  listType = type;
  Refresh();
}

void AvatarSelectionList::Reset() {
  EnsureCreated();
  // A refresh still waiting must not fill the list again after the reset. Once overtaken it
  // returns without hiding the loading screen, so that is done here.
  refreshing.Forget();
  loadingScreen->Hide();
  ShowAvatars({});
  profileCustomization = nullptr;
  // Emptied before the search field: should clearing the field raise SearchEvent, OnSearch finds
  // the text unchanged and starts no refresh.
  search.clear();
  sortFilterView.Try(&SortFilterView::ClearSearch);
  ResetPicks();
}

// ---- Loading

// Without the user's customization it can't be told which avatars are locked, and which are secrets.
Task<> AvatarSelectionList::RefreshAsync() {
  // Makes this the current run; an earlier one ends at the check below without touching the list
  // or the loading screen.
  const Latest::Run run = refreshing.Begin();
  EnsureCreated();
  ShowAvatars({});
  loadingScreen->ShowLoading();
  sortFilterView.Try(&SortFilterView::SetIsFiltered, !search.empty(), SortFilterView::UNKNOWN_TOTAL);

  const Ref<CustomizationManager> manager = CustomizationManager::Instance();
  // For All the customization isn't fetched and ends up null, so GetAvailability calls every
  // avatar available and the list forms a single group.
  const bool asksWhatIsOwned = listType != AvatarListType::All;
  const auto fetchingOptions = manager->FetchOptionsAsync(false);
  // Kept in a local until the run proves current, so an overtaken run can't overwrite what a newer
  // one stored.
  std::shared_ptr<ProfileCustomization> customization;
  if (asksWhatIsOwned)
    customization = co_await manager->FetchCustomizationAsync(ProfileManager::GetCurrentId());
  const auto options = co_await fetchingOptions;
  if (!run.IsCurrent()) co_return;

  loadingScreen->Hide();
  profileCustomization = customization;
  // The list was already emptied above, so the failure message stands alone.
  if (!options || (asksWhatIsOwned && !customization)) co_return failure.Show();
  ShowAvatars(SortData(options->GetAll<AvatarCustomizationDefinition>(search)));
  // Has to follow ShowAvatars, which hides this text. It also appears when the search matched
  // nothing but secrets and the list is Mine.
  nothing.Show(sortedAvatarDefinitions.empty());
}

void AvatarSelectionList::ShowAvatars(std::vector<Item> avatars) {
  nothing.Show(false);
  failure.Show(false);
  scrollView->Clear();
  sortedAvatarDefinitions = std::move(avatars);
  // Comes after the new avatars are stored, because OnCellAdded looks them up by index with at().
  scrollView->Init(int(sortedAvatarDefinitions.size()));
}

// Avatars that the user may have come first, then locked ones, then secrets, which the user's own list leaves
// out.
std::vector<AvatarSelectionList::Item> AvatarSelectionList::SortData(std::vector<Item> avatars) const {
  std::vector<Item> sorted;
  // One pass per group keeps the incoming order within each. If a is locked, b and d are available
  // and c is a secret, the result is b, d, a, c, and for Mine b, d, a. An avatar whose visibility
  // is none of these is left out.
  for (const std::string_view group : {AVATAR_AVAILABLE, AVATAR_DISABLED, AVATAR_UNKNOWN}) {
    if (group == AVATAR_UNKNOWN && listType == AvatarListType::Mine) continue;
    std::ranges::copy_if(avatars, std::back_inserter(sorted),
                         [&](const Item& avatar) { return GetAvailability(avatar) == group; });
  }
  return sorted;
}

std::string_view AvatarSelectionList::GetAvailability(const Item& avatar) const {
  // The definition's visibility for locked avatars counts only if the avatar needs unlocking, a
  // customization is at hand and it doesn't list the avatar as unlocked.
  if (!avatar->RequiresUnlock() || !profileCustomization ||
      profileCustomization->IsAvatarUnlocked(avatar->GetId()))
    return AVATAR_AVAILABLE;
  return avatar->GetLockedVisibility();
}

void AvatarSelectionList::OnSearch(const std::string& text) {
  // The same text again would reload the list for nothing and be tracked as another search.
  if (text == search) return;
  search = text;
  Refresh();
  AnalyticsManager::TrackEvent(AnalyticsConstants::AVATARS_SELECTION_SEARCH,
                               {AnalyticsConstants::SEARCH_TERM, search});
}

// ---- Cells

SelectableItemViewMode AvatarSelectionList::GetViewModeFor(const Item& avatar) const {
  using enum SelectableItemViewMode;
  const std::string_view availability = GetAvailability(avatar);
  // Comes first, so a locked avatar is Disabled in every type of list. When assigning, available
  // avatars are Unselectable here, because the choice is made in the detail popup; the other types
  // leave the decision to GetPickMode.
  if (availability == AVATAR_DISABLED) return Disabled;
  if (listType == AvatarListType::Assigning) return availability == AVATAR_UNKNOWN ? Unknown : Unselectable;
  return GetPickMode(avatar);
}

std::string AvatarSelectionList::GetPickId(const Item& avatar) const {
  return avatar->GetId();
}

bool AvatarSelectionList::IsWorn(const Item& avatar) const {
  // Other types of list never highlight an avatar, even if it is the one in use.
  return listType == AvatarListType::Assigning && profileCustomization &&
         profileCustomization->GetAvatarId() == avatar->GetId();
}

void AvatarSelectionList::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const Ref<AvatarSelectionItem> item = cell->Find<AvatarSelectionItem>();
  if (!item) return;
  // Remembered by index so that RefreshCells can reach the cells on view.
  visibleItems[index] = item;
  // A copy, which the click action captures in turn, so it still refers to this avatar after the
  // list has been replaced.
  const Item avatar = sortedAvatarDefinitions.at(size_t(index));
  item->Init(avatar, IsWorn(avatar), {this, [this, avatar] { OpenDetail(avatar); }});
  item->SetMode(GetViewModeFor(avatar));
  Listen(item->AddClicked, &AvatarSelectionList::OnAdd);
  Listen(item->RemoveClicked, &AvatarSelectionList::OnRemove);
}

void AvatarSelectionList::RefreshCells() {
  // Updates the cells in place: nothing is fetched, and the order stays as it was sorted at
  // loading.
  for (const auto& [index, item] : visibleItems) {
    item->SetHighlighted(IsWorn(item->GetAvatarDefinition()));
    item->SetMode(GetViewModeFor(item->GetAvatarDefinition()));
  }
}

void AvatarSelectionList::OnCustomizationUpdated(const ProfileCustomizationUpdatedEvent& event) {
  // Only this type marks the worn avatar; the others keep the customization they were loaded with.
  if (listType != AvatarListType::Assigning) return;
  profileCustomization = event.customization;
  RefreshCells();
}

// The details page through all avatars but the secrets.
void AvatarSelectionList::OpenDetail(const Item& avatar) const {
  const bool isAssigning = listType == AvatarListType::Assigning;
  std::vector<Item> known = sortedAvatarDefinitions;
  // Filters a copy, since the cells find their avatars in the list itself by index. From an
  // available a, a locked b and a secret c, the popup gets a and b.
  std::erase_if(known, [this](const Item& other) { return GetAvailability(other) == AVATAR_UNKNOWN; });
  // Outside Assigning the popup is just for looking, with neither sharing nor selection.
  PopupManager::Instance()->InstantiateAvatarDetailPopup({.ViewedDefinition = avatar,
                                                          .AllDefinitions = std::move(known),
                                                          .FromList = true,
                                                          .OwnerID = ProfileManager::GetCurrentId(),
                                                          .EnableSharing = isAssigning,
                                                          .EnableSelection = isAssigning});
}
}  // namespace Corvid
