/*
 * Follows the pull of a scroll area through a few states, moved on by scrolling and, once a pull
 * is full, by each frame. Measure fills the meter while a finger drags, and a full pull sets the
 * activation; letting go then calls Fire, which raises the event for that end. After a refresh at
 * the beginning the panel is ready for the next touch, but after one at the ending it stays locked
 * until Reset is called.
 */
#include "app/ui/lists/widgets/PullRefreshPanel.h"

#include "app/services/platform/CrashReportManager.h"
#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/lists/widgets/ScrollJumpButton.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
COMPONENT(PullRefreshPanel, FIELD(scrollRect), FIELD(scrollJumpButton), FIELD(pullWindow), FIELD(pullBuffer),
          FIELD(meterRoot), FIELD(meter), FIELD(activatedRoot), FIELD(activatedAnimator), FIELD(refreshType),
          FIELD(notFullViewportEndingRefresh), FIELD(OnRefresh, "refresh"),
          FIELD(OnRefreshEnding, "refreshEnding"))

static constexpr double MIN_PULL_BUFFER = 0.1;
static constexpr const char* ANIM_STATE = "Play";

void PullRefreshPanel::OnCreated() {
  if (scrollJumpButton) scrollJumpButton->JumpClicked.Add(this, [this] { OnRefresh.Raise(); });
  SetActivation(Activation::None);
  SetMeter(0);
}

void PullRefreshPanel::OnStarted() {
  Init(scrollRect);
}

// A list that was pulled back to where it began doesn't move when it is let go, so no scrolling would tell of
// it.
void PullRefreshPanel::OnFrame() {
  if (activation != Activation::None) RefreshPullState();
}

void PullRefreshPanel::Init(const Ref<ScrollArea>& area) {
  // Dropped before the area changes, so that the former one no longer drives this panel.
  scrolled.Drop();
  scrollRect = area;
  if (!scrollRect) return Report(std::runtime_error("Scroll Rect is null!"));
  scrolled = scrollRect->Scrolled.Add(this, &PullRefreshPanel::RefreshPullState);
  cleared = true;
  RefreshPullState();
}

void PullRefreshPanel::Reset() {
  SetActivation(Activation::None);
  // With cleared false, nothing is measured until a pointer is seen down.
  cleared = locked = false;
}

bool PullRefreshPanel::IsPulled() const {
  if (!scrollRect) return false;
  // Offsets are negative before the beginning, so this tells only of a pull there, by at least 1
  // unit, and not of one at the ending.
  const auto isPulled = [this](Axis axis) { return GetScrollOffset(*scrollRect->Content, axis) <= -1; };
  return (scrollRect->Horizontal && isPulled(Axis::X)) || (scrollRect->Vertical && isPulled(Axis::Y));
}

void PullRefreshPanel::RefreshPullState() {
  // The lock keeps an ending refresh from being raised again while its owner is still loading.
  if (locked || !IsEnabled()) return;
  try {
    if (!cleared)
      cleared = Pointer::IsDown();
    else if (activation == Activation::None)
      Measure();
    else if (!Pointer::IsDown())
      Fire();
  } catch (const std::exception& error) {
    Report(error);
    throw;
  }
}

// Only a finger pulls: a list that was thrown against its end doesn't refresh.
void PullRefreshPanel::Measure() {
  // Both are read before the drag test because GetPull also notes the content's size. Otherwise a
  // size that changed between drags would be noticed only in the next one.
  const double horizontal = GetPull(Axis::X), vertical = GetPull(Axis::Y);
  const double pull = std::abs(horizontal) > std::abs(vertical) ? horizontal : vertical;
  if (!scrollRect->IsDragging()) return SetMeter(0);
  Placement& placement = GetObject()->GetPlacement();
  // Turns the panel's object upside down for a pull at the ending.
  placement.SetLocalRotation(Quaternion::FromEuler({0, 0, pull < 0 ? 180. : 0}));
  if (std::abs(pull) < 1) return SetMeter(std::abs(pull));
  SetActivation(pull < 0 ? Activation::Ending : Activation::Beginning);
  SetMeter(0);
}

void PullRefreshPanel::Fire() {
  // Set before the event is raised, so a listener may call Reset from within it and the lock stays
  // off.
  locked = true;
  if (activation == Activation::Ending) return OnRefreshEnding.Raise();
  // Comes before the event, so listeners find the panel already unlocked and without its activated
  // mark.
  Reset();
  OnRefresh.Raise();
}

// 1 is a full pull at the beginning, -1 at the end. Content that has just changed its size is not pulled.
double PullRefreshPanel::GetPull(Axis axis) {
  if (!(axis == Axis::X ? scrollRect->Horizontal : scrollRect->Vertical)) return 0;
  const double size = Along(scrollRect->Content->GetSize(), axis);
  // Stores the new size and skips this one reading. The first reading of content with any size is
  // skipped too, as lastSize starts at zero.
  if (std::exchange(Along(lastSize, axis), size) != size) return 0;
  const double buffer = std::max(MIN_PULL_BUFFER, Along(pullBuffer, axis));
  // A full pull ends at the length of the window, buffer included. With a window of 100 and a
  // buffer of 20 the way is 80, so an offset of -60 gives (60 - 20) / 80 = 0.5 and -100 gives 1.
  // The minimum keeps the divisor above zero.
  const double way = std::max(MIN_PULL_BUFFER, Along(pullWindow->GetSize(), axis) - buffer);
  const double offset = GetScrollOffset(*scrollRect->Content, axis);
  if (offset < 0) return refreshType == RefreshType::Ending ? 0 : std::max(0., -offset - buffer) / way;

  // The largest offset at rest, or 0 for content shorter than the viewport. Content of 1000 in a
  // viewport of 600 ends at 400; with the same window and buffer, an offset of 460 gives -0.5.
  const double end = std::max(0., size - Along(scrollRect->Viewport->GetSize(), axis));
  // With Both, content that fits the viewport refreshes at its ending only if
  // notFullViewportEndingRefresh is set; with Ending it always may.
  const bool refreshesEnding =
      refreshType == RefreshType::Ending ||
      (refreshType == RefreshType::Both && (notFullViewportEndingRefresh || end > 0));
  return refreshesEnding ? -std::max(0., offset - end - buffer) / way : 0;
}

void PullRefreshPanel::SetActivation(Activation value) {
  activation = value;
  activatedRoot.Show(value != Activation::None);
  if (activatedAnimator && value != Activation::None) Forget(activatedAnimator->Play(ANIM_STATE));
}

void PullRefreshPanel::SetMeter(double fraction) {
  meterRoot.Show(fraction > 0);
  meter.Try(&Picture::SetFill, std::clamp(fraction, 0., 1.));
}

void PullRefreshPanel::Report(const std::exception& error) const {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  CrashReportManager::Log(GetObject()->GetName());
  CrashReportManager::Log("Scene: " + (navigation ? navigation->GetMiddleSceneTitle() : ""));
  CrashReportManager::LogException(error);
}
}  // namespace Corvid
