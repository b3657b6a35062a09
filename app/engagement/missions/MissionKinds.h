// What missions are told apart by.
#pragma once
#include <boost/describe/enum.hpp>

namespace Corvid {
// How far the user is with one. None: any, for filters.
BOOST_DEFINE_ENUM_CLASS(MissionStatus, InProgress, Claimable, Claimed, NotAvailable, Achieved, None)
// How often they are given out. None: any, for filters.
BOOST_DEFINE_ENUM_CLASS(MissionPeriodicity, None, Daily, Weekly, Monthly, Yearly, Foreverly)
// What is asked for.
BOOST_DEFINE_ENUM_CLASS(SpecificMissionType, None, Collectible, Product, Craft, SpecificComment,
                        SpecificCustomization, Trophies, SpecificParallels)
}  // namespace Corvid
