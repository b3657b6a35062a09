/*
 * Folds the lower part of a panel in and out. The view turns a click on its button, or a call of
 * HandleExpand, into an event; the controller, while enabled, answers either by turning the arrow
 * and switching the state. That state is kept nowhere but in whether bottomView is active.
 */
#include "app/shelf/widgets/ExpandableWidget.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeHint.h"

namespace Corvid {
COMPONENT(ExpandableWidgetView, FIELD(arrowButton), FIELD(bottomView), FIELD(topView), FIELD(arrow),
          METHOD(HandleExpand), METHOD(Expand), METHOD(Collapse))
COMPONENT(ExpandableWidgetController, FIELD(expandableWidgetView))

void ExpandableWidgetView::OnCreated() {
  if (arrowButton) Listen(arrowButton->Clicked, &ExpandableWidgetView::OnArrow);
}

bool ExpandableWidgetView::IsExpanded() const {
  return bottomView && bottomView->IsActive();
}

void ExpandableWidgetView::SetExpanded(bool value) {
  // Without this a second Expand would add the height to the hint again.
  if (value == IsExpanded()) return;
  bottomView.Show(value);
  const Ref<SizeHint> hint = GetObject()->Get<SizeHint>();
  if (!hint || hint->GetPreferredHeight() < 0) return;
  // A hint of 100 and a lower part of 60 give 160 unfolded, and 100 again after folding.
  const double height = Rectangle::Of(*bottomView)->GetHeight();
  hint->SetPreferredHeight(hint->GetPreferredHeight() + (value ? height : -height));
}

void ExpandableWidgetView::RotateArrow() {
  // The turn is relative, so two of them bring the arrow back.
  if (arrow) arrow->GetPlacement().Turn({0, 0, 1}, 180);
}

void ExpandableWidgetController::OnEnabled() {
  ListenWhileEnabled(expandableWidgetView->ExpandObject, &ExpandableWidgetController::HandleUserClickedArrow);
  ListenWhileEnabled(expandableWidgetView->ExpandAction, &ExpandableWidgetController::HandleUserClickedArrow);
}

void ExpandableWidgetController::HandleUserClickedArrow() {
  expandableWidgetView->RotateArrow();
  expandableWidgetView->IsExpanded() ? expandableWidgetView->Collapse() : expandableWidgetView->Expand();
}
}  // namespace Corvid
