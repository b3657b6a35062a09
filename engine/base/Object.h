// Object and Ref: things whose end everybody notices.
#pragma once
#include <cstdint>
#include <exception>
#include <functional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace Engine {

// Ends the task of an object that is gone, without a word.
// It is no std::exception on purpose, so that nobody handles it.
struct QuietEnd {
  std::string_view Missing = "reference";  // for messages: the type of what should have been there
  bool WasThere = true;
};

// Thrown by `->` on a reference whose target is unset or destroyed.
struct AbsentReference : QuietEnd {};

// Thrown when what was awaited will not come.
struct Cancelled : std::exception {
  const char* what() const noexcept override { return "cancelled"; }
};

class Object;
class Ending;

// What outlasts an object: its number, and whether the object is still there.
struct Identity {
  Object* object;
  uint64_t number;
  uint32_t references = 1;
  bool gone = false;    // destroyed: absent to everybody, but for the destroyed hooks of its own frame
  bool buried = false;  // its destroyed hooks have run as well

  bool IsPresent() const { return !gone || (HooksRun && !buried); }

  // While destroyed hooks run, all that was destroyed in this frame reads as present once more.
  static inline bool HooksRun = false;
};

// The root of scene objects, components and managers. Objects are always on the heap. Tasks keep an object's
// memory, never its life.
class Object {
 public:
  Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  uint64_t GetId() const { return identity->number; }
  bool IsGone() const { return !identity->IsPresent(); }
  // True also while the object reads as present once more, which it does while destroyed hooks run.
  bool WasDestroyed() const { return identity->gone; }

  // For a component both act on its scene object.
  virtual void Show(bool on);
  virtual void Destroy();

  // Keeps the memory while a task of this object runs.
  void Pin() { ++pins; }
  void Unpin();

  static int Count();  // of all objects in memory, to find leaks

 protected:
  virtual ~Object();

  // From now on the object reads as absent.
  void MarkGone() { identity->gone = true; }
  // Called after the destroyed hooks. Whatever waits for an answer of this object gets one.
  void Bury();

 private:
  template <class T>
  friend class Ref;
  friend class Ending;

  Identity* identity;
  Ending* endings = nullptr;
  int pins = 1;
};

// Something that ends with an object, such as a completion that its owner never answered.
class Ending {
 public:
  Ending(const Ending&) = delete;

 protected:
  Ending() = default;
  ~Ending() { Detach(); }

  virtual void End() = 0;
  bool Attach(Object* to);  // false when it has ended already
  void Detach();

 private:
  friend class Object;
  Object* owner = nullptr;
  Ending *previous = nullptr, *next = nullptr;
};

// Points to an object, or to an interface that one implements. It reads as absent from the moment when the
// object is destroyed, so never store a raw pointer to one.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* to) : target(to), identity(to ? IdentityOf(to) : nullptr) { Hold(); }
  template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
  Ref(const Ref<U>& other) : target(other.target), identity(other.identity) {
    Hold();
  }
  Ref(const Ref& other) : target(other.target), identity(other.identity) { Hold(); }
  Ref(Ref&& other) noexcept
      : target(std::exchange(other.target, nullptr)), identity(std::exchange(other.identity, nullptr)) {}
  Ref& operator=(Ref other) noexcept {
    std::swap(target, other.target);
    std::swap(identity, other.identity);
    return *this;
  }
  ~Ref() {
    if (identity && --identity->references == 0) delete identity;
  }

  explicit operator bool() const { return identity && identity->IsPresent(); }
  T* operator->() const {
    if (!*this) throw AbsentReference{{TypeText(), WasSet()}};
    return target;
  }
  T& operator*() const { return *operator->(); }

  // Whether there ever was a target. True for a destroyed one too.
  bool WasSet() const { return identity; }

  // Calls a method of the target, or does nothing when that is absent.
  template <class Method, class... A>
  void Try(Method method, A&&... arguments) const {
    if (*this) std::invoke(method, *target, std::forward<A>(arguments)...);
  }
  void Show(bool on = true) const {
    if (*this) identity->object->Show(on);
  }
  void Destroy() const {
    if (*this) identity->object->Destroy();
  }

  // The same object seen as another type. Unset when the object isn't of that type.
  template <class U>
  Ref<U> As() const {
    return *this ? Ref<U>(dynamic_cast<U*>(identity->object)) : Ref<U>();
  }

  friend bool operator==(const Ref& a, const Ref& b) { return a.identity == b.identity; }

 private:
  template <class U>
  friend class Ref;
  friend struct std::hash<Ref>;

  // The type's name, "Corvid::StoreView", even where the type is only declared.
  static constexpr std::string_view TypeText() {
    constexpr std::string_view MARK = "[T = ", METHOD = __PRETTY_FUNCTION__;  // "… [T = Corvid::StoreView]"
    constexpr size_t BEGIN = METHOD.find(MARK) + MARK.size();
    return METHOD.substr(BEGIN, METHOD.size() - 1 - BEGIN);
  }
  static Identity* IdentityOf(const T* to) {
    if constexpr (std::is_base_of_v<Object, T>)
      return static_cast<const Object*>(to)->identity;
    else
      return dynamic_cast<const Object&>(*to).identity;
  }
  void Hold() {
    if (identity) ++identity->references;
  }

  T* target = nullptr;
  Identity* identity = nullptr;
};
}  // namespace Engine

template <class T>
struct std::hash<Engine::Ref<T>> {
  size_t operator()(const Engine::Ref<T>& ref) const { return std::hash<Engine::Identity*>()(ref.identity); }
};
