// ActivityType: the features that count, on a badge, what waits for the user.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(ActivityType, Spin, Missions, Trade, Crafting, Awards, Claim, Contests, Mail,
                        Campaigns, Threads)
}  // namespace Corvid
