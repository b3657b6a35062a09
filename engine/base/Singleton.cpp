/*
 * Lists managers in the order they were made and empties the list from the back, with MakeManager
 * giving empty references meanwhile.
 */
#include "engine/base/Singleton.h"

namespace Engine {
static std::vector<Ref<Object>> managers;
static bool areOpen = true;

void KeepSingleton(Object& manager) {
  managers.push_back(&manager);
}

bool AreSingletonsOpen() {
  return areOpen;
}

void DestroySingletons() {
  areOpen = false;
  while (!managers.empty()) {
    const Ref<Object> newest = managers.back();
    managers.pop_back();
    newest.Destroy();
  }
  areOpen = true;
}
}  // namespace Engine
