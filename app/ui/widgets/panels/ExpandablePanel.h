// ExpandablePanel: a section that its heading folds away.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ExpandablePanel : public Component {
 public:
  // Both raise their event even when the panel is in that state already.
  void Minimize();
  void Maximize();
  Engine::Event<> OnMinimize, OnMaximize;

  bool IsExpanded() const { return expanded; }
  void SetExpandedState(bool isExpanded);
  void SetStartExpanded(bool startExpanded);
  void Refresh();

  void OnCreated() override;

 private:
  void OnToggleExpanded() { expanded ? Minimize() : Maximize(); }

  Ref<Button> button;
  Ref<SceneObject> expandedWindow, expandedIndicator;
  double maximizedIndicatorAngle = 0;
  bool startMaximized = false, expanded = true;
};
}  // namespace Corvid
