// What missions are told apart by.
#pragma once
#include <boost/describe/enum.hpp>

namespace Corvid {
// How far the user is with a mission. For filters, None stands for any.
BOOST_DEFINE_ENUM_CLASS(MissionStatus, InProgress, Claimable, Claimed, NotAvailable, Achieved, None)
// How often missions are given out. For filters, None stands for any.
BOOST_DEFINE_ENUM_CLASS(MissionPeriodicity, None, Daily, Weekly, Monthly, Yearly, Foreverly)
// What a mission asks for.
BOOST_DEFINE_ENUM_CLASS(SpecificMissionType, None, Collectible, Product, Craft, SpecificComment,
                        SpecificCustomization, Trophies, SpecificParallels)
}  // namespace Corvid
