/*
 * Holds what sets one list of collectors apart from another as plain data, so that the controller
 * can ask for a trait in place of testing the type. One table gives the texts, analytics events
 * and switches, the other the key under which a list's filter choice is stored. A trait that isn't
 * named in an entry keeps its default. The ignored list, for instance, names no search hint, so
 * its search bar is hidden, and the two trading lists name no event for unfollowing.
 */
#include "app/profile/collectors/ListTraits.h"

#include "app/core/settings/AppSettings.h"
#include "app/services/AnalyticsConstants.h"

namespace Corvid {
using StoredChoice = PlayerPrefRecord<std::string>;
// A list has a key of its own, so a filter switched on for likers doesn't affect trade partners.
// The controller looks its type up with at(), which throws if it is missing, so a new ListType
// needs an entry here. Changing a key's text loses the choice that players have stored under it.
const std::map<ListType, StoredChoice> AppSettings::ProfileFollowSettingsDictionary = {
    {ListType::Following, StoredChoice("PROFILE_FOLLOW_FOLLOWING_SORT_FILTER")},
    {ListType::Followers, StoredChoice("PROFILE_FOLLOW_FOLLOWERS_SORT_FILTER")},
    {ListType::Ignored, StoredChoice("PROFILE_FOLLOW_IGNORED_SORT_FILTER")},
    {ListType::FindNewUsers, StoredChoice("PROFILE_FOLLOW_FIND_NEW_USERS_SORT_FILTER")},
    {ListType::Likers, StoredChoice("PROFILE_FOLLOW_LIKERS_SORT_FILTER")},
    {ListType::Traders, StoredChoice("PROFILE_FOLLOW_TRADERS_SORT_FILTER")},
    {ListType::TradePartners, StoredChoice("PROFILE_FOLLOW_TRADE_PARTNERS_SORT_FILTER")}};

// The traits stand in the order of ListType.
static constexpr ListTraits LIST_TRAITS[] = {
    {.Title = "Social/Following",
     .SearchHint = "ProfileMenu/SEARCH_FOLLOWING",
     .Nobody = "Social/NO_FOLLOWING",
     .Followed = AnalyticsConstants::PROFILE_FOLLOWING_FOLLOW_NEW_PERSON,
     .Unfollowed = AnalyticsConstants::PROFILE_FOLLOWING_UNFOLLOW,
     .Tapped = AnalyticsConstants::PROFILE_FOLLOWING_GO_TO_PROFILE,
     .HasOnlineOnly = true},
    {.Title = "Social/FOLLOWERS",
     .SearchHint = "ProfileMenu/SEARCH_FOLLOWERS",
     .Nobody = "Social/NO_FOLLOWERS",
     .Followed = AnalyticsConstants::PROFILE_FOLLOWERS_FOLLOW_NEW_PERSON,
     .Unfollowed = AnalyticsConstants::PROFILE_FOLLOWERS_UNFOLLOW,
     .Tapped = AnalyticsConstants::PROFILE_FOLLOWERS_GO_TO_PROFILE,
     .HasOnlineOnly = true},
    {.Title = "Common/BLOCKED_USERS",
     .Nobody = "Social/NO_IGNORED",
     .Followed = AnalyticsConstants::PROFILE_BLOCKED_FOLLOW_NEW_PERSON,
     .Unfollowed = AnalyticsConstants::PROFILE_BLOCKED_UNFOLLOW,
     .Tapped = AnalyticsConstants::PROFILE_BLOCKED_GO_TO_PROFILE},
    {.Title = "Social/SEARCH_FOR_USERS",
     .SearchHint = "ProfileMenu/FIND_NEW_FRIENDS",
     .Nobody = "Social/NO_USERS_FOUND",
     .Followed = AnalyticsConstants::PROFILE_FOLLOWING_FOLLOW_NEW_PERSON,
     .Unfollowed = AnalyticsConstants::PROFILE_FOLLOWING_UNFOLLOW,
     .Tapped = AnalyticsConstants::PROFILE_FOLLOWING_GO_TO_PROFILE,
     .NeedsSearch = true},
    {.Title = "Social/LIKERS",
     .SearchHint = "ProfileMenu/SEARCH_LIKERS",
     .Nobody = "Social/NO_LIKERS",
     .Followed = AnalyticsConstants::LIKERS_FOLLOW_NEW_PERSON,
     .Unfollowed = AnalyticsConstants::LIKERS_UNFOLLOW,
     .Tapped = AnalyticsConstants::LIKERS_GO_TO_PROFILE,
     .HasFollowingOnly = true},
    {.Title = "Trades/SELECT_PARTNER",
     .SearchHint = "ProfileMenu/SEARCH",
     .Nobody = "Trades/NO_PARTNERS_FOUND",
     .Followed = AnalyticsConstants::PROFILE_BLOCKED_FOLLOW_NEW_PERSON,
     .Tapped = AnalyticsConstants::OPENTRADE_SELECT_TRADE_PARTNER,
     .NeedsSearch = true,
     .HasFollowingOnly = true,
     .IsForTrading = true},
    {.Title = "Trades/SELECT_PARTNER",
     .SearchHint = "ProfileMenu/SEARCH",
     .Nobody = "Trades/NO_PARTNERS_FOUND",
     .Followed = AnalyticsConstants::PROFILE_BLOCKED_FOLLOW_NEW_PERSON,
     .Tapped = AnalyticsConstants::BLINDTRADE_SELECT_TRADE_PARTNER,
     .HasFollowingOnly = true,
     .IsForTrading = true},
};
// Stops the build when a type is added before TradePartners without its traits: TradePartners is
// 6, and there are 7 entries. It checks the number alone, so two swapped entries would go
// unnoticed, and a type added after TradePartners would escape it.
static_assert(std::size(LIST_TRAITS) == std::size_t(ListType::TradePartners) + 1);

// The type is used as the index without a check, so a value past TradePartners would read beyond
// the table. The reference is to static data and stays valid for good.
const ListTraits& ListTraits::Of(ListType type) {
  return LIST_TRAITS[int(type)];
}
}  // namespace Corvid
