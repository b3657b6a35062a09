/*
 * Turns a card made of two meshes, and ties the loading of its faces to that of the whole.
 * BuildFaces hands the faces one gate, which LoadMainAsync completes when the card's own tasks are
 * through. For a flip, Rotate180 of the base class calls BeginFlip once, ShowFlip for each step
 * and FlipImmediate at the end. These turn controlRoot, and ShowSide switches the meshes together
 * with their canvases.
 */
#include "app/collectibles/cards/views/BasicCardMeshCollectibleView.h"

#include <fmt/format.h>
#include <numbers>

#include "app/collectibles/cards/views/CardLean.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/ui/input/GyroscopeManager.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {

COMPONENT(BasicCardMeshCollectibleView, FIELD(FrontMesh), FIELD(BackMesh), FIELD(FrontRect), FIELD(BackRect),
          FIELD(controlRoot), BASE(MainCollectibleView))

static constexpr Vector3 UP{0, 1, 0}, FORWARD{0, 0, 1};

static Quaternion RotationOf(bool isFront) {
  return Quaternion::Around(UP, isFront ? 0 : MainCollectibleView::FLIPPED_ROTATION);
}

// A card turns by the shorter way, at an even pace, and beyond both ends when an easing overshoots.
static Quaternion TurnBetween(const Quaternion& from, const Quaternion& to, double share) {
  const Quaternion way = from.Inverse() * to;
  // A way of 200 degrees has a negative W. With its axis turned round it becomes 160 degrees the
  // other way.
  const Vector3 axis = Vector3{way.X, way.Y, way.Z} * (way.W < 0 ? -1 : 1);
  const double degrees = 2 * std::atan2(axis.Length(), std::abs(way.W)) * 180 / std::numbers::pi;
  // From 1 degree to 180 about one axis the way is 179 degrees: a share of 0.5 stands at 90.5, and
  // one of 1.1 at 197.9. With no way left the axis has no length to normalise, hence the plain
  // end.
  return degrees > 0 ? from * Quaternion::Around(axis.Normalised(), degrees * share) : to;
}

void BasicCardMeshCollectibleView::BuildFaces(const std::shared_ptr<CollectibleModel>& model,
                                              const CollectibleCreationData& data) {
  facesGate = std::make_shared<Completion<TaskResult>>(this, TaskResult{false, "Cancelled"});
  BuildFace(Side::Front, model, data.Size, FrontRect, facesGate);
  if (data.AllowRotation) BuildFace(Side::Back, model, data.Size, BackRect, facesGate);
}

Task<CardLoadResult> BasicCardMeshCollectibleView::LoadMainAsync(std::stop_token token) {
  const CardLoadResult result = co_await MainCollectibleView::LoadMainAsync(token);
  // A clean-up has stopped this token, and by now facesGate may belong to the next card, which an
  // old result must not complete.
  if (token.stop_requested()) co_return CardLoadResult::Cancelled();
  std::string message;
  if (!result.Success)
    message = fmt::format("{} loading failed: '{}'", TypeName(*this), fmt::join(result.Errors, "', '"));
  // A failure completes the gate too, since the faces wait for it, and each of them then reports
  // this message. Without a model no gate was made.
  if (facesGate) facesGate->Complete(TaskResult{result.Success, message});
  co_return result;
}

void BasicCardMeshCollectibleView::Cleanup() {
  MainCollectibleView::Cleanup();
  facesGate = nullptr;
  // A card that was put to rest would otherwise pass its stillness on to the next one in this
  // view.
  controlRoot->GetAbove<CardLean>(Inactive::Too).Try(&CardLean::Wake);
  // Hidden faces take no texture before the next card shows them.
  FrontMesh.Show(false);
  BackMesh.Show(false);
  for (const auto& controller : GetRT_Controllers())
    controller.Try(&CollectibleRenderTextureController::Cleanup);
}

Task<bool> BasicCardMeshCollectibleView::Activate(CollectibleActionParams parameters, std::stop_token token) {
  GyroscopeManager::Instance().Try(&GyroscopeManager::BeginCalibration);
  return MainCollectibleView::Activate(parameters, token);
}

// The flip starts from the present angle, so it can take over from one that is still under way.
double BasicCardMeshCollectibleView::BeginFlip(const CollectibleActionParams&) {
  // A start that is one degree ahead settles the way round, so that a card always flips the same way.
  flipStart = controlRoot->GetPlacement().GetLocalRotation() * Quaternion::Around(UP, 1);
  return FLIP_DURATION;
}

void BasicCardMeshCollectibleView::ShowFlip(bool rotateFront, double step) {
  Placement& placement = controlRoot->GetPlacement();
  placement.SetLocalRotation(TurnBetween(flipStart, RotationOf(rotateFront), Ease::Get(step, FLIP_EASING)));
  const Ref<Camera> camera = GetSceneCamera(SceneCameraType::Cdv);
  const Ref<SceneObject> viewer = camera ? camera->GetObject() : GetObject();
  // The angle to the viewer decides, and not the step, because the easing runs unevenly and past
  // its end. Turned 60 degrees from the viewer's direction the product is 0.5 and the front shows;
  // at 120 degrees it is -0.5 and the back does.
  ShowSide(Dot(placement.GetRotation() * FORWARD, viewer->GetPlacement().GetRotation() * FORWARD) >= 0);
}

// Lands on the exact angle, wherever the last step stood. As Build calls it too, it also brings
// the front back after Cleanup has hidden both meshes.
void BasicCardMeshCollectibleView::FlipImmediate(bool rotateFront) {
  controlRoot->GetPlacement().SetLocalRotation(RotationOf(rotateFront));
  ShowSide(rotateFront);
}

void BasicCardMeshCollectibleView::ShowSide(bool isFront) {
  FrontMesh.Show(isFront);
  BackMesh.Show(!isFront);
  // Both rects need a canvas here, even for a card that is built without a back.
  FrontRect->Get<Canvas>()->SetEnabled(isFront);
  BackRect->Get<Canvas>()->SetEnabled(!isFront);
}
}  // namespace Corvid
