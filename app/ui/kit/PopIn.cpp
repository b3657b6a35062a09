/*
 * Plays an object in when enabled and out on Close, then destroys it. Arrive and Leave share Move,
 * which sets the box's scale and the group's opacity together. Only one of them may run at a time.
 */
#include "app/ui/kit/PopIn.h"

#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(PopIn, FIELD(box), FIELD(stay), METHOD(Close))

void PopIn::OnEnabled() {
  Run(&PopIn::Arrive);
}

// An object that is hidden while it leaves goes at once: nobody sees the rest of the way.
void PopIn::OnDisabled() {
  if (isLeaving) GetObject().Destroy();
}

void PopIn::ShowAt(double share) {
  static constexpr double SMALL = 0.94;
  shown = share;
  if (!box) return;
  const double scale = Mix(SMALL, 1, share);
  box->GetPlacement().SetLocalScale({scale, scale, 1});
}

Task<> PopIn::Move(std::string motion, double from, double to) {
  const Motion way = Theme::GetMotion(motion), fade = Theme::GetMotion("fade");
  const Ref<Group> group = GetObject()->GetOrAdd<Group>();
  // One linear run covers both motions, and each curve is asked by seconds. With 0.3 for the way
  // and 0.1 for the fade, half the share is 0.15 seconds for both.
  const double seconds = std::max(way.Seconds, fade.Seconds), opacity = group->GetOpacity();
  const auto apply = [=, this](double share) {
    const double passed = share * seconds;
    ShowAt(Mix(from, to, way.After(passed)));
    // Arriving starts clear, but leaving starts from the present opacity, as it does from the
    // present scale, so closing early doesn't jump.
    group->SetOpacity(Mix(to > 0 ? 0 : opacity, to, fade.After(passed)));
  };
  co_await Animate(seconds, Ease::Type::Linear, apply, Clock::Real);
}

Task<> PopIn::Arrive() {
  co_await Move("popup", 0, 1);
  if (stay > 0 && co_await Delay(stay, Clock::Real)) Close();
}

void PopIn::Close() {
  // Later calls do nothing, so the way out isn't started again.
  if (std::exchange(isLeaving, true)) return;
  if (!IsActive()) return GetObject().Destroy();
  // Stops an Arrive that is still moving or waiting out its stay; it would work against Leave.
  StopRoutines();
  Run(&PopIn::Leave);
}

Task<> PopIn::Leave() {
  GetObject()->Get<Group>()->TakesTouches = false;
  co_await Move("leave", shown, 0);
  GetObject().Destroy();
}
}  // namespace Corvid
