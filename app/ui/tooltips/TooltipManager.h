// TooltipManager: shows one tooltip at a time, and knows the help of each screen. It stands in the scene
// Tooltips, which comes after the layout: until then there is no instance.
#pragma once
#include <map>

#include "app/ui/tooltips/TooltipData.h"
#include "app/ui/tooltips/TooltipSettings.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FullScreenTooltipPanel;
class TooltipBlueprint;
class TrackerTooltipPanel;

struct TooltipKeys {
  static constexpr const char* DYNAMIC_STORE_SCREEN = "DynamicStore";
};

// Settings are only read during the call. When their forced element is hidden, they gain TapAnywhere, so that
// the caller can see how the tooltip will close.
class TooltipManager : public SceneSingleton<TooltipManager> {
 public:
  enum class Mode { None, FullScreen, Tracked, Guide };
  BOOST_DESCRIBE_NESTED_ENUM(Mode, None, FullScreen, Tracked, Guide)

  // Without settings a full-screen tooltip has a close button.
  void ShowFullScreenTooltip(const TooltipData& data, TooltipDisplaySettings* settings,
                             const std::string& title);
  // Without settings tracker and guide tooltips stay until they are hidden.
  void ShowTrackerTooltip(const TooltipData& data, TooltipDisplaySettings* settings,
                          const std::optional<TrackerTooltipData>& tracked);
  void ShowGuideTooltip(const TooltipData& data, TooltipDisplaySettings* settings, const std::string& title,
                        const std::string& subtitle, bool hasTemplate);
  Mode GetMode() const { return mode; }

  // For a tooltip that the user has opened: it goes when another screen comes.
  void CloseWithScreen();
  void HideTooltips();
  // Hides the tooltips as the user does: OnHide follows.
  void OnHideTooltips();
  Engine::Event<> OnHide;
  // Until this is dropped the screen stays dim even without a tooltip.
  // Otherwise it would flash up between two.
  [[nodiscard]] Subscription KeepDim();

  // The help for the screen of this scene. Absent when there is none.
  Ref<TooltipBlueprint> SceneTooltip(const std::string& sceneName) const;
  const std::map<std::string, Ref<TooltipBlueprint>>& SceneTooltipLookup() const {
    return sceneTooltipLookup;
  }

  // Tooltips usually lie at 80, popups at 90.
  void SetTooltipCameraDepth(double depth);

  void OnCreated() override;

 private:
  void EndDusk() { dusking.Start(&TooltipManager::FadeDusk); }
  Task<> FadeDusk();

  Ref<FullScreenTooltipPanel> fullScreenTooltipPanel, guideTooltipPanel;
  Ref<TrackerTooltipPanel> trackerTooltipPanel;
  Ref<Camera> tooltipCamera;
  Ref<SceneObject> sceneTooltipRoot;
  Ref<Group> dusk;
  Routine dusking{this};
  Mode mode = Mode::None;
  Subscription leaving;
  std::map<std::string, Ref<TooltipBlueprint>> sceneTooltipLookup;
};
}  // namespace Corvid
