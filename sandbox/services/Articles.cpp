// Articles: the news of an edition.
#include "sandbox/Service.h"
#include "sandbox/world/Happenings.h"

namespace Sandbox {
namespace {

void Articles(Service& service) {
  service.Find("articles/for_profile", ARTICLES);
}

const ServiceFile ARTICLES_FILE{"articles", Articles};

}  // namespace
}  // namespace Sandbox
