// Store: the categories of a store, with their products.
#include "sandbox/Service.h"
#include "sandbox/world/Stores.h"

namespace Sandbox {
namespace {

void Store(Service& service) {
  service.Find("store", STORE_CATEGORIES, {"categories"});
}

const ServiceFile STORE_FILE{"store", Store};

}  // namespace
}  // namespace Sandbox
