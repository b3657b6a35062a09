// InputBlock: while there is one, no touch reaches a screen. Popups still take theirs, so that a question
// asked meanwhile can be answered.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class InputBlock {
 public:
  [[nodiscard]] InputBlock();
  // Handed on, it is the other's to give back.
  InputBlock(InputBlock&&) = default;
  InputBlock& operator=(InputBlock&&) = default;

  void Release() { hold.Drop(); }
  static bool IsBlocking();

 private:
  Subscription hold;
};
}  // namespace Corvid
