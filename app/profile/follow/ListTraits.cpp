/*
 * Holds what differs between the lists of collectors, in two tables keyed by ListType. The first
 * gives each list the stored record of its sort and filter choice, the second its text terms, its
 * dotted names for follow, unfollow and tap, and its flags. The first is searched by key, while
 * the second is indexed by the enum value, so only there does the order of rows matter.
 */
#include "app/profile/follow/ListTraits.h"

#include "app/core/settings/AppSettings.h"

namespace Corvid {
using StoredChoice = PlayerPrefRecord<std::string>;
// The strings name the stored records, so changing one would leave a user's earlier choice behind
// under the old name.
const std::map<ListType, StoredChoice> AppSettings::ProfileFollowSettingsDictionary = {
    {ListType::Following, StoredChoice("PROFILE_FOLLOW_FOLLOWING_SORT_FILTER")},
    {ListType::Followers, StoredChoice("PROFILE_FOLLOW_FOLLOWERS_SORT_FILTER")},
    {ListType::Ignored, StoredChoice("PROFILE_FOLLOW_IGNORED_SORT_FILTER")},
    {ListType::FindNewUsers, StoredChoice("PROFILE_FOLLOW_FIND_NEW_USERS_SORT_FILTER")},
    {ListType::Likers, StoredChoice("PROFILE_FOLLOW_LIKERS_SORT_FILTER")},
    {ListType::Traders, StoredChoice("PROFILE_FOLLOW_TRADERS_SORT_FILTER")},
    {ListType::TradePartners, StoredChoice("PROFILE_FOLLOW_TRADE_PARTNERS_SORT_FILTER")}};

// In the order of ListType.
static constexpr ListTraits LIST_TRAITS[] = {
    {.Title = "Social/Following",
     .SearchHint = "ProfileMenu/SEARCH_FOLLOWING",
     .Nobody = "Social/NO_FOLLOWING",
     .Followed = "profile.following.follow_new_person",
     .Unfollowed = "profile.following.unfollow",
     .Tapped = "profile.following.go_to_profile",
     .HasOnlineOnly = true},
    {.Title = "Social/FOLLOWERS",
     .SearchHint = "ProfileMenu/SEARCH_FOLLOWERS",
     .Nobody = "Social/NO_FOLLOWERS",
     .Followed = "profile.followers.follow_new_person",
     .Unfollowed = "profile.followers.unfollow",
     .Tapped = "profile.followers.go_to_profile",
     .HasOnlineOnly = true},
    {.Title = "Common/BLOCKED_USERS",
     .Nobody = "Social/NO_IGNORED",
     .Followed = "profile.blocked.follow_new_person",
     .Unfollowed = "profile.blocked.unfollow",
     .Tapped = "profile.blocked.go_to_profile"},
    {.Title = "Social/SEARCH_FOR_USERS",
     .SearchHint = "ProfileMenu/FIND_NEW_FRIENDS",
     .Nobody = "Social/NO_USERS_FOUND",
     .Followed = "profile.following.follow_new_person",
     .Unfollowed = "profile.following.unfollow",
     .Tapped = "profile.following.go_to_profile",
     .NeedsSearch = true},
    {.Title = "Social/LIKERS",
     .SearchHint = "ProfileMenu/SEARCH_LIKERS",
     .Nobody = "Social/NO_LIKERS",
     .Followed = "likers.follow_new_person",
     .Unfollowed = "likers.unfollow",
     .Tapped = "likers.go_to_profile",
     .HasFollowingOnly = true},
    {.SearchHint = "ProfileMenu/SEARCH",
     .Nobody = "Trades/NO_PARTNERS_FOUND",
     .Followed = "profile.blocked.follow_new_person",
     .Tapped = "opentrade.select_trade_partner",
     .NeedsSearch = true,
     .HasFollowingOnly = true,
     .IsForTrading = true},
    {.SearchHint = "ProfileMenu/SEARCH",
     .Nobody = "Trades/NO_PARTNERS_FOUND",
     .Followed = "profile.blocked.follow_new_person",
     .Tapped = "blindtrade.select_trade_partner",
     .HasFollowingOnly = true,
     .IsForTrading = true},
};
// Seven rows fit a TradePartners of 6. A type added before it without a row stops the build, but
// two swapped rows would pass, and so would a type added after it.
static_assert(std::size(LIST_TRAITS) == std::size_t(ListType::TradePartners) + 1);

// The value is the index: Likers is 4 and gets the fifth row. Fields that a row omits keep their
// defaults, so the trading rows have neither a title nor a name for unfollowing.
const ListTraits& ListTraits::Of(ListType type) {
  return LIST_TRAITS[int(type)];
}
}  // namespace Corvid
