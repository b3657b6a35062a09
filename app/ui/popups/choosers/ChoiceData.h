// What the popups are given in which the user picks or types something.
#pragma once
#include "app/ui/popups/PopupData.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid {
struct DropdownPopupData {
  std::vector<std::string> Options;
  int CurrentIndex = -1;  // none

  std::optional<std::string> GetCurrentOption() const;
};

struct ToggleListOption {
  std::string Term;
  bool On = false;
};

// Titled groups of options. Each of the three lists has an entry for each group.
struct ToggleGroupListPopupData {
  std::vector<std::vector<bool>> ActiveStates;
  std::vector<std::string> ToggleGroupTitles;
  std::vector<std::vector<std::string>> ToggleGroupElements;
  bool MasterAllToggle = false;
  bool OnlyOneActive = false;  // in each group

  int TotalElementCount() const;
  bool EqualActiveStates(const ToggleGroupListPopupData& other) const {
    return ActiveStates == other.ActiveStates;
  }
};

// There is a button for each of the texts.
struct ButtonListWithImageData {
  int StartingIndex = 0;
  PopupIndexCallback OnSave;
  PopupCallback OnCancel;
  std::vector<Sprite> ButtonImages;
  std::vector<std::string> ButtonTexts, ButtonDescriptions;
};

struct MenuButtonData {
  Sprite Icon;
  std::string Text;
  bool Enabled = true;
};

struct InputFieldPopupData {
  std::string text;  // to begin with
  std::string title, description, confirmText, cancelText, placeholderText;
  std::optional<int> characterLimit;
  // The popup stays open after this call: close it, or tell it what is wrong with the text.
  std::function<void(const std::string& text)> confirmCallback;
  PopupCallback cancelCallback;
};
}  // namespace Corvid
