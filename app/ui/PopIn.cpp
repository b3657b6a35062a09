/*
 * Lets a box grow to full size while its group fades in, and shrink again before the object is
 * destroyed. Enabling starts Arrive; Close, called from outside or after `stay` seconds, stops
 * that routine and starts Leave.
 */
#include "app/ui/PopIn.h"

#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/Theme.h"

namespace Corvid {
using namespace Engine;

COMPONENT(PopIn, FIELD(box), FIELD(stay), METHOD(Close))

static constexpr double SMALL = 0.94;

static void Scale(const Ref<SceneObject>& box, double scale) {
  if (box) box->GetPlacement().SetLocalScale({scale, scale, 1});
}

static Ref<Group> GroupOf(const Ref<SceneObject>& object) {
  const Ref<Group> group = object->Get<Group>();
  return group ? group : object->Add<Group>();
}

void PopIn::OnEnabled() {
  Run(&PopIn::Arrive);
}

Task<> PopIn::Arrive() {
  const Theme::Motion motion = Theme::GetMotion("popup"), fade = Theme::GetMotion("fade");
  const auto show = [box = box, group = GroupOf(GetObject()), motion, fade](double share) {
    Scale(box, Mix(SMALL, 1, motion.At(share)));
    // The fade keeps its own length: with 0.3 seconds of motion and 0.15 of fade, it is already at
    // 1 when share is 0.5.
    if (group) group->SetOpacity(fade.At(share * motion.Seconds / fade.Seconds));
  };
  show(0);
  co_await Animate(motion.Seconds, Ease::Type::Linear, show, Clock::Real);
  if (stay > 0 && co_await Delay(stay, Clock::Real)) Close();
}

void PopIn::Close() {
  // Only the first call counts, so a second Close can't start the leaving anew.
  if (std::exchange(isLeaving, true)) return;
  StopRoutines();
  Run(&PopIn::Leave);
}

Task<> PopIn::Leave() {
  static constexpr double SECONDS = 0.14;
  const Ref<Group> group = GroupOf(GetObject());
  group->TakesTouches = false;
  // Closed while still arriving, at 0.4 say, it fades from 0.4 and doesn't flash up first.
  const double opacity = group->GetOpacity();
  co_await Animate(
      SECONDS, Ease::Type::QuadraticOut,
      [box = box, group, opacity](double share) {
        Scale(box, Mix(1, SMALL, share));
        if (group) group->SetOpacity(opacity * (1 - share));
      },
      Clock::Real);
  GetObject().Destroy();
}
}  // namespace Corvid
