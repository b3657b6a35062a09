/*
 * Opens a collector's cards in one of the modes that a derived class names. Initialize sets the
 * profile, then the modes, then the drop-down, whose change event leads through
 * OnCollectionModeChanged to InitCollectionController and the CollectionController. Flag changes
 * from elsewhere don't reload at once: they gather in removedCollectibleIds and
 * hasGainedCollectibles until OnLateFrame settles them in one refresh, and opening a mode discards
 * them.
 */
#include "app/collectibles/collection/UserCollectionControllerBase.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/collection/CollectionController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/choosers/PopupDropdown.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(UserCollectionControllerBase, FIELD(collectionController), FIELD(typeDropdown), FIELD(canvas))

void UserCollectionControllerBase::OnCreated() {
  if (!canvas) canvas = GetObject()->GetAbove<Canvas>(Inactive::Too);
  Check(canvas, "canvas");
  if (Check(typeDropdown, "typeDropdown"))
    Listen(typeDropdown->OnValueChanged, &UserCollectionControllerBase::OnCollectionModeChanged);
  Listen(Terms::LanguageChanged, &UserCollectionControllerBase::OnLanguageChanged);
  FollowFlag<CollectiblePropertyWishlistUpdatedEvent>(ScreenTypes::MY_WISHLIST);
  FollowFlag<CollectiblePropertyTradelistUpdatedEvent>(ScreenTypes::MY_TRADELIST);
  FollowFlag<CollectiblePropertyFlaggedUpdatedEvent>(ScreenTypes::MY_FLAGGED);
  FollowFlag<CollectiblePropertyLockedUpdatedEvent>(ScreenTypes::MY_LOCKED);
  FollowFlag<CollectiblePropertyFavoriteUpdatedEvent>(ScreenTypes::MY_FAVORITED);
}

// ---- Modes

void UserCollectionControllerBase::Initialize(std::string profileId,
                                              const std::string& currentCollectionMode) {
  SetProfile(std::move(profileId));
  InitTypeOptions(currentCollectionMode);
}

void UserCollectionControllerBase::Initialize(std::string profileId, int currentCollectionModeIndex) {
  SetProfile(std::move(profileId));
  // The index is looked up after SetProfile, since it counts in the new list of modes.
  InitTypeOptions(GetScreenTypeAt(currentCollectionModeIndex));
}

void UserCollectionControllerBase::SetProfile(std::string profileId) {
  EnsureCreated();
  // An empty id means the signed-in user. The profile is set before the modes are generated,
  // because a derived class may choose them by it.
  currentProfileId = profileId.empty() ? ProfileManager::GetCurrentId() : std::move(profileId);
  collectionModes = GenerateCollectionModes();
}

std::string UserCollectionControllerBase::GetScreenTypeAt(int index) const {
  return index >= 0 && index < std::ssize(collectionModes) ? collectionModes[size_t(index)].GetScreenType()
                                                           : "";
}

void UserCollectionControllerBase::InitTypeOptions(const std::string& currentCollectionMode) {
  const bool hasChoice = typeDropdown && collectionModes.size() > 1;
  typeDropdown.Show(hasChoice);
  // Without a choice the mode is loaded directly, and OnCollectionModeChanged is not called.
  if (!hasChoice) return InitCollectionController(GetScreenTypeAt(0));
  DropdownPopupData options{.CurrentIndex = 0};
  for (const CollectionMode& mode : collectionModes) {
    // The size before the push is this mode's index: a match on the third mode finds two labels
    // and gives 2. No match leaves 0.
    if (mode.GetScreenType() == currentCollectionMode) options.CurrentIndex = int(options.Options.size());
    options.Options.push_back(mode.GetLabel());
  }
  // The dropdown tells of the mode as if the user had chosen it.
  typeDropdown->SetOptions(std::move(options));
}

// A collection that isn't in use has nothing to show, and names its modes when it is opened.
void UserCollectionControllerBase::OnLanguageChanged() {
  if (IsActive() && typeDropdown && !collectionModes.empty())
    InitTypeOptions(GetScreenTypeAt(typeDropdown->GetCurrentIndex()));
}

void UserCollectionControllerBase::OnCollectionModeChanged(int index) {
  if (!collectionModes.empty()) InitCollectionController(GetScreenTypeAt(index));
}

void UserCollectionControllerBase::InitCollectionController(const std::string& screenType) {
  // Both note changes since the last load, and a new load starts here.
  removedCollectibleIds.clear();
  hasGainedCollectibles = false;
  CollectionInitializationData data = GenerateCollectionInitializationData(screenType);
  // Taken from the data, as the derived class decides the type, and read before the move.
  collectionMode = data.type;
  collectionController->Initialize(std::move(data));
}

// ---- Flags that were changed elsewhere

template <class FlagEvent>
void UserCollectionControllerBase::FollowFlag(const char* screenType) {
  GlobalEventDispatcher::Of<FlagEvent>().Add(this, [this, screenType](const FlagEvent& event) {
    // The mode is compared when the event comes, so one subscription serves through mode changes.
    if (collectionMode == screenType) OnFlagChanged(event.model);
  });
}

void UserCollectionControllerBase::OnFlagChanged(const CollectiblePropertyUpdatedModel& change) {
  const std::string& id = change.collectible->GetId();
  // A card unflagged and then flagged again leaves the set and asks for nothing. A card flagged
  // without having been in the set counts as gained, and stays so even if it is unflagged before
  // the refresh.
  if (!change.newValue)
    removedCollectibleIds.insert(id);
  else if (removedCollectibleIds.erase(id) == 0)
    hasGainedCollectibles = true;
}

// The list follows once for all changes that came while it was covered, and for those whose answer came after
// the user was back.
void UserCollectionControllerBase::OnLateFrame() {
  if (removedCollectibleIds.empty() && !hasGainedCollectibles) return;
  // The changes are kept while the canvas is off and settled on a late frame once it is on.
  if (canvas && !canvas->IsEnabled()) return;
  removedCollectibleIds.clear();
  // Reset before the refresh, so that the next frame doesn't ask again. A gain refreshes the
  // collection, even when cards were removed as well; removals alone refresh just the category.
  if (std::exchange(hasGainedCollectibles, false))
    return Forget(collectionController->RefreshCollection(true));  // the card may have brought a new category
  collectionController->RefreshCategory();
}
}  // namespace Corvid
