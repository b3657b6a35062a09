// RenderingManager: has the scene Render draw what a share panel wants to share.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct SocialShareData;
struct SocialShareStartedEvent;

class RenderingManager final : public SceneSingleton<RenderingManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // The picture comes with a SocialShareEvent.
  static void RenderImageAsync(const SocialShareData& data);

 private:
  void HandleRender(const SocialShareStartedEvent& event);
};
}  // namespace Corvid
