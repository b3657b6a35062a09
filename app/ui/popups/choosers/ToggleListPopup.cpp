/*
 * Fills a popup with toggles and extra buttons, and hides the areas that have nothing to show. The
 * state of each toggle is kept in toggleActives from the start and follows its changes, so that
 * accepting only has to hand over that list. The extra buttons report their position and touch
 * neither the list nor the popup.
 */
#include "app/ui/popups/choosers/ToggleListPopup.h"

#include "app/core/text/TermLookup.h"
#include "app/ui/popups/PopupButton.h"
#include "app/ui/widgets/ToggleBlock.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(ToggleListPopup, FIELD(toggleBlock), FIELD(acceptButton), FIELD(titleText), FIELD(buttonTemplate),
          FIELD(buttonsPanel), FIELD(spacerPanel), BASE(CancellablePopup))

void ToggleListPopup::OnCreated() {
  CancellablePopup::OnCreated();
  Wire(acceptButton, &ToggleListPopup::OnAccept);
}

void ToggleListPopup::Initialize(const std::string& title, const std::vector<ToggleListOption>& options,
                                 const std::vector<std::string>& buttonTexts,
                                 std::function<void(const std::vector<bool>&)> acceptCallback,
                                 const PopupIndexCallback& buttonClickCallback,
                                 PopupCallback cancelCallback) {
  acceptedEvent = std::move(acceptCallback);
  cancelEvent = std::move(cancelCallback);
  FillOrRemove(titleText, title);
  // Each flag asks for the part in the scene and for something to fill it with, so AddOptions and
  // AddButtons can use their references without checks.
  const bool hasOptions = toggleBlock && !options.empty(),
             hasButtons = buttonTemplate && !buttonTexts.empty();
  if (hasOptions) AddOptions(options);
  if (hasButtons) AddButtons(buttonTexts, buttonClickCallback);
  toggleBlock.Show(hasOptions);
  buttonsPanel.Show(hasButtons);
  spacerPanel.Show(hasOptions && hasButtons);
}

void ToggleListPopup::AddOptions(const std::vector<ToggleListOption>& options) {
  for (const ToggleListOption& option : options) {
    // The states are added in the order of the toggles, so the index in OnOptionChanged is a
    // position in this list.
    toggleActives.push_back(option.On);
    toggleBlock->AddOption(TermLookup::Get(option.Term), option.On,
                           {this, &ToggleListPopup::OnOptionChanged});
  }
}

void ToggleListPopup::AddButtons(const std::vector<std::string>& texts, const PopupIndexCallback& clicked) {
  for (int i = 0; i < std::ssize(texts); ++i) {
    const Ref<PopupButton> button = Clone(buttonTemplate);
    button->Show(texts[size_t(i)], true);
    // The callback and the number are captured by value, since both are gone when the press comes.
    // The third button reports 2.
    if (clicked) button->Clicked.Add(this, [clicked, i](const Ref<PopupButton>&) { clicked(i); });
  }
}
}  // namespace Corvid
