// Event: who wants to hear of something, by object and method. Handler: one such listener as a value.
#pragma once
#include <array>
#include <bit>
#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <variant>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Object.h"

namespace Engine {

// An object's method, callable without its type. Handlers of the same object and method are equal.
template <class Signature>
class Handler;
template <class Result, class... A>
class Handler<Result(A...)> {
 public:
  Handler() = default;
  // The method may take fewer arguments than it is given: none, or all.
  template <class T, class Method>
    requires std::is_member_function_pointer_v<Method>
  Handler(T* object, Method method)
      : Handler(object, method, [object, method](A... arguments) {
          if constexpr (std::is_invocable_v<Method, T*, A...>)
            return Result((object->*method)(arguments...));
          else
            return Result((object->*method)());
        }) {}
  template <class T, class Method>
  Handler(const Ref<T>& object, Method method) : Handler(&*object, method) {}
  // The same, for whoever calls the method in a way of its own.
  template <class Method>
  Handler(Object* object, Method method, std::function<Result(A...)> call)
      : object(object),
        type(typeid(Method)),
        pointer(std::bit_cast<Pointer>(method)),
        call(std::move(call)) {}
  // The closure lives as long as its owner. A closure has no identity, so no other handler equals this one.
  Handler(Object* owner, std::function<Result(A...)> closure) : object(owner), call(std::move(closure)) {}

  // False once the handler's object is destroyed, for destroyed hooks too.
  explicit operator bool() const { return object && !object->WasDestroyed(); }
  // A handler whose object is destroyed answers the default.
  Result operator()(A... arguments) const {
    if (*this) return call(arguments...);
    if constexpr (!std::is_void_v<Result>) return Result{};
  }
  bool operator==(const Handler& other) const {
    const bool isClosure = call && pointer == Pointer{};
    return object == other.object && type == other.type && pointer == other.pointer && !isClosure;
  }

 private:
  using Pointer = std::array<std::uintptr_t, 2>;  // what a pointer to any method is made of

  Ref<Object> object;
  std::type_index type = typeid(void);
  Pointer pointer{};
  std::function<Result(A...)> call;
};

// What authored content passes to a method: nothing, or one of these.
using Argument = std::variant<std::monostate, bool, double, std::string>;

// A listener named by content. When its tree is cloned, the copy's event calls the copy's object.
struct AuthoredListener {
  Ref<Object> target;
  void (*call)(Object& target, const Argument& argument) = nullptr;
  Argument fixed;
};

// Ends listening when it dies or is dropped, which may be sooner than the listener's own end. It is made of
// what Event::Add gives.
class Subscription {
 public:
  Subscription() = default;
  Subscription(std::function<void()> end) : end(std::move(end)) {}
  Subscription(Subscription&& other) noexcept : end(std::exchange(other.end, nullptr)) {}
  Subscription& operator=(Subscription other) noexcept {
    std::swap(end, other.end);
    return *this;
  }
  ~Subscription() { Drop(); }

  void Drop() {
    if (auto now = std::exchange(end, nullptr)) now();
  }

 private:
  std::function<void()> end;
};

// What events of all kinds share, compiled once. Listeners are called in order. A listener that is added
// during a raise waits for the next one, a listener that is removed meanwhile is still called, and one whose
// object is gone never is.
class AnyEvent {
 public:
  // Ends the listening sooner than the listener does. Keep it as a Subscription, or not at all.
  using End = std::function<void()>;

  void Clear();
  bool HasListeners() const { return CountListeners() > 0; }
  int CountListeners() const;

  // Only content and cloning need these listeners.
  std::vector<AuthoredListener>& Authored() { return authored; }

 protected:
  using Given = void* const*;  // where each argument is
  using Listener = Handler<void(Given)>;

  AnyEvent();
  // A copy takes over only the authored listeners: those that code has added are the original's business.
  AnyEvent(const AnyEvent& other);
  AnyEvent& operator=(const AnyEvent& other);
  ~AnyEvent();

  End AddOnce(Listener listener);
  End Add(Listener listener);
  void Remove(const Listener& listener);
  void Raise(Given arguments, Argument (*carried)(Given)) const;

 private:
  struct Entry;
  using Entries = std::shared_ptr<std::vector<Entry>>;

  End EndOfLast() const;
  static void Renew(Entries& entries);
  static void Drop(Entries& entries, const std::function<bool(const Entry&)>& which);

  // The list is shared, so that a subscription can outlive the event.
  std::shared_ptr<Entries> list;
  std::vector<AuthoredListener> authored;
  int lastNumber = 0;
};

template <class... A>
class Event : public AnyEvent {
 public:
  Event() = default;

  // A method listens once, however often it is added; who added it last can end that. A task that the method
  // begins goes on by itself.
  template <class T, class Method>
    requires std::is_member_function_pointer_v<Method>
  End Add(T* object, Method method) {
    return AddOnce({object, method, [object, method](Given given) { Call(object, method, given, EACH); }});
  }
  // A closure has no identity, so each one that is added listens, for as long as its owner is there.
  End Add(Object* owner, std::function<void(A...)> closure) {
    return AnyEvent::Add({owner, [closure = std::move(closure)](Given given) {
                            Call(&closure, &std::function<void(A...)>::operator(), given, EACH);
                          }});
  }
  template <class T, class Method>
  End Add(const Ref<T>& object, Method method) {
    return Add(&*object, std::move(method));
  }

  template <class T, class Method>
  void Remove(T* object, Method method) {
    AnyEvent::Remove({object, method, nullptr});
  }

  void Raise(A... arguments) const {
    void* const given[] = {const_cast<void*>(static_cast<const void*>(std::addressof(arguments)))...,
                           nullptr};
    AnyEvent::Raise(given, &Carried);
  }

 private:
  static constexpr std::index_sequence_for<A...> EACH{};

  template <class T, class Method, size_t... I>
  static void Call(T* object, Method method, [[maybe_unused]] Given given, std::index_sequence<I...>) {
    if constexpr (std::is_invocable_v<Method, T*, A...>)
      (void)(object->*method)(*static_cast<std::remove_reference_t<A>*>(given[I])...);
    else
      (void)(object->*method)();
  }
  // What content hears of the arguments.
  static Argument Carried(Given given) {
    if constexpr (sizeof...(A) == 1)
      return AsArgument(*static_cast<const std::remove_reference_t<A>*>(given[0])...);
    else
      return {};
  }
  template <class T>
  static Argument AsArgument(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
      return value;
    else if constexpr (std::is_arithmetic_v<T>)
      return double(value);
    else if constexpr (std::is_convertible_v<const T&, std::string>)
      return std::string(value);
    else
      return {};
  }
};

// What a list cell listens to just now.
class Subscriptions {
 public:
  template <class E, class T, class Method>
  void Listen(E& event, T* object, Method method) {
    bag.emplace_back(event.Add(object, method));
  }
  void Add(Subscription subscription) { bag.push_back(std::move(subscription)); }
  void Clear() { bag.clear(); }

 private:
  std::vector<Subscription> bag;
};

// Base of components, and of managers that listen.
class Listener : public Object {
 protected:
  // Listens for as long as this object lives.
  template <class E, class Result, class T, class... A>
  void Listen(E& event, Result (T::*method)(A...)) {
    event.Add(static_cast<T*>(this), method);
  }
};
}  // namespace Engine
