/*
 * Each enabling starts a task that begins a fade, waits for as long as it lasts and goes on to the
 * next tint. Without tints the component logs an error and removes itself at creation.
 */
#include "app/shelf/motion/FadeAnimation.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(FadeAnimation, FIELD(tints), FIELD(duration))

void FadeAnimation::OnCreated() {
  if (!tints.empty()) return;
  Log(LogLevel::Error, "The blink animation must have at least one tint!", this);
  GetObject()->Remove(this);
}

Task<> FadeAnimation::Fade() {
  const Ref<Visual> graphic = GetObject()->Get<Visual>();
  for (size_t next = 0; !tints.empty(); ++next) {
    // The remainder leads back to the first tint: with two of them, steps 0, 1, 2 take tints 0, 1,
    // 0.
    graphic->FadeTo(tints[next % tints.size()], duration);
    co_await Delay(duration);
  }
}
}  // namespace Corvid
