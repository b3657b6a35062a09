/*
 * Loads the film, starts and stops it as two marks come into and leave view, and sets the widget's
 * height from the picture. ShowData keeps the data and starts Load; the panel's events then bring
 * the measured ratio and the playing state. The flags culled, loading, loadingFailed and
 * autoPaused decide between them whether a film may start. With a group set, the widget reports
 * through ReadyToPlay and waits for AutoPlay to be called; without one, Load and OnPlayMark start
 * the film themselves.
 */
#include "app/articles/widgets/VideoWidgetController.h"

#include "app/collectibles/media/VideoPanel.h"
#include "app/core/config/URLs.h"
#include "engine/device/VideoPlayer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/InView.h"
#include "engine/ui/Screen.h"
#include "engine/ui/layout/KeepAspect.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeHint.h"

namespace Corvid {
RECORD(VideoData, FIELD(Url, "url"), FIELD(Width, "width"), FIELD(Height, "height"), FIELD(Looped, "looped"))
COMPONENT(VideoWidgetController, FIELD(videoPanel), FIELD(aspectRatioFitter),
          FIELD(preferredHeightLayoutElement), FIELD(playMark), FIELD(pauseMark), FIELD(autoPlay),
          FIELD(aspectMode), FIELD(defaultAspectRatio), FIELD(showOnLoaded), FIELD(hideOnLoaded))

void VideoWidgetController::OnCreated() {
  using Self = VideoWidgetController;
  Listen(videoPanel->OnVideoLoaded, &Self::OnVideoLoaded);
  Listen(videoPanel->OnVideoCompleted, &Self::OnVideoCompleted);
  Listen(videoPanel->OnPlaybackUpdated, &Self::OnPlaybackUpdated);
  Listen(videoPanel->OnLoadingError, &Self::OnLoadingError);
  Listen(videoPanel->OnPlaybackError, &Self::OnPlaybackError);
  Listen(playMark->InViewChanged, &Self::OnPlayMark);
  Listen(pauseMark->InViewChanged, &Self::OnPauseMark);
  UpdatePreferredHeight();
}

// Leaves the old group before it joins the new one. With null it just leaves, which is how
// OnDestroyed takes back the plain `this` that the group was given.
void VideoWidgetController::SetAutoPlayWidgetGroup(std::shared_ptr<AutoPlayWidgetGroup> group) {
  if (autoPlayWidgetGroup) autoPlayWidgetGroup->RemoveWidget(this);
  autoPlayWidgetGroup = std::move(group);
  if (autoPlayWidgetGroup) autoPlayWidgetGroup->AddWidget(this);
}

// ---- Loading

void VideoWidgetController::ShowData(const VideoData& data) {
  model = data;
  UpdatePreferredHeight();
  Forget(Load());
}

// `loading` stays true across the wait, which keeps AutoPlay from starting the film and OnPlayMark
// from loading it twice. A film that went out of view meanwhile is neither started nor reported
// here: OnPlayMark does both when it returns.
Task<> VideoWidgetController::Load() {
  videoPanel->SetLoopPlayback(model.Looped);
  loading = true;
  const TaskResult result = co_await videoPanel->LoadAsync(URLs::GetNewsVideo(model.Url), false);
  loading = false;
  loadingFailed = !result.Success;
  if (loadingFailed || culled) co_return;
  if (autoPlay && !autoPlayWidgetGroup) videoPanel->Play();
  TellVisible(true);
}

void VideoWidgetController::OnVideoLoaded(const Ref<VideoPlayer>& player) {
  loadingFailed = false;  // the user may have had it loaded again
  for (const Ref<SceneObject>& object : hideOnLoaded) object.Show(false);
  for (const Ref<SceneObject>& object : showOnLoaded) object.Show(true);
  const std::shared_ptr<Texture>& picture = player->GetTexture();
  // A picture without a size would mean a division by zero, so the former ratio stays. One of 1920
  // by 1080 gives 1.78.
  if (picture && picture->GetWidth() > 0 && picture->GetHeight() > 0) {
    aspectRatio = double(picture->GetWidth()) / picture->GetHeight();
    aspectRatioFitter->SetRatio(aspectRatio);
    UpdatePreferredHeight();
  }
  videoPanel->RefreshScreen();
}

void VideoWidgetController::UpdatePreferredHeight() {
  if (!preferredHeightLayoutElement) return;
  // Looks at the sizes in the data, not at the measured picture. Without them, Dynamic and
  // AdjustPreferredHeightIfKnown leave the height as it is.
  const bool isKnown = model.Width >= 1 && model.Height >= 1;
  if (aspectMode == AspectMode::Dynamic && isKnown) return TakeDynamicSize();
  const bool adjusts = aspectMode == AspectMode::AdjustPreferredHeight ||
                       (aspectMode == AspectMode::AdjustPreferredHeightIfKnown && isKnown);
  if (!adjusts) return;
  // The measured ratio comes before the one in the data, and the default is the last resort. A
  // widget 320 wide with a ratio of 16:9 gets a height of 180.
  const double ratio = aspectRatio > 0 ? aspectRatio
                       : isKnown       ? double(model.Width) / model.Height
                                       : defaultAspectRatio;
  preferredHeightLayoutElement->SetPreferredHeight(GetWidth() / ratio);
}

// An upright film is shortened, so that it leaves some of the article in view.
void VideoWidgetController::TakeDynamicSize() {
  const double tallness = double(model.Height) / model.Width;
  if (tallness < 1) return preferredHeightLayoutElement->SetPreferredHeight(GetWidth() * tallness);
  const Vector2 screen = Screen::GetUnits();
  // The product is the share of the screen's height that the film would fill at the screen's full
  // width; what is missing to 1 is taken off. A film of 1000 by 1500 on a screen of 1000 by 2000
  // has a tallness of 1.5 and a share of 0.75, so 0.25 goes, and 1.25 * 1000 gives a height of
  // 1250.
  const double shown = tallness - (1 - tallness * screen.X / screen.Y);
  preferredHeightLayoutElement->SetPreferred({double(model.Width), shown * model.Width});
}

double VideoWidgetController::GetWidth() const {
  return Rectangle::Of(*GetObject())->GetWidth();
}

// ---- Playing

bool VideoWidgetController::MayGoOn() const {
  // A paused film may go on only if AutoPause paused it, so the user's own pause outlasts
  // scrolling.
  return !videoPanel->IsPlaying() && !videoPanel->IsCompleted() && (autoPaused || !videoPanel->IsPaused());
}

void VideoWidgetController::TellVisible(bool isVisible) {
  ReadyToPlay.Raise(Ref<IAutoPlayWidget>(this), GetObject()->GetIndex(), isVisible);
}

void VideoWidgetController::OnPlayMark(bool isInView) {
  if (!isInView) return;
  // Cleared even while the film loads, since Load reads it when the wait is over. A load that
  // failed is tried again each time the mark comes into view.
  culled = false;
  if (IsActive() && !loading) {
    if (loadingFailed)
      Forget(Load());
    else if (!autoPlayWidgetGroup && autoPlay && MayGoOn())
      videoPanel->Play();
  }
  TellVisible(true);
}

void VideoWidgetController::OnPauseMark(bool isInView) {
  if (isInView) return;
  // Set before the pause, so that whoever hears of the pause already finds IsReadyToPlay false.
  culled = true;
  AutoPause();
  TellVisible(false);
}

bool VideoWidgetController::AutoPlay() {
  if (!autoPlay || loading || loadingFailed || culled || !IsActive() || !MayGoOn()) return false;
  videoPanel->Play();
  return true;
}

// The mark is set last: a film reports its pause at once, which clears the mark.
void VideoWidgetController::AutoPause() {
  // Without this return, a film that the user had paused would be marked as paused automatically,
  // and would start again by itself.
  if (!videoPanel->IsPlaying()) return;
  videoPanel->Pause();
  autoPaused = true;
}

void VideoWidgetController::OnPlaybackUpdated() {
  autoPaused = false;
  const bool isNowPlaying = videoPanel->IsPlaying();
  // The flag is exchanged only while the film plays, so an update before the first start doesn't
  // use up the one event.
  if (isNowPlaying && !std::exchange(hasBeenPlayed, true)) VideoHasBeenPlayed.Raise(model.Url);
  if (std::exchange(isPlaying, isNowPlaying) != isNowPlaying)
    Playing.Raise(Ref<IAutoPlayWidget>(this), isNowPlaying);
}

void VideoWidgetController::OnVideoCompleted() {
  if (!std::exchange(hasBeenCompleted, true)) VideoHasBeenCompleted.Raise(model.Url);
}
}  // namespace Corvid
