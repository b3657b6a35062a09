/*
 * Stands the cards in space at the carousel's points and moves the camera between them. Cards
 * report their coming and going through OnCardCame and OnCardGoes, while UpdateSelection and
 * UpdateScroll tell which one is active and how far the carousel has moved. OnLateFrame turns the
 * latest scroll into a camera pose. The theater value, from 0 to 1, is shared by the backdrop and
 * the camera, so both follow one transition.
 */
#include "app/collectibles/detail/MeshCollectibleDetailView.h"

#include <numbers>

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/detail/MaskedPhysicsRaycaster.h"
#include "engine/draw/space/Camera.h"
#include "engine/draw/space/Mesh.h"
#include "engine/motion/Animate.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Screen.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(MeshCollectibleDetailView, FIELD(stage), FIELD(rigRoot), FIELD(sceneCamera), FIELD(raycastCamera),
          FIELD(maskedRaycaster), FIELD(background), FIELD(frame))

static constexpr Ease::Type REVEAL_EASING = Ease::Type::CircularOut, FOCUS_EASING = Ease::Type::CircularInOut;

static void Trigger(const Ref<CollectibleController>& card, const char* trigger) {
  if (const Ref<ISceneDisplay> display = card->GetSceneDisplay())
    display->GetViewAnimator().Try(&Animator::Trigger, trigger);
}

// Only the card in the middle moves, plays its film and has buttons on its faces.
static void SetSelected(const Ref<CollectibleController>& card, bool isSelected) {
  // The action is started but not waited for, so the faces are switched at once.
  Forget(card->ExecuteAction(isSelected ? CollectibleAction::ACTIVATE : CollectibleAction::DEACTIVATE));
  for (const auto& face : card->GetSceneDisplay()->GetRT_Controllers()) face->SetClickthroughs(isSelected);
}

void MeshCollectibleDetailView::OnCreated() {
  SetInFront(false);
}

// ---- Cards

CollectibleCreationData MeshCollectibleDetailView::GetCreationData() const {
  return {.Type = TemplateType::MeshTemplate, .Size = TemplateSize::Normal, .AllowRotation = true};
}

Ref<SceneObject> MeshCollectibleDetailView::GetHolder(const Ref<SceneObject>& point) const {
  return point->Child("Upright");
}

void MeshCollectibleDetailView::OnCardCame(const Ref<SceneObject>& point,
                                           const Ref<CollectibleController>& card) {
  // The faces need the camera that touches are cast from, so it is handed over before SetSelected
  // may open them to clicks.
  for (const auto& face : card->GetSceneDisplay()->GetRT_Controllers()) face->SetRaycastCamera(raycastCamera);
  // The entrance is animated only for the first cards. Once RevealSubView has ended or a card has
  // gone, later ones appear at once.
  Trigger(card, useInstantShow ? "ShowInstant" : "ShowCDV");
  // A point can be selected before its card is there; UpdateSelection then finds no card, and this
  // makes up for it.
  SetSelected(card, point == selected);
  card->SetFocus(false);
  // Gives the new card its share of focus now, without waiting for the next scroll.
  ShowFocus();
}

void MeshCollectibleDetailView::OnCardGoes(const Ref<SceneObject>&, const Ref<CollectibleController>& card) {
  useInstantShow = true;
  Trigger(card, "HideCDV");
}

Task<> MeshCollectibleDetailView::RevealSubView() {
  static constexpr double SHOW_DURATION = 0.65, SHOW_OFFSET = 3;  // seconds; card widths
  const auto place = [rig = rigRoot](double share) {
    // A share of 0 puts the rig 3 below its place, 0.5 puts it 1.5 below, and 1 brings it to rest.
    rig->GetPlacement().SetLocalPosition({0, (share - 1) * SHOW_OFFSET, 0});
  };
  // Moved down before the wait, so the cards aren't seen at their resting place for one frame.
  place(0);
  co_await NextFrame();  // the frame that has built the cards may be long
  co_await Animate(SHOW_DURATION, REVEAL_EASING, place);
  useInstantShow = true;
}

void MeshCollectibleDetailView::ShowCollectibles() {
  stage.Show();
  if (const Ref<CollectibleController> card = FindCard(selected)) SetSelected(card, true);
}

void MeshCollectibleDetailView::HideCollectibles() {
  stage.Show(false);
}

void MeshCollectibleDetailView::UpdateSelection(const Ref<SceneObject>& point, bool isSelected) {
  // Unselecting a point that isn't the selected one leaves the field alone, so the two calls may
  // come in either order: if B is selected first and A unselected after, B stays.
  if (isSelected || point == selected) selected = isSelected ? point : nullptr;
  if (const Ref<CollectibleController> card = FindCard(point)) SetSelected(card, isSelected);
}

void MeshCollectibleDetailView::UpdateScroll(const ScrollData& data) {
  latestScrollData = data;
  ShowFocus();
}

void MeshCollectibleDetailView::ShowFocus() {
  // At rest the current card gets 1 and the others 0. Halfway, at a scroll of 0.5 or -0.5, the
  // easing gives 0.5 to all, and at a full step the current card is down to 0.
  const auto away = float(Ease::Get(std::abs(latestScrollData.Scroll), FOCUS_EASING));
  for (const auto& [point, slot] : GetSlots())
    if (slot.Card) slot.Card->SetFocus(point == latestScrollData.Current ? 1 - away : away);
}

