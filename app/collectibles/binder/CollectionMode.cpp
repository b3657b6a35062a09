#include "app/collectibles/binder/CollectionMode.h"

#include "app/core/text/TermLookup.h"

namespace Corvid {
std::string CollectionMode::GetLabel() const {
  return TermLookup::Get(labelTerm);
}
}  // namespace Corvid
