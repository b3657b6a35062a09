/*
 * Shows a number that can glide to its new value: RunTo only sets the goal, and OnLateFrame
 * rewrites the text on frames where Step returns true.
 */
#include "app/ui/kit/Amount.h"

#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(Amount, PROPERTY(Value), METHOD(RunTo))

void Amount::SetValue(double value) {
  amount.Put(value);
  Write();
}

void Amount::RunTo(double value) {
  if (!IsActive()) return SetValue(value);
  amount.GoTo(value);
}

void Amount::OnLateFrame() {
  if (amount.Step()) Write();
}

void Amount::Write() {
  const Ref<Text> text = GetObject()->Get<Text>();
  if (!text) return;
  // Unless shortened, 1234.6 is rounded to 1235 before it is formatted.
  text->SetText(shortDecimals ? UIUtility::FormatNumber(amount.Get(), *shortDecimals)
                              : Format("{0:N0}", std::round(amount.Get())));
}
}  // namespace Corvid
