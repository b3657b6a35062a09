// SceneConfig: lets a drag begin after the same way of the finger on every screen.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SceneConfig : public Component, public IStartupSystemAsync {
 public:
  void OnCreated() override;
  Task<bool> StartupAsync() override;

 private:
  double m_DragThresholdInches = 0.15;
};
}  // namespace Corvid
