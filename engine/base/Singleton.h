// Managers of which there is one. The engine destroys them last, the newest first, and makes no new ones
// then.
#pragma once
#include "engine/base/Event.h"

namespace Engine {
void KeepSingleton(Object& manager);
bool AreSingletonsOpen();
void DestroySingletons();

// Made by Create(), absent before.
template <class T>
class StartupSingleton : public Listener {
 public:
  static Ref<T> Create() {
    if (!instance && AreSingletonsOpen()) {
      auto* manager = new T;
      instance = manager;
      KeepSingleton(*manager);
    }
    return instance;
  }
  static Ref<T> Instance() { return instance; }

 private:
  static inline Ref<T> instance;
};

// Made when first asked for.
template <class T>
class Singleton : public Listener {
 public:
  static Ref<T> Instance() {
    if (!instance && AreSingletonsOpen()) {
      auto* manager = new T;
      instance = manager;
      KeepSingleton(*manager);
    }
    return instance;
  }

 private:
  static inline Ref<T> instance;
};
}  // namespace Engine
