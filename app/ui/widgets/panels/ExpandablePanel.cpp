/*
 * Shows or hides a window and turns an indicator to match one `expanded` flag. A button click goes
 * through Minimize or Maximize, which change the state and then raise their event;
 * SetExpandedState and SetStartExpanded change it without an event.
 */
#include "app/ui/widgets/panels/ExpandablePanel.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(ExpandablePanel, FIELD(button), FIELD(expandedWindow), FIELD(expandedIndicator),
          FIELD(maximizedIndicatorAngle), FIELD(startMaximized), FIELD(OnMinimize, "onMinimize"),
          FIELD(OnMaximize, "onMaximize"), METHOD(Minimize), METHOD(Maximize))

void ExpandablePanel::OnCreated() {
  if (Check(button, "button")) Listen(button->Clicked, &ExpandablePanel::OnToggleExpanded);
  SetStartExpanded(startMaximized);
}

void ExpandablePanel::Minimize() {
  SetExpandedState(false);
  OnMinimize.Raise();
}

void ExpandablePanel::Maximize() {
  SetExpandedState(true);
  OnMaximize.Raise();
}

void ExpandablePanel::SetExpandedState(bool isExpanded) {
  // Creation applies startMaximized, so it has to come first, or it would later overwrite the
  // state set here.
  EnsureCreated();
  if (std::exchange(expanded, isExpanded) != isExpanded) Refresh();
}

void ExpandablePanel::SetStartExpanded(bool startExpanded) {
  startMaximized = expanded = startExpanded;
  Refresh();
}

void ExpandablePanel::Refresh() {
  expandedWindow.Show(expanded);
  if (!expandedIndicator) return;
  Placement& placement = expandedIndicator->GetPlacement();
  Vector3 angles = placement.GetLocalRotation().Euler();
  // With an angle of 90 the indicator stands at 90 when open and at 270 when folded.
  angles.Z = maximizedIndicatorAngle + (expanded ? 0 : 180);
  placement.SetLocalRotation(Quaternion::FromEuler(angles));
}
}  // namespace Corvid
