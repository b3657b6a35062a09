/*
 * Moves the written number towards its target frame by frame; began holds the start time, and a
 * negative one means that nothing is running.
 */
#include "app/ui/Amount.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Theme.h"

namespace Corvid {
using namespace Engine;

COMPONENT(Amount, PROPERTY(Value), METHOD(RunTo))

void Amount::SetValue(double amount) {
  value = amount;
  began = -1;
  Write(value);
}

void Amount::RunTo(double amount) {
  if (!IsActive()) return SetValue(amount);
  // Starts from what is on screen, not from the old target, so a run interrupted halfway doesn't
  // jump.
  from = shown;
  value = amount;
  began = RealTime();
}

void Amount::OnLateFrame() {
  if (began < 0) return;
  const Theme::Motion motion = Theme::GetMotion("count");
  const double share = (RealTime() - began) / motion.Seconds;
  if (share >= 1) return SetValue(value);
  Write(Mix(from, value, motion.At(share)));
}

void Amount::Write(double amount) {
  shown = amount;
  const Ref<Text> text = GetObject()->Get<Text>();
  if (text) text->SetText(Format("{0:N0}", std::round(amount)));
}
}  // namespace Corvid
