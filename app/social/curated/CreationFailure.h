// CreationFailure: why there is no new collection, in words for the user. Both creating one and copying one
// end so.
#pragma once
#include "app/social/curated/ICuratedCollectionsService.h"

namespace Corvid {
struct CreationFailure {
  std::string Title, Message;  // empty: the general words for a failure

  static CreationFailure Of(CreateCollectionResultCode code);
};

// The term that tells the author what is wrong with the name; none when the name isn't the reason.
const char* NameWarningOf(CreateCollectionResultCode code);
}  // namespace Corvid
