// Component: the behaviour of a scene object. Hooks are plain virtuals; nobody chains to a base.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Task.h"

namespace Engine {
class FieldTable;
class SceneObject;

class Component : public Listener {
 public:
  Component() = default;
  ~Component() override;

  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool value);
  // Whether the component is enabled, and its object active in the tree.
  bool IsActive() const;
  Ref<SceneObject> GetObject() const;

  void Show(bool on) override;
  void Destroy() override;

  // Runs OnCreated if that hasn't run yet. For operations that may come before the first activation.
  void EnsureCreated();

  virtual void OnCreated() {}    // once, at its object's first activation, even if disabled
  virtual void OnEnabled() {}    // whenever it becomes active
  virtual void OnStarted() {}    // once, before its first frame, after all that was loaded with it is created
  virtual void OnFrame();        // each frame while active
  virtual void OnLateFrame();    // after the animators
  virtual void OnResized();      // its rectangle has a new size
  virtual void OnDisabled() {}   // whenever it stops being active; also before OnDestroyed
  virtual void OnDestroyed() {}  // at the end of the frame, only if it was created

  void StopRoutines();

  // Runs something of this component. A failure is logged, and costs only the call itself.
  template <class Call>
  void Guard(Call call) {
    try {
      call();
    } catch (const QuietEnd& end) {
      TellFailure("touched an absent " + std::string(end.Missing));
    } catch (const std::exception& error) {
      TellFailure(std::string("failed: ") + error.what());
    }
  }

  // For the layout: tells the component of a new size.
  // False when that isn't created yet, and so it is too early.
  bool TellResized();

 protected:
  // Begins a task that ends when this component stops being active.
  template <class Method, class... A>
    requires std::is_member_function_pointer_v<Method>
  AnyTask Run(Method method, A... arguments) {
    using Self = typename MethodOwner<Method>::Type;
    return Run([&]() -> AnyTask { return (static_cast<Self*>(this)->*method)(std::move(arguments)...); });
  }
  AnyTask Run(const std::function<AnyTask()>& begin);

  template <class E, class Method>
  void ListenWhileEnabled(E& event, Method method) {
    using Self = typename MethodOwner<Method>::Type;
    whileEnabled.Listen(event, static_cast<Self*>(this), method);
  }

  // Whether a reference was set. If not, a warning names the field.
  template <class T>
  bool Check(const Ref<T>& reference, std::string_view field) const {
    return reference.WasSet() || WarnOf(field);
  }

 private:
  friend class Routine;
  friend class SceneObject;
  friend class FrameHooks;
  friend class Graveyard;
  friend class TreeBuilder;
  template <class T>
  friend class SceneSingleton;

  template <class Method>
  struct MethodOwner;
  template <class Result, class Self, class... A>
  struct MethodOwner<Result (Self::*)(A...)> {
    using Type = Self;
  };

  // Only the engine overrides these, so that the hooks stay free for whoever derives.
  virtual void Enlist() {}
  virtual void OnHeld() {}      // it has its object, be it in a template
  virtual void OnSwitched() {}  // its own flag changed, active or not

  void CallHook(void (Component::*hook)()) {
    Guard([this, hook] { (this->*hook)(); });
  }
  void TellFailure(const std::string& what) const;
  bool WarnOf(std::string_view field) const;
  void Enter();
  void Leave();

  SceneObject* object = nullptr;
  std::vector<AnyTask> routines;
  int stops = 0;  // of its routines
  Subscriptions whileEnabled;
  int frameSlot = -1;  // its place among those that get frame hooks
  bool enabled = true, created = false, shown = false, started = false, ended = false;
  // These are true until the base's own hook was called.
  bool hasFrame = true, hasLateFrame = true, hasResized = true;
};

// Holds one running task of a component at a time: the old task has ended before a new one starts.
class Routine {
 public:
  explicit Routine(Component* owner) : state(std::make_shared<State>()) { state->owner = owner; }
  Routine(const Routine&) = delete;

  template <class Self, class Result, class... B, class... A>
  void Start(Result (Self::*method)(B...), A... arguments) {
    Start([self = Ref<Self>(static_cast<Self*>(&*state->owner)), method, arguments...]() -> AnyTask {
      return ((*self).*method)(arguments...);
    });
  }
  void Start(std::function<AnyTask()> begin);
  void Stop();
  bool IsRunning() const { return !state->task.IsDone(); }

 private:
  struct State {
    Ref<Component> owner;
    AnyTask task;
    std::function<AnyTask()> next;  // was asked for from within the old one
    int stops = 0;
  };
  static void Begin(std::shared_ptr<State> state, const std::function<AnyTask()>& begin);
  static Task<> BeginNext(std::shared_ptr<State> state);

  std::shared_ptr<State> state;
};

// A component that is found without asking the tree. Of several, the one created last counts.
template <class T>
class SceneSingleton : public Component {
 public:
  static Ref<T> Instance() { return instance; }

 private:
  void Enlist() final { instance = static_cast<T*>(this); }
  static inline Ref<T> instance;
};
}  // namespace Engine
