// ExpandableWidgetView, ExpandableWidgetController: a panel whose lower part an arrow folds in and out. What
// lies below it in the layout moves along.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Engine {
class SizeHint;
}

namespace Corvid {
class ExpandableWidgetView final : public Component {
 public:
  Engine::Event<> ExpandAction;
  void HandleExpand() { ExpandAction.Raise(); }
  // A tap on the arrow.
  Engine::Event<>* GetExpandObject() const;

  bool IsExpanded() const;
  void Expand();
  void Collapse();
  void RotateArrow();

  void OnStarted() override;

 private:
  void SetExpanded(bool value);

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
