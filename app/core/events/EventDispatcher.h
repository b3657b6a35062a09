// EventDispatcher: one list of listeners for each type of event. They are called at once and in order, and
// only for exactly their type.
#pragma once
#include <typeindex>
#include <unordered_map>

#include "app/Corvid.h"

namespace Corvid {
class EventDispatcher {
 public:
  template <class T>
  Engine::Event<const T&>& Of() {
    std::unique_ptr<Channel>& channel = listeners[typeid(T)];
    if (!channel) channel = std::make_unique<ChannelOf<T>>();
    return static_cast<ChannelOf<T>&>(*channel).Listeners;
  }

  template <class T, class Owner, class Method>
  void AddListener(Owner* owner, Method method) {
    Of<T>().Add(owner, method);
  }
  template <class T, class Owner, class Method>
  void RemoveListener(Owner* owner, Method method) {
    Of<T>().Remove(owner, method);
  }
  void RemoveAllListeners();
  int GetListenerLookupCount() const;  // of all types together

  // A listener's exception ends the dispatch, and reaches the caller.
  template <class T>
  void Dispatch(const T& event) const {
    if constexpr (std::is_polymorphic_v<T>)
      Raise(typeid(event), dynamic_cast<const void*>(&event));
    else
      Raise(typeid(T), &event);
  }

 private:
  struct Channel {
    virtual ~Channel() = default;
    virtual void Raise(const void* event) const = 0;
    virtual void Clear() = 0;
    virtual int Count() const = 0;
  };
  template <class T>
  struct ChannelOf final : Channel {
    void Raise(const void* event) const override { Listeners.Raise(*static_cast<const T*>(event)); }
    void Clear() override { Listeners.Clear(); }
    int Count() const override { return Listeners.CountListeners(); }
    Engine::Event<const T&> Listeners;
  };
  void Raise(const std::type_info& type, const void* event) const;

  std::unordered_map<std::type_index, std::unique_ptr<Channel>> listeners;
};
}  // namespace Corvid
