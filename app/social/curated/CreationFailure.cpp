/*
 * Turns the result code of a failed creation into a title and a message from the term table. The
 * codes for limits get both, UNREGISTERED gets a message without a title, and the rest, SUCCESS
 * among them, come back empty. A caller can thus go by the title: when it is empty,
 * OnDuplicateFailed leaves the telling to CheckError.
 */
#include "app/social/curated/CreationFailure.h"

#include "app/core/text/TermLookup.h"

namespace Corvid {
CreationFailure CreationFailure::Of(CreateCollectionResultCode code) {
  using enum CreateCollectionResultCode;
  const auto byTerms = [](const char* title, const char* message) {
    return CreationFailure{TermLookup::Get(title), TermLookup::Get(message)};
  };
  switch (code) {
    case COLLECTIONS_CREATION_LIMITED:
      return byTerms("CuratedCollections/TITLE_COLLECTIONS_CREATION_LIMITTED",
                     "CuratedCollections/MSG_COLLECTIONS_CREATION_LIMITTED");
    case COLLECTIONS_LIMIT_EXCEEDED:
      return byTerms("CuratedCollections/TITLE_MAX_CURATED_COLLECTIONS_LIMIT_EXCEEDED",
                     "CuratedCollections/MSG_MAX_CURATED_COLLECTIONS_LIMIT_EXCEEDED");
    case COLLECTIBLES_LIMIT_EXCEEDED:
      return byTerms("CuratedCollections/TITLE_MAX_COLLECTIBLES_LIMIT_EXCEEDED",
                     "CuratedCollections/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED");
    case UNREGISTERED:
      return {{}, TermLookup::Get("CuratedCollections/MSG_UNREGISTERED")};
    default:
      return {};
  }
}
}  // namespace Corvid
