// DebugMenu: the components that a scene can put a menu for developers together from. It has no pages. Ready
// for a menu of tests and switches.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IDebugMenu {};

class DebugMenu final : public SceneSingleton<DebugMenu> {
 public:
  void Load() {}
};

class DebugMain final : public Component {};
class DebugLog final : public Component {};
class DebugStore final : public Component {};
class DebugAppPlatform final : public Component {};
class DebugOption_RGBColor final : public Component {};
class DebugOption_Slider final : public Component {};
class VfxDebugMenu final : public Component {};
class VfxDebugContainer final : public Component {};
class RedemptionCelebrationDebugContainer final : public Component {};
class RedemptionCelebrationDebugMenu final : public Component {};
class RedemptionCelebrationDebugSetProgress final : public Component {};
class RedemptionCelebrationDebugTheme final : public Component {};
class RedemptionCelebrationDebugThemeData : public Component {};
class RedemptionCelebrationDebugThemeData_Campaign final : public RedemptionCelebrationDebugThemeData {};
}  // namespace Corvid
