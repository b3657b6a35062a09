// CreationFailure: why there is no new collection, in words for the user. Both creating one and copying one
// end so.
#pragma once
#include "app/social/curated/ICuratedCollectionsService.h"

namespace Corvid {
struct CreationFailure {
  std::string Title, Message;  // empty: the general words for a failure

  static CreationFailure Of(CreateCollectionResultCode code);
};
}  // namespace Corvid
