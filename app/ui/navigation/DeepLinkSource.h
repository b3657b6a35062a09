// Where a deep link came from. DeepLinkManager names it too.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class DeepLinkSource { NOTIFICATION, ENGAGEMENT, LINK_WIDGET, MISSION, PRODUCT, CAMPAIGNS };
}  // namespace Corvid
