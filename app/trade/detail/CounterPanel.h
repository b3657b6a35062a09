// CounterPanel: a number between two bounds, with a button to each side. It only tells of taps: its owner
// counts.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CounterPanel final : public Component {
 public:
  Engine::Event<> IncreaseClicked, DecreaseClicked;

  // While the count isn't known, both buttons are off.
  void SetCount(std::optional<int> value, int minimum, int maximum);
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool value);

  void OnCreated() override;

 private:
  void RefreshButtons() const;
  void OnIncrease() { IncreaseClicked.Raise(); }
  void OnDecrease() { DecreaseClicked.Raise(); }

  Ref<Button> increaseButton, decreaseButton;
  Ref<Text> counterText;
  std::string undefinedValue = "-";

  std::optional<int> count;
  int minValue = 0, maxValue = 0;
  bool interactable = true;
};
}  // namespace Corvid