// ---- Theater view

void MeshCollectibleDetailView::UpdateTheater(bool isOn) {
  maskedRaycaster->IgnoreMask(isOn);
  theaterTransition.Start(&MeshCollectibleDetailView::TheaterTransition, isOn);
}

Task<> MeshCollectibleDetailView::TheaterTransition(bool isOn) {
  static constexpr double DURATION = 0.25;
  // Starts from the value reached so far: theater view left at 0.4 fades from 0.4 to 0, without a
  // jump.
  const double from = theater, to = isOn ? 1 : 0;
  // The scene comes to the front before fading in and goes back only after fading out, so the
  // backdrop is there for the whole fade.
  if (isOn) SetInFront(true);
  co_await Animate(DURATION, FOCUS_EASING,
                   [self = Ref(this), from, to](double share) { self->ShowTheater(Mix(from, to, share)); });
  SetInFront(isOn);
}

void MeshCollectibleDetailView::ShowTheater(double share) {
  static constexpr double BG_ALPHA = 0.85;
  theater = share;
  background->OwnMaterial()->SetNumber("_Alpha", share * BG_ALPHA);
}

// The cards lie beneath the screen's widgets, but in theater view above all but the popups.
void MeshCollectibleDetailView::SetInFront(bool isInFront) {
  static constexpr double CAM_DEPTH_SCENE = 9, CAM_DEPTH_THEATER = 70, RAY_DEPTH_SCENE = 40,
                          RAY_DEPTH_THEATER = 80;
  // Both cameras change order together, so that what is drawn in front is also what touches reach
  // first.
  sceneCamera->SetOrder(isInFront ? CAM_DEPTH_THEATER : CAM_DEPTH_SCENE);
  raycastCamera->SetOrder(isInFront ? RAY_DEPTH_THEATER : RAY_DEPTH_SCENE);
  background.Show(isInFront);
}

// ---- The camera

MeshCollectibleDetailView::Pose MeshCollectibleDetailView::Pose::Towards(const Pose& other,
                                                                         double share) const {
  return {Mix(Position, other.Position, share), Mix(Rotation, other.Rotation, share)};
}

void MeshCollectibleDetailView::OnLateFrame() {
  const ScrollData& at = latestScrollData;
  // A negative scroll leads to the previous card, otherwise to the next. At 0 the choice has no
  // effect while there is a current card, as the neighbour's share is 0.
  const Ref<CollectibleController> coming = FindCard(at.Scroll < 0 ? at.Previous : at.Next);
  // While the current point has no card, the neighbour's pose is used whole. With no card at all,
  // the camera stays where it is.
  const Ref<CollectibleController> current = FindCard(at.Current) ? FindCard(at.Current) : coming;
  if (!current || !stage->IsActive()) return;

  Pose pose = GetPose(*current->GetSceneDisplay());
  // At a scroll of -0.25 the pose is three quarters the current card's and one quarter the
  // previous one's.
  if (coming) pose = pose.Towards(GetPose(*coming->GetSceneDisplay()), std::abs(at.Scroll));
  Placement& camera = sceneCamera->GetObject()->GetPlacement();
  camera.SetLocalPosition(pose.Position);
  camera.SetLocalRotation(pose.Rotation);
}

MeshCollectibleDetailView::Pose MeshCollectibleDetailView::GetPose(ISceneDisplay& display) const {
  const auto poseFor = [&](SceneCameraType type) -> Pose {
    const Placement& placement = display.GetSceneCamera(type)->GetObject()->GetPlacement();
    return {placement.GetLocalPosition(), placement.GetLocalRotation()};
  };
  Pose within = poseFor(SceneCameraType::Cdv);
  // Only the pose within the page is fitted to the frame. As theater goes to 1 the correction
  // fades out, and the card's own theater pose remains.
  within.Position = FitIntoFrame(within.Position);
  return within.Towards(poseFor(SceneCameraType::Theater), theater);
}

// A card's own pose shows it in the middle of the screen. From there the camera steps back where the frame is
// too low for the card, and aside until the card stands in the frame's middle.
Vector3 MeshCollectibleDetailView::FitIntoFrame(Vector3 position) const {
  static constexpr double ROOM = 0.47;  // of the screen's height, that a leaning card needs
  const Box area = frame->GetOnScreen();
  // An empty frame has no height to divide by, so the pose is left as it is.
  if (area.IsEmpty()) return position;

  const double screen = Screen::GetPixels().Y;
  // Z is negative in front of the card, so a larger factor moves the camera back. On a screen 2000
  // high, a frame of 800 gives 0.47 * 2000 / 800 = 1.175, and Z goes from -10 to -11.75. A frame
  // of 1200 gives about 0.78, which is raised to 1: the camera never moves closer.
  position.Z *= std::max(1., ROOM * screen / area.Height);
  // The height seen at the card's distance, from the field of view in degrees. It must use the new
  // Z, since stepping back widens the view.
  const double seenHeight =
      -2 * position.Z * std::tan(sceneCamera->GetFieldOfView() / 2 * std::numbers::pi / 180);
  // With the frame's middle at 0.6 of the screen's height and 10 units in view, the camera goes
  // down by 1, which lifts the card by a tenth of the screen.
  position.Y -= (area.Center().Y / screen - 0.5) * seenHeight;
  return position;
}
}  // namespace Corvid
