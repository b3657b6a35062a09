// The title of a lineup's slot: which position plays there.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Of a slot for several positions it is that of the group they belong to. Empty: there is none, and
// everybody may play.
std::string GetSlotTitle(std::vector<std::string> designationIds);
}  // namespace Corvid
