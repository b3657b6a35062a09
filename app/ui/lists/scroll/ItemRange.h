// ItemRange: some items of a list that follow each other, by their indices.
#pragma once

namespace Corvid {
struct ItemRange {
  int First = 0, Last = 0;
  bool operator==(const ItemRange&) const = default;
};
}  // namespace Corvid
