// The clocks.
#pragma once
#include "engine/base/DateTime.h"

namespace Engine {
DateTime UtcNow();
}
