/*
 * Plays a film on the front of a card, in two forms. The plain form starts muted as soon as it is
 * built, retries a failed load, and gains sound while the card is activated. The form with
 * controls doesn't start by itself: it shows its controls, pauses when deactivated, and scales a
 * root object between a paused size and full size. Both hang on CanPlay, which decides whether the
 * panel is shown at all.
 */
#include "app/collectibles/cards/views/VideoUICollectibleView.h"

#include "app/collectibles/fields/VideoBinders.h"
#include "app/collectibles/media/VideoPanel.h"
#include "app/collectibles/media/VideoPanelControls.h"
#include "engine/device/VideoPlayer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(VideoUICollectibleView, FIELD(videoProperty), FIELD(canAlwaysPlay), BASE(CollectibleView))
COMPONENT(VideoPlayerUICollectibleView, FIELD(videoControls), FIELD(pausedScaleRoot), FIELD(pausedScale),
          FIELD(scaleTime), FIELD(scaleEase), BASE(VideoUICollectibleView))

Ref<VideoPanel> VideoUICollectibleView::GetPanel() const {
  return videoProperty->GetVideoPanel();
}

void VideoUICollectibleView::OnCreated() {
  Listen(GetPanel()->OnVideoLoaded, &VideoUICollectibleView::OnVideoLoaded);
}

void VideoUICollectibleView::Build(const std::shared_ptr<CollectibleModel>& model,
                                   const CollectibleCreationData& data) {
  // The listener from OnCreated has to be in place before the build can start a film, or its
  // loaded event could be missed.
  EnsureCreated();
  CollectibleView::Build(model, data);
  InitVideo();
}

void VideoUICollectibleView::InitializePropertyFields(const std::shared_ptr<CollectibleModel>& model,
                                                      const CollectibleCreationData& data) {
  // The field is switched before the base class initializes it, so a film that can't be played
  // isn't asked for.
  videoProperty->SetEnabled(CanPlay());
  GetPanel().Show(CanPlay());
  CollectibleView::InitializePropertyFields(model, data);
}

void VideoUICollectibleView::InitVideo() {
  if (!CanPlay()) return;
  // Muted before playing, so that a card which is merely in view makes no sound. Activate lifts
  // this.
  GetPanel()->SetMute(true);
  GetPanel()->Play();
  film.KeepFetching([this] { return TryAgain(); });
}

// A film that failed has no button to start it again. It is tried less and less often: one that the server
// lacks won't come.
Task<bool> VideoUICollectibleView::TryAgain() {
  using enum VideoPanel::LoadStatus;
  // Read once, before Play, so the round that restarts a failed film still returns false. A
  // pending film counts as true and is left alone.
  const VideoPanel::LoadStatus status = GetPanel()->GetLoadingStatus();
  if (status == FAILED) GetPanel()->Play();
  co_return status == LOADED || status == PENDING;
}

Task<bool> VideoUICollectibleView::Activate(CollectibleActionParams, std::stop_token) {
  if (CanPlay()) GetPanel()->SetMute(false);
  co_return true;
}

Task<bool> VideoUICollectibleView::Deactivate(CollectibleActionParams, std::stop_token) {
  if (CanPlay()) GetPanel()->SetMute(true);
  co_return true;
}

// A film that is wider than high lies on its side.
void VideoUICollectibleView::OnVideoLoaded(Ref<VideoPlayer> player) {
  static constexpr double SIZE_RATIO = 0.71875;
  const bool isLandscape = player->GetTexture()->GetWidth() > player->GetTexture()->GetHeight();
  Placement& placement = player->GetObject()->GetPlacement();
  // After the quarter turn the film's own X runs along the card's height. In a frame 0.71875 wide
  // and 1 high, the X scale of about 1.391 stretches the width to 1, and the Y scale shrinks the
  // height to 0.71875. Other films, square ones included, get plain values, which also undo the
  // turn of a former film.
  placement.SetLocalRotation(Quaternion::FromEuler({0, 0, isLandscape ? 90. : 0.}));
  placement.SetLocalScale(isLandscape ? Vector3{1 / SIZE_RATIO, SIZE_RATIO, 1} : Vector3{1, 1, 1});
}

// ---- With controls

void VideoPlayerUICollectibleView::OnCreated() {
  VideoUICollectibleView::OnCreated();
  Listen(GetPanel()->OnPlaybackStateChanged, &VideoPlayerUICollectibleView::OnPlaybackStateChanged);
}

// Replaces the plain form's start altogether, so there is no muted autoplay and no retry here.
void VideoPlayerUICollectibleView::InitVideo() {
  videoControls.Show(CanPlay());
  videoControls->EnableInteractivity(true);  // the former card may have left the controls off
  // A film that can be played starts at the paused size, and a card without one is shown at full
  // size. It jumps there, as a new card has no earlier state to move from.
  SetScale(!CanPlay(), true);
}

Task<bool> VideoPlayerUICollectibleView::Activate(CollectibleActionParams parameters, std::stop_token) {
  // FORCE starts the film and goes to full size without a transition. Otherwise activating only
  // makes the controls usable.
  if (parameters.GetParam<bool>(CollectibleActionParams::FORCE).value_or(false)) {
    GetPanel()->Play();
    SetScale(true, true);
  }
  if (CanPlay()) videoControls->EnableInteractivity(true);
  co_return true;
}

Task<bool> VideoPlayerUICollectibleView::Deactivate(CollectibleActionParams, std::stop_token) {
  if (!CanPlay()) co_return true;
  GetPanel()->Pause();
  videoControls->EnableInteractivity(false);
  co_return true;
}

void VideoPlayerUICollectibleView::SetScale(bool fullSize, bool immediate) {
  if (!pausedScaleRoot) return;
  // A running transition must end first, or its next step would overwrite the scale set here.
  scaleTransition.Stop();
  const double target = fullSize ? 1 : pausedScale;
  // A view that isn't active jumps to the target instead of animating.
  if (immediate || !IsActive()) return ShowScale(target);
  scaleTransition.Start(&VideoPlayerUICollectibleView::ScaleTransition, target);
}

Task<> VideoPlayerUICollectibleView::ScaleTransition(double target) {
  // Starting from the present scale lets an interrupted transition turn round without a jump. X is
  // enough, since ShowScale gives X and Y the same value. From 0.8 to 1, a share of 0.5 shows 0.9.
  const double from = pausedScaleRoot->GetPlacement().GetLocalScale().X;
  return Animate(scaleTime, scaleEase, [self = Ref(this), from, target](double share) {
    self->ShowScale(Mix(from, target, share));
  });
}

void VideoPlayerUICollectibleView::ShowScale(double scale) {
  pausedScaleRoot->GetPlacement().SetLocalScale({scale, scale, 1});
}
}  // namespace Corvid
