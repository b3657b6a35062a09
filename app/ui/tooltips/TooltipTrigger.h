// Buttons that open a tooltip: one in the middle of the screen, or one at an element. What code sets takes
// the place of what content wrote.
#pragma once
#include "app/ui/tooltips/TooltipSettings.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TooltipBlueprint;

class TooltipTrigger : public Component {
 public:
  void SetTitle(std::string text) { title = std::move(text); }
  void SetBlueprint(const Ref<TooltipBlueprint>& blueprint) { overrideBlueprint = blueprint; }
  Ref<TooltipBlueprint> GetActiveBlueprint() const {
    return overrideBlueprint ? overrideBlueprint : defaultBlueprint;
  }

  void OnCreated() override;

 protected:
  virtual void OnClick();

 private:
  bool fullScreen = false;  // otherwise a click does nothing
  std::string title;
  Ref<TooltipBlueprint> defaultBlueprint, overrideBlueprint;
  Ref<Button> button;
};

class TrackerTooltipTrigger : public TooltipTrigger {
 public:
  void SetTrackerTooltipData(const Ref<TooltipBlueprint>& blueprint, TooltipDisplaySettings settings,
                             TrackerTooltipData data);
  void SetSettings(TooltipDisplaySettings settings) { overrideSettings = std::move(settings); }
  void SetData(TrackerTooltipData data) { overrideData = std::move(data); }

 private:
  void OnClick() override;

  TooltipDisplaySettings defaultSettings;
  TrackerTooltipData defaultData;
  std::optional<TooltipDisplaySettings> overrideSettings;
  std::optional<TrackerTooltipData> overrideData;
};
}  // namespace Corvid
