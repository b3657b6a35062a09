// ConfigSpec: the edition and the platform that something is meant for. Ready for settings of one edition or
// platform.
#pragma once
#include "app/Corvid.h"
#include "app/core/config/GameConfig.h"

namespace Corvid {
struct ConfigSpec {
  GameConfig::BundleName m_Game = GameConfig::BundleName::Unknown;
  GameConfig::Platform m_Platform = GameConfig::Platform::All;
};
}  // namespace Corvid
