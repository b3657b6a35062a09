// MainCollectibleView: the whole card, flat or in space. It builds its faces from the card's own templates,
// loads with them, and turns over.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/CollectibleView.h"
#include "app/collectibles/cards/views/ISceneDisplay.h"
#include "app/collectibles/celebration/CelebrationFxController.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "engine/base/Latest.h"
#include "engine/base/math/Ray.h"

namespace Engine {
class TouchSurface;
}

namespace Corvid {
// The view holds a list of these and also a map from the same type to a camera. GetSceneCamera
// takes the type as its argument.
struct SceneCamera {
  SceneCameraType Type = SceneCameraType::Cdv;
  Ref<Engine::Camera> Camera;
};

// A subclass supplies the faces and the look of the turn through BuildFaces, BeginFlip, ShowFlip
// and FlipImmediate. Build, AwaitLoading and EnableInteraction are final, so what differs between
// kinds of card has to go into those four or into LoadMainAsync, Activate and Cleanup.
class MainCollectibleView : public CollectibleView, public ISceneDisplay, public ICollectibleVfxHandler {
 public:
  // The duration is in seconds and the rotation in degrees. The flat card adds a random spread to
  // the duration, and gives a hidden side the full 180 as its yaw.
  static constexpr double FLIP_DURATION = 0.5, FLIPPED_ROTATION = 180;

  void Build(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data) final;
  Task<CardLoadResult> AwaitLoading() final;
  void Cleanup() override;
  void EnableInteraction(bool enable) final;

  Ref<CollectibleView> GetFront() const { return front; }
  // Null unless the card may be flipped.
  Ref<CollectibleView> GetBack() const { return back; }
  // The face itself is passed on, so one listener can serve both sides and tell them apart.
  void OnFrontTapped() { OnViewTapped.Raise(front); }
  void OnBackTapped() { OnViewTapped.Raise(back); }

  const VfxViewData& GetVfxViewData() const { return vfxViewData; }
  Ref<Animator> GetViewAnimator() const final { return viewAnimator; }
  Ref<Camera> GetSceneCamera(SceneCameraType type) final;
  // This is the view's own list and not a copy, so a caller must not keep the reference longer
  // than the view lives.
  const std::vector<Ref<CollectibleRenderTextureController>>& GetRT_Controllers() const final {
    return rt_controllers;
  }

  void OnEnabled() final;

 protected:
  enum class Side { Front, Back };

  // An override calls BuildFace once for each side it wants. The flat card leaves out Side::Back
  // when the data doesn't allow rotation.
  virtual void BuildFaces(const std::shared_ptr<CollectibleModel>& model,
                          const CollectibleCreationData& data) = 0;
  // With a gate, the face also waits for that before it counts as loaded.
  void BuildFace(Side side, const std::shared_ptr<CollectibleModel>& model, TemplateSize size,
                 const Ref<SceneObject>& parent, std::shared_ptr<Completion<TaskResult>> gate = {});
  virtual Task<CardLoadResult> LoadMainAsync(std::stop_token token);
  Task<bool> Activate(CollectibleActionParams parameters, std::stop_token token) override;

  // BeginFlip tells how many seconds the flip takes. It is then shown step by step, from above 0 to 1.
  virtual double BeginFlip(const CollectibleActionParams& parameters) = 0;
  // With rotateFront the front turns into view and the back away, otherwise the reverse. The flat
  // card eases the step itself, so it expects one that grows evenly.
  virtual void ShowFlip(bool rotateFront, double step) = 0;
  // Must leave the card as a finished flip does. The flat card gets this by showing step 1.
  virtual void FlipImmediate(bool rotateFront) = 0;

 private:
  // The parameters come by value, since a task may still be running when the caller's own object
  // is gone.
  Task<bool> Deactivate(CollectibleActionParams parameters, std::stop_token token) final;
  Task<bool> SetInteractionNormal(CollectibleActionParams parameters, std::stop_token token) final;
  Task<bool> SetInteractionPressed(CollectibleActionParams parameters, std::stop_token token) final;
  Task<bool> Rotate180(CollectibleActionParams parameters, std::stop_token token);
  Task<bool> PlayAnimation(CollectibleActionParams parameters, std::stop_token token);
  Task<bool> ExecuteOnFaces(const char* id, const CollectibleActionParams& parameters);
  Task<CardLoadResult> LoadSecondaryViewAsync(Ref<CollectibleView> face, int index,
                                              Ref<SceneObject> loadingRoot, std::stop_token token);

  Task<TaskResult> InitializeObjectVfxAsync(std::shared_ptr<CollectibleModel> model);
  Task<TaskResult> InitializeCelebrationVfxAsync(std::shared_ptr<CollectibleModel> model,
                                                 CollectibleCreationData data);
  Task<bool> PlayCelebrationFx(CollectibleActionParams parameters, std::stop_token token);
  Task<bool> StopCelebrationFx(CollectibleActionParams parameters, std::stop_token token);

  void InitCameraMap();
  void CalculateBounds();
  void CalculateCamera(const Ref<Camera>& camera, const Ref<Camera>& correctBy) const;
  Vector3 GetBoundCenter() const;

  Ref<SceneObject> frontLoadingRoot, backLoadingRoot;  // each is shown until its face has loaded
  std::vector<Ref<SceneObject>> pressedObjects;
  VfxViewData vfxViewData;
  Ref<CelebrationFxView> celebrationFxView;
  Ref<Animator> viewAnimator;
  std::vector<SceneCamera> cameras;
  Ref<TouchSurface> boundsCollider;
  Ref<SceneObject> centerOverride;
  std::vector<Ref<CollectibleRenderTextureController>> rt_controllers;

  // Code that handles both faces must allow for a null back.
  Ref<CollectibleView> front, back;
  CelebrationFxController celebrationFxController;
  Latest flipping;
  // Holds one camera for each type at most, whereas the list above could name a type twice.
  std::map<SceneCameraType, Ref<Camera>> cameraMap;
  Bounds collectibleBounds;
  bool recalculateBoundsAndCamera = false;
};
}  // namespace Corvid
