/*
 * Shows an optional number and switches off the button at whichever bound it has reached; SetCount
 * and SetInteractable both store their part and end in RefreshButtons, so neither undoes what the
 * other has set.
 */
#include "app/trade/detail/CounterPanel.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CounterPanel, FIELD(increaseButton), FIELD(decreaseButton), FIELD(counterText),
          FIELD(undefinedValue))

void CounterPanel::OnCreated() {
  Listen(increaseButton->Clicked, &CounterPanel::OnIncrease);
  Listen(decreaseButton->Clicked, &CounterPanel::OnDecrease);
}

void CounterPanel::SetCount(std::optional<int> value, int minimum, int maximum) {
  count = value;
  minValue = minimum;
  maxValue = maximum;
  counterText->SetText(count ? std::to_string(*count) : undefinedValue);
  RefreshButtons();
}

void CounterPanel::SetInteractable(bool value) {
  interactable = value;
  RefreshButtons();
}

void CounterPanel::RefreshButtons() const {
  // With bounds 0 to 3 and a count of 3, only decreasing stays on.
  increaseButton->SetInteractable(interactable && count && *count < maxValue);
  decreaseButton->SetInteractable(interactable && count && *count > minValue);
}
}  // namespace Corvid
