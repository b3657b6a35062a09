// LoadingScreenType: the looks of what covers an area while it loads.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(LoadingScreenType, Default, Dynamic, Texture, Universal, DefaultNoOverlay)
}
