// CuratedCollections: cards that collectors have put on show. Everybody may look.
#include "sandbox/Service.h"
#include "sandbox/world/Happenings.h"

namespace Sandbox {
namespace {

void CuratedCollections(Service& service) {
  service.Find("curated_collections/find", CURATED_COLLECTIONS);
}

const ServiceFile CURATED_COLLECTIONS_FILE{"collections", CuratedCollections};

}  // namespace
}  // namespace Sandbox
