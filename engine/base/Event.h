// Event: who wants to hear of something, by object and method. Handler: one such listener as a value.
#pragma once
#include <algorithm>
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
      : object(object),
        type(typeid(Method)),
        pointer(std::bit_cast<Pointer>(method)),
        call([object, method](A... arguments) { return Invoke(object, method, arguments...); }) {}
  template <class T, class Method>
  Handler(const Ref<T>& object, Method method) : Handler(&*object, method) {}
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

  template <class T, class Method>
  static Result Invoke(T* object, Method method, A... arguments) {
    if constexpr (std::is_invocable_v<Method, T*, A...>)
      return Result((object->*method)(arguments...));
    else
      return Result((object->*method)());
  }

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

// Listeners are called in order. A listener that is added during a raise waits for the next one, a listener
// that is removed meanwhile is still called, and one whose object is gone never is.
template <class... A>
class Event {
 public:
  Event() = default;
  // A copy takes over only the authored listeners: those that code has added are the original's business.
  Event(const Event& other) : authored(other.authored) {}
  Event& operator=(const Event& other) {
    authored = other.authored;
    return *this;
  }

  // Ends the listening sooner than the listener does. Keep it as a Subscription, or not at all.
  using End = std::function<void()>;

  // A method listens once, however often it is added; who added it last can end that. A task that the method
  // begins goes on by itself.
  template <class T, class Method>
    requires std::is_member_function_pointer_v<Method>
  End Add(T* object, Method method) {
    Listener listener(object, method);
    const auto known = std::ranges::find(**list, listener, &Entry::listener);
    if (known == (*list)->end()) return Put(std::move(listener));
    known->number = ++lastNumber;
    return EndOfLast();
  }
  // A closure has no identity, so each one that is added listens, for as long as its owner is there.
  End Add(Object* owner, std::function<void(A...)> closure) {
    return Put(Listener(owner, std::move(closure)));
  }
  template <class T, class Method>
  End Add(const Ref<T>& object, Method method) {
    return Add(&*object, std::move(method));
  }

  template <class T, class Method>
  void Remove(T* object, Method method) {
    const Listener listener(object, method);
    Drop(*list, [&](const Entry& entry) { return entry.listener == listener; });
  }
  void Clear() {
    Drop(*list, [](const Entry&) { return true; });
  }

  bool HasListeners() const { return CountListeners() > 0; }
  int CountListeners() const {
    const auto isThere = [](const auto& listener) { return bool(listener); };
    return int(std::ranges::count_if(authored, isThere, &AuthoredListener::target) +
               std::ranges::count_if(**list, isThere, &Entry::listener));
  }

  void Raise(A... arguments) const {
    const auto now = *list;  // the event itself may be gone after the first call
    const auto authoredNow = authored;
    for (const AuthoredListener& listener : authoredNow) {
      if (!listener.target || listener.target->WasDestroyed()) continue;
      const bool hasFixed = !std::holds_alternative<std::monostate>(listener.fixed);
      Guarded([&] { listener.call(*listener.target, hasFixed ? listener.fixed : Carried(arguments...)); });
    }
    for (const Entry& entry : *now)
      if (entry.listener) Guarded([&] { entry.listener(arguments...); });
  }

  // Only content and cloning need these listeners.
  std::vector<AuthoredListener>& Authored() { return authored; }

 private:
  using Listener = Handler<void(A...)>;
  struct Entry {
    Listener listener;
    int number;
  };
  using Entries = std::shared_ptr<std::vector<Entry>>;

  End Put(Listener listener) {
    if (list->use_count() > 1 || (*list)->size() == (*list)->capacity()) Renew(*list);
    (*list)->push_back({std::move(listener), ++lastNumber});
    return EndOfLast();
  }
  End EndOfLast() const {
    return [event = std::weak_ptr(list), number = lastNumber] {
      if (const auto open = event.lock())
        Drop(*open, [number](const Entry& entry) { return entry.number == number; });
    };
  }
  // A raise goes on through the list with which it began, so changes meanwhile need another list.
  static void Renew(Entries& entries) {
    const auto isThere = [](const Entry& entry) { return bool(entry.listener); };
    auto next = std::make_shared<std::vector<Entry>>();
    next->reserve(2 * size_t(std::ranges::count_if(*entries, isThere)) + 1);
    std::ranges::copy_if(*entries, std::back_inserter(*next), isThere);
    entries = std::move(next);
  }
  template <class Which>
  static void Drop(Entries& entries, Which which) {
    if (entries.use_count() > 1) Renew(entries);
    std::vector<Listener> dropped;  // they die last: what closures hold may change this event again
    for (Entry& entry : *entries)
      if (which(entry)) dropped.push_back(std::exchange(entry.listener, {}));
  }
  // A listener that touches an absent reference ends alone. Any other error ends the raise.
  template <class Call>
  static void Guarded(Call call) {
    try {
      call();
    } catch (const QuietEnd& end) {
      Log(LogLevel::Error, "A listener touched an absent " + std::string(end.Missing));
    }
  }
  static Argument Carried(const A&... arguments) {
    if constexpr (sizeof...(A) == 1)
      return AsArgument(arguments...);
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

  // The list is shared, so that a subscription can outlive the event.
  std::shared_ptr<Entries> list = std::make_shared<Entries>(std::make_shared<std::vector<Entry>>());
  std::vector<AuthoredListener> authored;
  int lastNumber = 0;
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
