// InputBlock: while there is one, no touch reaches a screen. Popups still take theirs, so that a question
// asked meanwhile can be answered.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class InputBlock {
 public:
  [[nodiscard]] InputBlock();
  // A block that is moved from no longer blocks: releasing it is up to its new holder.
  InputBlock(InputBlock&&) = default;
  InputBlock& operator=(InputBlock&&) = default;

  void Release() { hold.Drop(); }
  static bool IsBlocking();

 private:
  Subscription hold;
};
}  // namespace Corvid
