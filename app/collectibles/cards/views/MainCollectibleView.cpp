/*
 * Runs a whole card: its front and back as views of their own, its flips, effects and cameras.
 * Build registers the actions and lets a derived class place the faces through BuildFaces;
 * AwaitLoading then joins the loading of the card with that of each face. Activating and
 * deactivating are passed on to the faces, while flips, animations and celebrations are handled
 * here. The cameras are placed from the bounds of the colliders, on loading or when one is first
 * asked for. Cleanup returns the faces to the factory and forgets the cameras, so that the next
 * card starts afresh.
 */
#include "app/collectibles/cards/views/MainCollectibleView.h"

#include <numbers>

#include "app/collectibles/cards/TemplateFactory.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/effects/VfxController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/TouchSurface.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(SceneCamera, FIELD(Type), FIELD(Camera))
RECORD(VfxViewData::VfxViewDetails, FIELD(channel), FIELD(views))
RECORD(VfxViewData, FIELD(Details))
COMPONENT(MainCollectibleView, FIELD(frontLoadingRoot), FIELD(backLoadingRoot), FIELD(pressedObjects),
          FIELD(vfxViewData), FIELD(celebrationFxView), FIELD(viewAnimator), FIELD(cameras),
          FIELD(boundsCollider), FIELD(centerOverride), FIELD(rt_controllers), METHOD(OnFrontTapped),
          METHOD(OnBackTapped), BASE(CollectibleView))

static Task<bool> Decline(CollectibleActionParams, std::stop_token) {
  co_return false;
}

void MainCollectibleView::Build(const std::shared_ptr<CollectibleModel>& model,
                                const CollectibleCreationData& data) {
  CollectibleView::Build(model, data);
  // Without rotation the id stays unknown, and ExecuteAction answers false for it.
  if (data.AllowRotation)
    RegisterAction({CollectibleAction::ROTATE_180, {this, &MainCollectibleView::Rotate180}});
  RegisterAction({CollectibleAction::ANIMATION_PLAY, {this, &MainCollectibleView::PlayAnimation}});
  // A card's own effects come on with its faces, and by nothing else.
  RegisterAction({CollectibleAction::VFX_PLAY, {this, {&Decline}}});
  RegisterAction({CollectibleAction::VFX_STOP, {this, {&Decline}}});
  RegisterAction({CollectibleAction::CELEBRATION_FX_PLAY, {this, &MainCollectibleView::PlayCelebrationFx}});
  RegisterAction({CollectibleAction::CELEBRATION_FX_STOP, {this, &MainCollectibleView::StopCelebrationFx}});

  // Both placeholders cover the faces until LoadSecondaryViewAsync hides the one whose face has
  // loaded.
  frontLoadingRoot.Show();
  backLoadingRoot.Show();
  if (model) {
    AddLoadingTask(InitializeObjectVfxAsync(model));
    AddLoadingTask(InitializeCelebrationVfxAsync(model, data));
    // Needs a model, as BuildFace reads the template ids from it without a check.
    BuildFaces(model, data);
  }
  FlipImmediate(true);
  EnableInteraction(data.CanInteract);  // now for the faces too
}

void MainCollectibleView::BuildFace(Side side, const std::shared_ptr<CollectibleModel>& model,
                                    TemplateSize size, const Ref<SceneObject>& parent,
                                    std::shared_ptr<Completion<TaskResult>> gate) {
  const bool isFront = side == Side::Front;
  // The face puts the gate among its own loading tasks, so it waits for whoever completes it.
  const CollectibleCreationData data{
      .Type = isFront ? TemplateType::UIFrontTemplate : TemplateType::UIBackTemplate,
      .Size = size,
      .TaskCompletionSource = std::move(gate)};
  const std::string id = isFront ? model->GetPrimaryTemplateId() : model->GetSecondaryTemplateId();
  const Ref<CollectibleView> face = TemplateFactory::Instance()->Create(id, model, data, parent);
  (isFront ? front : back) = face;
  // A front that can't be made isn't logged here, and the view goes on without it. Later steps
  // therefore test both faces before they use them.
  if (face)
    face->GetObject()->SetIndex(1);  // above the ground, beneath all else
  else if (!isFront)
    AppLog::LogError(
        Format("{0}.Build() Failed to build back template! model={1}", TypeName(*this), model->ToString()));
}

