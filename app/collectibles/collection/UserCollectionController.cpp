/*
 * Tells the base class which modes a collector's cards have and how a chosen one is set up.
 * Initialize passes on the mode remembered in ChosenMode; the drop-down's choice then arrives in
 * OnCollectionModeChanged, which remembers it, lets the base load it and sends analytics. The list
 * of modes depends on whether the profile is the signed-in user's.
 */
#include "app/collectibles/collection/UserCollectionController.h"

#include <map>

#include "app/core/config/ConfigManager.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/base/Singleton.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(UserCollectionController, BASE(UserCollectionControllerBase))

namespace {
// Held outside the controller so that it outlasts one screen. It keeps the screen type and not the
// index, because the same index can mean another mode on another profile.
struct ChosenMode : Singleton<ChosenMode> {
  std::string lastCollectionMode;
};
}  // namespace

void UserCollectionController::Initialize(const UserCollectionInitializationData& data) {
  // Passed as a copy: the base takes a reference, and during the call OnCollectionModeChanged may
  // assign this same string.
  UserCollectionControllerBase::Initialize(data.profileId,
                                           std::string(ChosenMode::Instance()->lastCollectionMode));
}

bool UserCollectionController::IsOwnProfile() const {
  return GetCurrentProfileId() == ProfileManager::GetCurrentId();
}

std::vector<CollectionMode> UserCollectionController::GenerateCollectionModes() {
  // Relies on the base having set the profile before it asks for the modes.
  if (IsOwnProfile()) return OwnCollectionModes();
  return {
      {ScreenTypes::OTHER_COLLECTION, "Cards/Cards"},     {ScreenTypes::OTHER_LOCKED, "Cards/Locked Cards"},
      {ScreenTypes::OTHER_FAVORITED, "Cards/Favorites"},  {ScreenTypes::OTHER_WISHLIST, "Cards/Wish List"},
      {ScreenTypes::OTHER_TRADELIST, "Cards/Trade List"}, {ScreenTypes::MY_FLAGGED, "Cards/FLAGGED"}};
}

CollectionInitializationData UserCollectionController::GenerateCollectionInitializationData(
    const std::string& screenType) {
  using enum CollectibleLayerType;
  return {.type = screenType,
          .profileId = GetCurrentProfileId(),
          .retainCategoryFilterKey = true,
          .collectibleCreationData = {.AllowRotation = true,
                                      .ShowNotOwned = MarksUnownedCollectibles(screenType),
                                      .LayerTypes = {Count, Status, Type, Need}}};
}

bool UserCollectionController::MarksUnownedCollectibles(const std::string& screenType) const {
  // With this switch off, ALL_COLLECTION falls through to the second rule, which can mark cards on
  // another collector's profile but not on the user's own.
  if (screenType == ScreenTypes::ALL_COLLECTION &&
      ConfigManager::Get(ConfigSection::Config, "MarkAllCollectionUnownedCollectibles", true))
    return true;
  return !IsOwnProfile() &&
         ConfigManager::Get(ConfigSection::Config, "MarkOPPCollectionUnownedCollectibles", false);
}

void UserCollectionController::OnCollectionModeChanged(int index) {
  ChosenMode::Instance()->lastCollectionMode = GetScreenTypeAt(index);
  // The base updates the mode that GetCollectionMode returns, so the analytics event has to come
  // after it.
  UserCollectionControllerBase::OnCollectionModeChanged(index);
  // The mode that the screen opens in is not the user's choice, so analytics don't hear of it.
  if (!std::exchange(isFirstLoad, false)) SendAnalyticsEvent(GetCollectionMode());
}

void UserCollectionController::SendAnalyticsEvent(const std::string& screenType) {
  static const std::map<std::string, std::string> FILTER_NAMES{
      {ScreenTypes::MY_COLLECTION, "viewed_my_cards"}, {ScreenTypes::ALL_COLLECTION, "viewed_all_cards"},
      {ScreenTypes::MY_LOCKED, "viewed_locked_cards"}, {ScreenTypes::MY_FAVORITED, "viewed_favorite_cards"},
      {ScreenTypes::MY_WISHLIST, "viewed_wish_list"},  {ScreenTypes::MY_TRADELIST, "viewed_trade_list"},
      {ScreenTypes::MY_FLAGGED, "viewed_bookmarked"}};
  // A type that isn't in the map is still reported, with an empty filter.
  const auto name = FILTER_NAMES.find(screenType);
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTION_FILTERED,
                               {AnalyticsConstants::FILTER, name == FILTER_NAMES.end() ? "" : name->second,
                                AnalyticsConstants::PROFILE_ID, GetCurrentProfileId(),
                                AnalyticsConstants::IS_OWN_PROFILE, IsOwnProfile() ? "True" : "False"});
}
}  // namespace Corvid
