// ToggleListPopup: options to switch on and off, and below them buttons for other things to do. These leave
// it open.
#pragma once
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/choosers/ChoiceData.h"

namespace Corvid {
class PopupButton;
class ToggleBlock;

// Changes are written down at once, but acceptCallback hears of them only on accepting. Whoever
// reacts to an extra button can read the present states through GetOptionsActives.
class ToggleListPopup : public CancellablePopup {
 public:
  void Initialize(const std::string& title, const std::vector<ToggleListOption>& options,
                  const std::vector<std::string>& buttonTexts,
                  std::function<void(const std::vector<bool>&)> acceptCallback,
                  const PopupIndexCallback& buttonClickCallback, PopupCallback cancelCallback);
  const std::vector<bool>& GetOptionsActives() const { return toggleActives; }

  void OnCreated() override;

 private:
  void AddOptions(const std::vector<ToggleListOption>& options);
  void AddButtons(const std::vector<std::string>& texts, const PopupIndexCallback& clicked);
  // Relies on AddOptions having made one entry for each toggle.
  void OnOptionChanged(int index, bool isOn) { toggleActives[size_t(index)] = isOn; }
  // Hands over the states of all options, not just the changed ones, in the order given to
  // Initialize.
  void OnAccept() { Answer(acceptedEvent, toggleActives); }

  Ref<ToggleBlock> toggleBlock;
  Ref<Button> acceptButton;
  Ref<Text> titleText;
  Ref<PopupButton> buttonTemplate;
  Ref<SceneObject> buttonsPanel, spacerPanel;
  std::function<void(const std::vector<bool>&)> acceptedEvent;
  // Stays empty when there are no options or the scene has no toggleBlock.
  std::vector<bool> toggleActives;
};
}  // namespace Corvid
