// Customizations: the avatars and titles that there are.
#include "sandbox/world/Customizations.h"

#include "sandbox/Service.h"

namespace Sandbox {
namespace {

void Customizations(Service& service) {
  service.Find("customization_definitions/find_available", CUSTOMIZATION_DEFINITIONS);
}

const ServiceFile CUSTOMIZATIONS_FILE{"users", Customizations};

}  // namespace
}  // namespace Sandbox
