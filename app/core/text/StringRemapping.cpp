/*
 * Swaps a text for its entry in remapping, or hands it back unchanged, and logs an error on
 * creation when there are no entries.
 */
#include "app/core/text/StringRemapping.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(StringRemapping, FIELD(remapping))

void StringRemapping::OnCreated() {
  if (remapping.empty()) Log(LogLevel::Error, "No Mapping", this);
}

std::string StringRemapping::GetRemappedString(const std::string& str) const {
  return remapping.contains(str) ? remapping.at(str) : str;
}
}  // namespace Corvid
