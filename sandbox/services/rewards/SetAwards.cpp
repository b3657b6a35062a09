// SetAwards: those that a collector has earned, and not claimed yet.
#include "sandbox/books/SetAwards.h"

#include "sandbox/Service.h"

namespace Sandbox {
namespace {

void SetAwards(Service& service) {
  service.Post("set_award_instance/granted_awards", [](Call& call) {
    return call.Page(SET_AWARD_INSTANCES,
                     {.Filter = {{"profile_id", call.Profile()}, {"instance_status", "granted"}}},
                     {"granted_set_awards"});
  });
}

const ServiceFile SET_AWARDS_FILE{"collections", SetAwards};

}  // namespace
}  // namespace Sandbox
