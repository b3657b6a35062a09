// TrackerTooltipPanel: a tooltip that stands at one element of a screen and follows it. It may dim and block
// all else, point at the element with an arrow, and let touches through to it.
#pragma once
#include "app/ui/tooltips/TooltipPanel.h"
#include "app/ui/utilities/RectTransformAttach.h"
#include "engine/ui/layout/Needs.h"

namespace Corvid {
class PointerEventMediator;

class TrackerTooltipPanel : public TooltipPanel {
 public:
  using TooltipPanel::Show;
  void Show(const TooltipData& data, TooltipDisplaySettings* settings,
            const std::optional<TrackerTooltipData>& tracked);
  void Hide() override;

  // Runs late, once scroll areas and animators have moved the element.
  void OnLateFrame() override { UpdateTracker(); }

 private:
  bool HasPanel() const { return !trackedData.ScrimOnly && !IsEmpty(); }
  void UpdateTracker();
  RectTransformAttach FindAutoPosition(const Box& element, const Box& bounds) const;
  double GetTotalOffset(Axis axis, Align attachLocation, Align offsetLocation) const;
  void SetupTail(const RectTransformAttach& place, const Box& element) const;

  Ref<Rectangle> parent;    // panel, tail, arrow and scrims are placed in its units
  Ref<Rectangle> viewport;  // the panel stays inside
  Ref<Rectangle> panel, panelTail;
  Ref<SceneObject> tailRotationRoot;  // not turned, the tail points up
  double panelOffset = 0;             // from the element
  RectTransformAttach arrowAttach;
  std::vector<RectTransformAttach> scrims;
  Ref<SceneObject> inputBlocker;
  Ref<PointerEventMediator> pointerEventMediator;
  TrackerTooltipData trackedData;
};
}  // namespace Corvid
