/*
 * Moves a component between created, shown and hidden as its own flag and its object's activity
 * change, and runs its tasks while it is active. Enter and Leave compare IsActive() and the shown
 * flag before they call a hook, so repeated calls don't repeat hooks. Hooks go through Guard,
 * which logs an exception instead of passing it on. Routine uses Run to hold one task at a time,
 * and shares its state with the coroutine that waits for the old task.
 */
#include "engine/scene/Component.h"

#include <fmt/format.h>

#include "engine/base/records/FieldList.h"
#include "engine/scene/FrameHooks.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
// Content can do this with every component: switch it, and show, hide and destroy its object.
RECORD(Component, FLAG(Enabled), METHOD(SetEnabled), METHOD(Show), METHOD(Destroy))

Component::~Component() {
  if (object) object->Unpin();
}

bool Component::IsActive() const {
  return enabled && !WasDestroyed() && object->IsActiveInTree();
}

Ref<SceneObject> Component::GetObject() const {
  if (IsGone()) throw AbsentReference{};
  return object;
}

void Component::SetEnabled(bool value) {
  if (enabled == value) return;
  enabled = value;
  OnSwitched();
  if (!enabled)
    Leave();
  else if (object->IsActiveInTree())
    Enter();
}

void Component::Show(bool on) {
  GetObject()->SetActive(on);
}

void Component::Destroy() {
  GetObject()->Destroy();
}

void Component::TellFailure(const std::string& what) const {
  Log(LogLevel::Exception, TypeName(*this) + " " + what, this);
}

void Component::EnsureCreated() {
  if (created) return;
  created = true;
  Enlist();
  CallHook(&Component::OnCreated);
}

void Component::Enter() {
  EnsureCreated();
  // Asked after creation, since OnCreated may have disabled the component or already brought it
  // here.
  if (shown || !IsActive()) return;
  shown = true;
  FrameHooks::Add(*this);
  CallHook(&Component::OnEnabled);
}

void Component::Leave() {
  if (IsActive()) return;
  const bool wasShown = std::exchange(shown, false);
  FrameHooks::Remove(*this);
  whileEnabled.Clear();
  StopRoutines();
  if (wasShown) CallHook(&Component::OnDisabled);
}

void Component::OnFrame() {
  hasFrame = false;
}

void Component::OnLateFrame() {
  hasLateFrame = false;
}

void Component::OnResized() {
  hasResized = false;
}

bool Component::TellResized() {
  if (created && hasResized) CallHook(&Component::OnResized);
  return created;
}

AnyTask Component::Run(const std::function<AnyTask()>& begin) {
  if (!IsActive()) {
    Log(LogLevel::Warning, TypeName(*this) + " starts no routine while it is inactive", this);
    return {};
  }
  std::erase_if(routines, [](const AnyTask& task) { return task.IsDone(); });
  // The first part of the task may run within begin() and deactivate the component. StopRoutines
  // can't find the task in the list yet, so a changed count is what ends it below.
  const int stopsBefore = stops;
  AnyTask task = begin();
  Forget(task);
  if (stops != stopsBefore)
    task.Stop();
  else if (!task.IsDone())
    routines.push_back(task);
  return task;
}

void Component::StopRoutines() {
  ++stops;
  // The list is emptied first, so that code run by a stop can't change what the loop walks over.
  for (const AnyTask& routine : std::exchange(routines, {})) routine.Stop();
}

bool Component::WarnOf(std::string_view field) const {
  Log(LogLevel::Warning, fmt::format("{} has invalid '{}' value", TypeName(*this), field), this);
  return false;
}

void Routine::Start(std::function<AnyTask()> begin) {
  Stop();
  if (!IsRunning()) return Begin(state, begin);
  // The old task still runs, for example because it made this call itself. If a successor was set
  // before, a BeginNext is already waiting and takes the newer one; a second waiter would start a
  // task too many.
  const bool isExpected = bool(std::exchange(state->next, std::move(begin)));
  if (!isExpected) Forget(BeginNext(state));
}

void Routine::Stop() {
  ++state->stops;
  if (state->next) state->next = [] { return AnyTask(); };  // it is awaited already: let it do nothing
  state->task.Stop();
}

void Routine::Begin(std::shared_ptr<State> state, const std::function<AnyTask()>& begin) {
  const Completion<> beginning(nullptr);  // stands for the task until its first part has run
  state->task = beginning.Answer();
  const int stopsBefore = state->stops;
  const AnyTask task = state->owner->Run(begin);
  state->task = task;
  if (state->stops != stopsBefore) task.Stop();
}

Task<> Routine::BeginNext(std::shared_ptr<State> state) {
  while (!state->task.IsDone()) co_await Outcome{state->task};
  const auto begin = std::exchange(state->next, nullptr);
  if (state->owner) Begin(state, begin);
}
}  // namespace Engine
