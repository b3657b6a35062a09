// The three bands of the app, their sizes, and the headers a container can have. LayoutTemplate names them
// too.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
enum class PanelType { Top, Middle, Bottom };
BOOST_DESCRIBE_ENUM(PanelType, Top, Middle, Bottom)

enum class HeaderMode { Default, Title, Tabs };
enum class DisplayMode { Full, Small, Hidden };
BOOST_DESCRIBE_ENUM(DisplayMode, Full, Small, Hidden)
}  // namespace Corvid
