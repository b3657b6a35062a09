// The timeline's two lists, by their tabs.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(CollectorTimelineMode, PUBLIC, PERSONAL)
}  // namespace Corvid
