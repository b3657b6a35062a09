// GlobalEventDispatcher: the events of the whole app, which are plain structs. Usable from the first moment.
//
//   Listen(GlobalEventDispatcher::Of<UserChanged>(), &Binder::Forget);
//   GlobalEventDispatcher::Dispatch(UserChanged{});
#pragma once
#include "app/Corvid.h"
#include "app/core/events/EventDispatcher.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class GlobalEventDispatcher : public StartupSingleton<GlobalEventDispatcher>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  static EventDispatcher& GetDispatcher();
  template <class T>
  static Engine::Event<const T&>& Of() {
    return GetDispatcher().Of<T>();
  }
  template <class T>
  static void Dispatch(const T& event) {
    GetDispatcher().Dispatch(event);
  }
};
}  // namespace Corvid
