// ExpandableWidgetView, ExpandableWidgetController: a panel whose lower part an arrow folds in and out. Its
// SizeHint tells its height folded in; what lies below it in a layout moves along. Ready for details that are
// folded away.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ExpandableWidgetView final : public Component {
 public:
  Engine::Event<> ExpandObject;  // the arrow was tapped
  Engine::Event<> ExpandAction;
  void HandleExpand() { ExpandAction.Raise(); }

  bool IsExpanded() const;
  void Expand() { SetExpanded(true); }
  void Collapse() { SetExpanded(false); }
  void RotateArrow();

  void OnCreated() override;
  void OnStarted() override { bottomView.Show(false); }

 private:
  void SetExpanded(bool value);
  void OnArrow() { ExpandObject.Raise(); }

  Ref<Button> arrowButton;
  Ref<SceneObject> bottomView, topView;
  Ref<SceneObject> arrow;  // may be unset
};

class ExpandableWidgetController final : public Component {
 public:
  void OnEnabled() override;

 private:
  void HandleUserClickedArrow();

  Ref<ExpandableWidgetView> expandableWidgetView;
};
}  // namespace Corvid
