// The title of a lineup's slot: which position plays there.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// A slot for several positions has the title of the group to which they belong.
// Empty when they share none, and when everybody may play.
std::string GetSlotTitle(std::vector<std::string> designationIds);
}  // namespace Corvid
