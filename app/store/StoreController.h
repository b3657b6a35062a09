// StoreController: what the store offers from anywhere in the app.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class StoreController {
 public:
  // Lets the user choose between a video and the offer wall.
  static void ShowFreeCoinsMenu();

 private:
  static void ShowNewFreeCurrencyPopup();
  static void ShowOldFreeCurrencyPopup();
  static void OnFreeCoinsOption(int index);
};
}  // namespace Corvid
