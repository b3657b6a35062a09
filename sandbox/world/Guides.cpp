// Guides: a tutorial for the first steps, one for trading and one for notices, in each edition.
#include "sandbox/world/Guides.h"

#include "engine/base/Time.h"
#include "sandbox/Times.h"
#include "sandbox/world/Editions.h"
#include "sandbox/world/Theme.h"

namespace Sandbox::World {
namespace {

// A guide is for those who join after it came, and so keeps the date on which it did.
void FillGuides(Documents& documents) {
  const std::string now = TimeText(Engine::UtcNow());
  for (const Edition& edition : Editions()) {
    for (const char* type : {"FTUE", "Trade", "Notification"}) {
      const std::string id = edition.Prefix + "guide-" + type;
      const auto known = documents.Get(GUIDES, edition.Key, id);
      documents.Put(GUIDES, edition.Key,
                    {{"id", id},
                     {"guide_type", type},
                     {"version", 1},
                     {"app", edition.Key},
                     {"active", true},
                     {"created_at", known ? known->at("created_at") : json::value(now)},
                     {"modified_at", now}});
    }
  }
}

}  // namespace

const Theme GUIDED_TOURS{"guides", 1, FillGuides, nullptr};

}  // namespace Sandbox::World
