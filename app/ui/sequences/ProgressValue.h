// ProgressValue: how far something has come, and how far it was before.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct ProgressValue {
  int Total = 0, Current = 0, Previous = 0;

  int GetChange() const { return Current - Previous; }
  bool operator==(const ProgressValue&) const = default;
};
}  // namespace Corvid
