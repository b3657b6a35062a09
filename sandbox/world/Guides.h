// Guides: the guided tutorials, and how far each collector has come in them.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline const Collection GUIDES{"guides", {{"guide_type"}, {"created_at", Kind::Time}}};
// The runs go by profile and guide. A run is "over" once the guide is finished or skipped.
inline const Collection GUIDE_RUNS{"guide_runs", {{"profile_id"}}, {.Owner = "profile_id"}};

}  // namespace Sandbox
