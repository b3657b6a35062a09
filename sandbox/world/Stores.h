// Stores: what is on sale. A category holds its products, and stands in the stores that its types name.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline const Collection STORE_CATEGORIES{"store_categories", {{"type_ids", Kind::List}}};

}  // namespace Sandbox