Task<CardLoadResult> MainCollectibleView::AwaitLoading() {
  const std::stop_token token = GetCancellationToken();
  // All three are begun before the first is awaited, with the main one in front, because faces may
  // wait for it: BasicCardMeshCollectibleView completes their gate in LoadMainAsync.
  const Task<CardLoadResult> loads[] = {LoadMainAsync(token),
                                        LoadSecondaryViewAsync(front, 0, frontLoadingRoot, token),
                                        LoadSecondaryViewAsync(back, 1, backLoadingRoot, token)};
  CardLoadResult all;
  for (const Task<CardLoadResult>& load : loads) {
    // A load that gives no answer counts as cancelled, and the others are still awaited.
    const CardLoadResult result = co_await load.Or(CardLoadResult::Cancelled());
    all.Success &= result.Success;
    all.Errors.insert(all.Errors.end(), result.Errors.begin(), result.Errors.end());
  }
  co_return all;
}

Task<CardLoadResult> MainCollectibleView::LoadMainAsync(std::stop_token) {
  // The cameras are placed anew here, since the map may come from an earlier call.
  InitCameraMap();
  return CollectibleView::AwaitLoading();
}

Task<CardLoadResult> MainCollectibleView::LoadSecondaryViewAsync(Ref<CollectibleView> face, int index,
                                                                 Ref<SceneObject> loadingRoot,
                                                                 std::stop_token token) {
  // A card without a back isn't an error, so a missing face adds none.
  if (!face) co_return CardLoadResult();
  const CardLoadResult result = co_await face->AwaitLoading();
  // After a clean-up the placeholder may already belong to the next card and must stay up for it.
  if (token.stop_requested()) co_return CardLoadResult::Cancelled();
  if (result.Success) {
    loadingRoot.Show(false);
    // A face without an entry in Details uses its index as the channel: with one entry, the back
    // raises channel 1. A face that failed raises nothing and keeps its placeholder.
    VfxSetActive.Raise(index < int(vfxViewData.Details.size()) ? vfxViewData.Details[index].channel : index,
                       true);
  }
  co_return result;
}

// The next card in this view must not go on with what the present one was told.
static void Rewind(Animator& animator) {
  // A trigger that was set but not yet used would otherwise fire for the next card. Playing the
  // first state then undoes what earlier triggers led to, so an animation needs at least one
  // state.
  for (const AnimationParameter& parameter : animator.GetParameters())
    if (parameter.Kind == AnimationParameter::Type::Trigger) animator.ResetTrigger(parameter.Name);
  if (const auto& animation = animator.GetAnimation())
    Forget(animator.Play(animation->GetStates().front().Name));
}

void MainCollectibleView::Cleanup() {
  // Effects are told first, while the faces still exist.
  VfxCleanup.Raise();
  celebrationFxController.Cleanup();
  cameraMap.clear();
  CollectibleView::Cleanup();
  flipping.Forget();
  if (viewAnimator) Rewind(*viewAnimator);
  // Both members are emptied before the first face is destroyed, so nothing that runs during it
  // can reach a face through them, and a second clean-up doesn't destroy a face twice.
  for (const Ref<CollectibleView>& face : {std::exchange(front, nullptr), std::exchange(back, nullptr)})
    if (const Ref<TemplateFactory> factory = TemplateFactory::Instance()) factory->Destroy(face);
}

void MainCollectibleView::EnableInteraction(bool enable) {
  // CollectibleView::Build already calls this override, at a time when front and back are still
  // empty. That is why Build calls it once more after the faces are made.
  CollectibleView::EnableInteraction(enable);
  boundsCollider.Try(&TouchSurface::SetEnabled, enable);
  for (const auto& controller : rt_controllers)
    controller.Try(&CollectibleRenderTextureController::SetClickthroughs, enable);
  front.Try(&CollectibleView::EnableInteraction, enable);
  back.Try(&CollectibleView::EnableInteraction, enable);
}

// ---- Actions

Task<bool> MainCollectibleView::Activate(CollectibleActionParams parameters, std::stop_token) {
  return ExecuteOnFaces(CollectibleAction::ACTIVATE, parameters);
}

