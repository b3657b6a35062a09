// Contests: who has entered which. All of it is closed to guests.
#include "sandbox/Service.h"
#include "sandbox/world/Happenings.h"

namespace Sandbox {
namespace {

constexpr int UNREGISTERED_PROFILE = 13209;

void Contests(Service& service) {
  service.Post("contest_instances/find", [](Call& call) {
    if (call.ActingAccount().Kind == GUEST)
      throw Refusal(UNREGISTERED_PROFILE, "Cannot enter contests with unregistered profile");
    return call.Page(CONTEST_INSTANCES, call.Asked(), {"contest_instances"});
  });
}

const ServiceFile CONTESTS_FILE{"contests", Contests};

}  // namespace
}  // namespace Sandbox
