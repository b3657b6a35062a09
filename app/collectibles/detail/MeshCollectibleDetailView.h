// MeshCollectibleDetailView: the cards in space. It slides their rig in, lights and wakes the one in the
// middle, and keeps the camera where the cards say that they are best seen from: within the screen, or in
// theater view alone and large.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/ISceneDisplay.h"
#include "app/collectibles/detail/SubDetailView.h"
#include "engine/base/math/Quaternion.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class MaskedPhysicsRaycaster;

class MeshCollectibleDetailView final : public SubDetailView {
 public:
  // Where the carousel stands: the rig's points around its middle, and how far it has moved towards the next
  // (or, below 0, the previous).
  struct ScrollData {
    Ref<SceneObject> Previous, Current, Next;
    double Scroll = 0;
  };

  // Brings the rig up from below the screen.
  Task<> RevealSubView();
  void ShowCollectibles();
  void HideCollectibles();

  void UpdateScroll(const ScrollData& data);
  void UpdateSelection(const Ref<SceneObject>& point, bool isSelected);
  // Flies the camera into theater view, or back. A flight that is under way turns round from where it is.
  void UpdateTheater(bool isOn);

  void OnCreated() override;
  void OnLateFrame() override;

 private:
  struct Pose {
    Vector3 Position;
    Quaternion Rotation;

    Pose Towards(const Pose& other, double share) const;
  };

  CollectibleCreationData GetCreationData() const override;
  Ref<SceneObject> GetHolder(const Ref<SceneObject>& point) const override;
  void OnCardCame(const Ref<SceneObject>& point, const Ref<CollectibleController>& card) override;
  void OnCardGoes(const Ref<SceneObject>& point, const Ref<CollectibleController>& card) override;
  void ShowFocus();

  Task<> TheaterTransition(bool isOn);
  void ShowTheater(double share);
  void SetInFront(bool isInFront);

  Pose GetPose(ISceneDisplay& display) const;
  Vector3 FitIntoFrame(Vector3 position) const;

  Ref<SceneObject> stage;  // all that is in space
  Ref<SceneObject> rigRoot;
  Ref<Camera> sceneCamera, raycastCamera;
  Ref<MaskedPhysicsRaycaster> maskedRaycaster;
  Ref<Mesh> background;  // darkens the screen in theater view
  Ref<Rectangle> frame;  // the part of the screen that the card stands in

  ScrollData latestScrollData;
  Ref<SceneObject> selected;
  Routine theaterTransition{this};
  double theater = 0;  // from 0 to 1: how far the camera has flown
  bool useInstantShow = false;
};
}  // namespace Corvid
