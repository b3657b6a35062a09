/*
 * Moves a rectangle of the screen into the popup's window, grows it there, and later moves it
 * back. Initialize records the parent, index, anchors and placement before MoveInto changes them,
 * and both ways back restore from those records. Leave animates the return and then answers, while
 * GiveBack does it at once when the popup is disabled. After either, attachedObject is null, so a
 * further GiveBack does nothing.
 */
#include "app/ui/popups/AttachWindowPopup.h"

#include "app/core/log/AppLog.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(AttachWindowPopup, FIELD(window), FIELD(overlay), FIELD(exitButton))

AttachWindowPopup::ResizeTarget AttachWindowPopup::ResizeTarget::Of(const Rectangle& rectangle) {
  return {rectangle.GetObject()->GetPlacement().GetLocalScale(), rectangle.GetSize(),
          rectangle.GetPosition()};
}

void AttachWindowPopup::OnCreated() {
  Wire(exitButton, &AttachWindowPopup::OnExitClicked);
}

void AttachWindowPopup::Initialize(const Ref<Rectangle>& object, double timeToResize, ExitCallback exitCb) {
  if (!object) {
    AppLog::LogWarning("Trying to attach an object that is null!");
    return Answer(std::move(exitCb), object);
  }
  attachedObject = object;
  exitEvent = std::move(exitCb);
  resizeTime = timeToResize;
  originalParent = object->GetObject()->GetParent();
  originalIndex = object->GetObject()->GetIndex();
  originalResizeTarget = ResizeTarget::Of(*object);
  originalAnchorTarget = {object->GetAnchorMin(), object->GetAnchorMax(), object->GetPivot()};

  MoveInto(window->GetObject(), {.AnchorMin = {0, 0}, .AnchorMax = {1, 1}, .Pivot = {0.5, 0.5}});
  resizeRoutine.Start(&AttachWindowPopup::Resize,
                      ResizeTarget{.Scale = {1, 1, 1}, .Size = window->GetSize()});
}

// The attached object stays where the user sees it while its parent and anchors change.
void AttachWindowPopup::MoveInto(const Ref<SceneObject>& parent, const AnchorTarget& anchors) const {
  const Ref<SceneObject> object = attachedObject->GetObject();
  const Box area = attachedObject->GetLocal();
  // The new pivot's point inside the area: a corner of (-50, -20), a size of (100, 40) and a pivot
  // of (0, 1) give (-50, 20). It is turned into a world position before the parent changes.
  const Vector2 point = area.Corner() + area.Size() * anchors.Pivot;
  const Vector3 pivot = object->GetPlacement().ToWorld({point.X, point.Y, 0});
  object->SetParent(parent, Keep::World);
  attachedObject->SetAnchorMin(anchors.AnchorMin);
  attachedObject->SetAnchorMax(anchors.AnchorMax);
  attachedObject->SetPivot(anchors.Pivot);
  // Size and position come last, since the changes of parent, anchors and pivot above can alter
  // both.
  attachedObject->SetSize(area.Size());
  object->GetPlacement().SetPosition(pivot);
}

void AttachWindowPopup::MoveHome() const {
  // Without its original parent the object stays where it is.
  if (!attachedObject || !originalParent) return;
  MoveInto(originalParent, originalAnchorTarget);
  attachedObject->GetObject()->SetIndex(originalIndex);
}

void AttachWindowPopup::Place(const ResizeTarget& target) const {
  if (!attachedObject) return;
  attachedObject->GetObject()->GetPlacement().SetLocalScale(target.Scale);
  attachedObject->SetSize(target.Size);
  attachedObject->SetPosition(target.Position);
}

// `end` is taken by value, because the coroutine can outlive its caller's argument. The start is
// read here, after MoveInto has run, so that both ends count from the same anchors.
Task<> AttachWindowPopup::Resize(ResizeTarget end) {
  if (!attachedObject) co_return;
  const auto apply = [this, start = ResizeTarget::Of(*attachedObject), end](double share) {
    Place({Mix(start.Scale, end.Scale, share), Mix(start.Size, end.Size, share),
           Mix(start.Position, end.Position, share)});
  };
  co_await Animate(resizeTime, Ease::Type::Linear, apply, Clock::Real);
}

void AttachWindowPopup::OnExitClicked() {
  resizeRoutine.Start(&AttachWindowPopup::Leave);
}

Task<> AttachWindowPopup::Leave() {
  exitButton.Show(false);
  overlay.Show(false);
  MoveHome();
  co_await Resize(originalResizeTarget);
  co_await NextFrame();
  // The exchange empties attachedObject before the callback runs, so if answering disables the
  // popup, GiveBack leaves the object alone.
  Answer(exitEvent, std::exchange(attachedObject, nullptr));
}

void AttachWindowPopup::GiveBack() {
  // Home first, since the recorded size and position count from the original parent and anchors.
  MoveHome();
  Place(originalResizeTarget);
  attachedObject = nullptr;
}
}  // namespace Corvid
