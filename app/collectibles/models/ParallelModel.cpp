/*
 * Formats colours as hex text and puts parallels in order.
 */
#include "app/collectibles/models/ParallelModel.h"

#include <fmt/format.h>

namespace Corvid {
std::string HexColorOf(int color) {
  // Six is only the least width: 255 is padded to "#0000ff", while 0xff0000ff keeps all eight
  // digits.
  return fmt::format("#{:06x}", std::uint32_t(color));
}

int ParallelModel::CompareTo(const ParallelModel* other) const {
  if (!other) return -1;
  auto order = sortIndex <=> other->sortIndex;
  if (order == 0 && !GetName().empty()) order = GetName() <=> other->GetName();
  if (order == 0) order = GetId() <=> other->GetId();
  // Turns the ordering into a number: greater gives 1 - 0, less gives 0 - 1, equal gives 0.
  return (order > 0) - (order < 0);
}
}  // namespace Corvid