Task<bool> MainCollectibleView::Deactivate(CollectibleActionParams parameters, std::stop_token) {
  return ExecuteOnFaces(CollectibleAction::DEACTIVATE, parameters);
}

Task<bool> MainCollectibleView::ExecuteOnFaces(const char* id, const CollectibleActionParams& parameters) {
  std::vector<Task<bool>> runs;
  // A missing face is left out. Each face looks the id up among its own actions and runs them with
  // its own stop token.
  for (const Ref<CollectibleView>& face : {front, back})
    if (face) runs.push_back(face->ExecuteAction(id, parameters));
  return TaskUtility::WhenAll(std::move(runs));
}

Task<bool> MainCollectibleView::SetInteractionNormal(CollectibleActionParams, std::stop_token) {
  // Build brings about this call too, through SetPressedState, so a new card starts with these
  // objects hidden.
  for (const Ref<SceneObject>& object : pressedObjects) object.Show(false);
  co_return true;
}

Task<bool> MainCollectibleView::SetInteractionPressed(CollectibleActionParams, std::stop_token) {
  for (const Ref<SceneObject>& object : pressedObjects) object.Show(true);
  co_return true;
}

// A flip that gives way to a newer one has done its work; one that is cancelled stays at its angle.
Task<bool> MainCollectibleView::Rotate180(CollectibleActionParams parameters, std::stop_token token) {
  if (!back) {
    AppLog::LogError(Format("{0}.Flip() : attempting to Flip when there is no back!", TypeName(*this)));
    co_return false;
  }
  // Without the parameter the card turns to its front.
  const bool rotateFront = parameters.GetParam<bool>(CollectibleActionParams::ROTATE_FRONT).value_or(true);
  // Begun before the duration is known, so that an immediate flip also takes over from a running
  // one.
  const Latest::Run run = flipping.Begin();
  const double seconds = parameters.IsImmediate() ? 0 : BeginFlip(parameters);
  // With a duration of 1 second and frames of 0.25, the steps 0.25, 0.5 and 0.75 are shown, and
  // FlipImmediate sets the end. A duration of 0 skips the loop.
  for (double passed = FrameTime(); passed < seconds; passed += FrameTime()) {
    ShowFlip(rotateFront, passed / seconds);
    if (!co_await NextFrame(token)) co_return false;
    // The newer flip owns the angle now, so this one must not go on to FlipImmediate.
    if (!run.IsCurrent()) co_return true;
  }
  FlipImmediate(rotateFront);
  co_return true;
}

Task<bool> MainCollectibleView::PlayAnimation(CollectibleActionParams parameters, std::stop_token) {
  const std::string name = parameters.GetParam<std::string>(CollectibleActionParams::TRIGGER).value_or("");
  if (!viewAnimator || name.empty()) co_return false;
  const std::vector<AnimationParameter> known = viewAnimator->GetParameters();
  const auto named = std::ranges::find(known, name, &AnimationParameter::Name);
  // The name comes from the caller. One that the animator doesn't know, or that isn't a trigger,
  // is answered with false and never reaches it.
  if (named == known.end() || named->Kind != AnimationParameter::Type::Trigger) co_return false;
  viewAnimator->Trigger(name);
  co_return true;
}

// ---- Effects

Task<TaskResult> MainCollectibleView::InitializeObjectVfxAsync(std::shared_ptr<CollectibleModel> model) {
  // A card without effects has nothing to load, which must not hold up or fail the others. The
  // model comes by value, as the coroutine needs it beyond the call.
  if (!model->GetVfx() || !model->GetVfx()->HasVfx()) co_return TaskResult();
  co_return co_await VfxController::Initialize(VfxTemplateType::Object, vfxViewData, model, this);
}

Task<TaskResult> MainCollectibleView::InitializeCelebrationVfxAsync(std::shared_ptr<CollectibleModel> model,
                                                                    CollectibleCreationData data) {
  // Celebrations are made on request, and a template without a view for them still loads.
  if (!data.GenerateCelebrationFx || !Check(celebrationFxView, "celebrationFxView")) co_return TaskResult();
  celebrationFxView->UseDefaultCelebration = data.UseDefaultCelebration;
  co_return co_await celebrationFxController.Initialize(model, celebrationFxView, vfxViewData,
                                                        data.CelebrationScene);
}

