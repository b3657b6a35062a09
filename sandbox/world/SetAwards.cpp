// SetAwards: those that Marlow's first cards have earned him.
#include "sandbox/books/SetAwards.h"

#include "engine/base/Time.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Marlow.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

void FillSetAwards(Documents& documents) {
  for (const Edition& edition : Editions()) {
    const std::vector<std::string> variants = documents.Find(VARIANTS, edition.Key, {}).Ids;
    EarnSetAwards(documents, edition.Key, MarlowsProfile(edition), {variants.begin(), variants.end()},
                  Engine::UtcNow());
  }
}

}  // namespace

const Theme SET_AWARDS{"set_awards", 1, FillSetAwards, nullptr};

}  // namespace Sandbox::World
