// What comment feeds belong to, and how their comments can be sorted and filtered.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(FeedType, Trade, Articles, Contests, Campaigns)
BOOST_DEFINE_ENUM_CLASS(CommentSortType, NEWEST, OLDEST, MOST_LIKED)
BOOST_DEFINE_ENUM_CLASS(CommentFilterType, FOLLOWED_USERS, ADMINS)
}  // namespace Corvid
