// AttachWindowPopup: borrows something of the screen, lets it grow to the size of its window, and takes it
// back to its place. It is given back however the popup ends.
#pragma once
#include "app/ui/popups/Popup.h"
#include "engine/base/math/Vector.h"

namespace Corvid {
class AttachWindowPopup : public Popup {
 public:
  using ExitCallback = std::function<void(const Ref<Rectangle>& object)>;
  void Initialize(const Ref<Rectangle>& object, double timeToResize = 0, ExitCallback exitCb = {});

  void OnCreated() override;
  void OnDisabled() override { GiveBack(); }

 private:
  struct ResizeTarget {
    static ResizeTarget Of(const Rectangle& rectangle);
    Vector3 Scale;
    Vector2 Size, Position;
  };
  struct AnchorTarget {
    Vector2 AnchorMin, AnchorMax, Pivot;
  };

  void MoveInto(const Ref<SceneObject>& parent, const AnchorTarget& anchors) const;
  void MoveHome() const;
  void Place(const ResizeTarget& target) const;
  Task<> Resize(ResizeTarget end);
  void OnExitClicked();
  Task<> Leave();
  void GiveBack();

  Ref<Rectangle> window, attachedObject;
  Ref<SceneObject> overlay, originalParent;
  Ref<Button> exitButton;
  ResizeTarget originalResizeTarget;
  AnchorTarget originalAnchorTarget;
  int originalIndex = 0;
  double resizeTime = 0;
  Routine resizeRoutine{this};
  ExitCallback exitEvent;
};
}  // namespace Corvid