Task<bool> MainCollectibleView::PlayCelebrationFx(CollectibleActionParams parameters, std::stop_token) {
  return celebrationFxController.Play(
      parameters.GetParam<bool>(CollectibleActionParams::SHOW).value_or(true));
}

Task<bool> MainCollectibleView::StopCelebrationFx(CollectibleActionParams, std::stop_token) {
  celebrationFxController.Stop();
  co_return true;
}

// ---- Cameras

void MainCollectibleView::OnEnabled() {
  // CalculateBounds sets the flag when the collider had no size. It is cleared before the new
  // attempt, which may set it again.
  if (std::exchange(recalculateBoundsAndCamera, false)) InitCameraMap();
}

Ref<Camera> MainCollectibleView::GetSceneCamera(SceneCameraType type) {
  // Lets a camera be asked for before loading or after a clean-up.
  if (cameraMap.empty()) InitCameraMap();
  if (const auto found = cameraMap.find(type); found != cameraMap.end()) return found->second;
  AppLog::LogError(Format("MainCollectibleView.GetSceneCamera : No camera found for type={0}", type));
  return {};
}

void MainCollectibleView::InitCameraMap() {
  CalculateBounds();
  cameraMap.clear();
  // Entries without a camera are dropped, and of two with the same type the later one counts.
  for (const SceneCamera& entry : cameras)
    if (entry.Camera) cameraMap[entry.Type] = entry.Camera;
  // The map must be filled by now: GetSceneCamera would call this method again for an empty one.
  // The Theater camera is corrected by the Cdv camera, and stays uncorrected if there is none.
  for (const auto& [type, camera] : cameraMap)
    CalculateCamera(camera,
                    type == SceneCameraType::Theater ? GetSceneCamera(SceneCameraType::Cdv) : nullptr);
}

void MainCollectibleView::CalculateBounds() {
  if (!boundsCollider) return;
  collectibleBounds = boundsCollider->GetBounds();
  // Judged by the main collider alone, before the surfaces below it widen the bounds. A size of
  // zero makes OnEnabled measure again.
  recalculateBoundsAndCamera = collectibleBounds.Size() == Vector3{};
  for (const Ref<TouchSurface>& surface :
       boundsCollider->GetObject()->GetAllBelow<TouchSurface>(Inactive::Too))
    collectibleBounds = collectibleBounds.With(surface->GetBounds());
}

// With `correctBy` the card keeps its size on screens wider than the narrowest.
void MainCollectibleView::CalculateCamera(const Ref<Camera>& camera, const Ref<Camera>& correctBy) const {
  static constexpr double MIN_DEVICE_ASPECT = 0.4618227;
  Vector3 center = GetBoundCenter();
  double fov = camera->GetFieldOfView();
  if (correctBy) {
    // An aspect of 0.5625 gives a ratio of about 1.218. The centre then sinks by 0.122, and a
    // field of view of 30 degrees counts as 33.6. This affects the distance alone, as the camera
    // keeps its own value.
    const double ratio = correctBy->GetAspect() / MIN_DEVICE_ASPECT;
    center.Y -= 0.1 * ratio;
    fov += 0.4 * fov * (ratio - 1) + 1;
  }
  const Vector3 edges = collectibleBounds.Size();
  const double size = std::max({edges.X, edges.Y, edges.Z});
  // Without a size or an angle there is no distance to find, so the camera stays where it is.
  if (size <= 0 || fov <= 0) return;
  // Half the size leads from the centre to the near side of the bounds, and from there the largest
  // edge fills half the field of view. A size of 2 at 60 degrees gives 1 + 3.46 = 4.46.
  const double distance = size / 2 + size / std::tan(fov / 2 * std::numbers::pi / 180);
  Placement& placement = camera->GetObject()->GetPlacement();
  // Steps back along the direction in which the camera already looks, so the template's viewing
  // angle is kept.
  placement.SetPosition(center - placement.GetRotation() * Vector3{0, 0, distance});
  placement.LookAt(center);
}

Vector3 MainCollectibleView::GetBoundCenter() const {
  if (centerOverride) return centerOverride->GetPlacement().GetPosition();
  // Takes the main collider's own centre, so surfaces below it add to the size but don't shift the
  // view.
  return boundsCollider ? boundsCollider->GetBounds().Center() : Vector3{};
}
}  // namespace Corvid
