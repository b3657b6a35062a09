// Managers of which there is one. The engine destroys them last, the newest first, and makes no new ones
// then.
#pragma once
#include "engine/base/Event.h"

namespace Engine {
void KeepSingleton(Object& manager);
bool AreSingletonsOpen();
void DestroySingletons();

template <class T>
Ref<T> MakeManager() {
  if (!AreSingletonsOpen()) return {};
  auto* manager = new T;
  KeepSingleton(*manager);
  return manager;
}

// A manager that is made by Create(), and absent before.
template <class T>
class StartupSingleton : public Listener {
 public:
  static Ref<T> Create() {
    if (!instance) instance = MakeManager<T>();
    return instance;
  }
  static Ref<T> Instance() { return instance; }

 private:
  static inline Ref<T> instance;
};

// A manager that is made when it is first asked for.
template <class T>
class Singleton : public Listener {
 public:
  static Ref<T> Instance() {
    if (!instance) instance = MakeManager<T>();
    return instance;
  }

 private:
  static inline Ref<T> instance;
};
}  // namespace Engine
