// CacheMode: how much room the user gives to stored pictures.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Enum.h"

namespace Corvid {
enum class CacheMode { Medium, High };
BOOST_DESCRIBE_ENUM(CacheMode, Medium, High)
}  // namespace Corvid
