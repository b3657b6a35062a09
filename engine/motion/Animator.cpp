#include "engine/motion/Animator.h"

#include <fmt/format.h>

#include "engine/base/OnExit.h"
#include "engine/base/Queue.h"
#include "engine/motion/Track.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"

namespace Engine {
COMPONENT(Animator, PROPERTY(Animation), PROPERTY(Speed), FIELD(StateEntered, "stateEntered"),
          METHOD(Trigger), METHOD(ResetTrigger), MethodItem<Self, &Self::PlayFromStart, "Play">)

static constexpr double TINY = 1e-9;  // what sums of frame times may lack

static std::vector<Ref<Animator>> active;

struct Animator::Bound {
  struct Call {
    double at;
    Event<> event;
  };
  std::vector<std::unique_ptr<Track>> tracks;
  std::vector<Call> calls;

  explicit Bound(const StatePlace& place) {
    if (place.State.Change)
      for (const auto& [name, values] : place.State.Change->get_object())
        if (auto track = Track::Make(place, name, values)) tracks.push_back(std::move(track));
    if (place.State.Events)
      for (const auto& [time, listeners] : place.State.Events->get_object()) AddCall(place, time, listeners);
    std::ranges::sort(calls, {}, &Call::at);
  }

  // Answers the first call that is still ahead at this share of the state.
  size_t CallFrom(double share) const {
    return size_t(std::ranges::lower_bound(calls, share, {}, &Call::at) - calls.begin());
  }

 private:
  void AddCall(const StatePlace& place, std::string_view time, const Json& listeners) {
    ContentReading reading = place.Open("events", time);
    const auto at = place.State.ShareAt(time);
    if (!at) return reading.Report(fmt::format("'{}' is no time within the state", time));
    Call call{*at, {}};
    Codec<Event<>>::Read(call.event, listeners, reading);
    calls.push_back(std::move(call));
  }
};

void Animator::SetAnimation(std::shared_ptr<const Animation> value) {
  if (animation == value) return;
  animation = std::move(value);
  states.clear();
  values.clear();
  current = -1;
  played.reset();
  if (animation) {
    for (const Animation::State& state : animation->GetStates())
      states.push_back(std::make_shared<Bound>(StatePlace{animation, state, GetObject()}));
    for (const AnimationParameter& parameter : animation->GetParameters()) values.push_back(parameter.Value);
    if (!states.empty()) played = {0, 0};
  }
  Interrupt();
}

// The answer comes a frame later, so that somebody who tries again and again doesn't hold up the app.
static Task<bool> AnswerFalse() {
  co_await NextFrame();
  co_return false;
}

Task<bool> Animator::Play(std::string state, double from) {
  const int index = animation ? animation->FindState(state) : -1;
  if (index < 0) {
    Log(LogLevel::Warning, fmt::format("{} has no animation state '{}'", GetObject()->GetName(), state),
        this);
    return AnswerFalse();
  }
  Completion<bool> next(this, false);
  const Task<bool> answer = next.Answer();
  played = {size_t(index), std::clamp(from, 0.0, 1.0)};
  std::swap(ending, next);
  const int before = ++interruptions;
  if (!IsActive())
    Post([self = Ref<Animator>(this), before] {
      if (self && self->interruptions == before && !self->IsActive()) self->ending.Complete(false);
    });
  return answer;  // the one before hears that it was replaced, and may play in turn
}

std::string Animator::GetState() const {
  return current < 0 ? "" : animation->GetStates()[size_t(current)].Name;
}

void Animator::Set(std::string_view parameter, double value) {
  const int index = animation ? animation->FindParameter(parameter) : -1;
  if (index >= 0)
    values[size_t(index)] = value;
  else
    Log(LogLevel::Warning,
        fmt::format("{} has no animation parameter '{}'", GetObject()->GetName(), parameter), this);
}

std::vector<AnimationParameter> Animator::GetParameters() const {
  std::vector<AnimationParameter> all;
  if (animation) all = animation->GetParameters();
  for (size_t i = 0; i < all.size(); ++i) all[i].Value = values[i];
  return all;
}

void Animator::OnEnabled() {
  active.push_back(this);
}

void Animator::OnDisabled() {
  std::erase(active, Ref<Animator>(this));
  if (!isShowing) Interrupt();
}

void Animator::Interrupt() {
  ++interruptions;
  ending.Complete(false);
}

// ---- The frame

void Animator::StepAll() {
  const auto now = active;
  for (const Ref<Animator>& animator : now)
    if (animator && animator->IsActive()) animator->Guard([&] { animator->Step(); });
  BeginPlayed();
}

// Animators that others have played or shown in this frame begin before it shows their old state.
void Animator::BeginPlayed() {
  static constexpr int MOST_ROUNDS = 8;
  for (int round = 0; round < MOST_ROUNDS; ++round) {
    std::vector<Ref<Animator>> waiting;
    std::ranges::copy_if(active, std::back_inserter(waiting),
                         [](const Ref<Animator>& animator) { return animator && animator->played; });
    if (waiting.empty()) return;
    for (const Ref<Animator>& animator : waiting)
      if (animator && animator->IsActive()) animator->Guard([&] { animator->Step(); });
  }
}

const bool Animator::joined = Loop::Join(Loop::Stage::Animators, &Animator::StepAll) &&
                              Loop::Join(Loop::Stage::Layout, &Animator::BeginPlayed);

void Animator::Step() {
  static constexpr int MOST_CHANGES = 8;  // of state, in one frame
  const bool isFirst = std::exchange(steppedIn, FrameNumber()) != FrameNumber();
  double seconds = isFirst ? FrameTime() * speed : 0;
  for (int changes = 0; changes < MOST_CHANGES && GoOn(seconds); ++changes) {
  }
}

// Plays the present state for its part of the frame. True when another state follows.
bool Animator::GoOn(double& seconds) {
  if (played) {
    Begin(*std::exchange(played, std::nullopt));
    seconds = 0;
  }
  if (played) return IsActive();  // by who heard of the state
  if (current < 0) return false;
  const auto source = animation;  // what is called meanwhile may bring another
  const Animation::State& state = source->GetStates()[size_t(current)];
  if (const Animation::Way* way = FindWay(state.Leave)) {
    Take(*way);
    Interrupt();
    return IsActive();
  }
  const double share = ShareAfter(seconds);
  if ((share != progress || !isShown) && !MoveTo(share)) return IsActive() && played;
  if (share < 1) return false;
  const int before = interruptions;
  ending.Complete(true);
  if (before != interruptions || !IsActive()) return IsActive() && played;
  const Animation::Way* way = FindWay(state.Next);
  if (way) Take(*way);
  return way;
}

void Animator::Begin(Beginning beginning) {
  current = int(beginning.state);
  progress = beginning.from;
  isShown = false;
  const auto bound = states[beginning.state];
  nextEvent = bound->CallFrom(progress);
  for (const auto& track : bound->tracks) track->Begin();
  if (StateEntered.HasListeners()) StateEntered.Raise(GetState());
}

// Answers how far the state gets in this time, and leaves of the seconds what it doesn't need.
double Animator::ShareAfter(double& seconds) const {
  const Animation::State& state = animation->GetStates()[size_t(current)];
  if (state.Follow >= 0) return std::clamp(values[size_t(state.Follow)], 0.0, 1.0);
  const double left = (1 - progress) * state.Seconds;
  if (seconds < left - TINY) return progress + std::exchange(seconds, 0) / state.Seconds;
  seconds = std::max(0.0, seconds - left);
  return 1;
}

// Shows the state at this share and raises the calls on the way. False when a listener interrupts it.
bool Animator::MoveTo(double share) {
  const int before = interruptions;
  const auto bound = states[size_t(current)];
  if (share < progress) nextEvent = bound->CallFrom(share + TINY);
  progress = share;
  isShown = true;
  ShowAt(share);
  while (before == interruptions && nextEvent < bound->calls.size() &&
         bound->calls[nextEvent].at <= share + TINY)
    bound->calls[nextEvent++].event.Raise();
  return before == interruptions;
}

void Animator::ShowAt(double share) {
  const auto bound = states[size_t(current)];
  {
    const OnExit shown([this] { isShowing = false; });
    isShowing = true;
    for (const auto& track : bound->tracks) track->Show(share);
  }
  if (share < 1 && !IsActive()) Interrupt();  // a state may hide its animator at its end
}

const Animation::Way* Animator::FindWay(const std::vector<Animation::Way>& ways) const {
  const auto holds = [this](const Animation::Condition& condition) {
    const double value = values[condition.Parameter];
    const bool is = condition.Sign == '<'   ? value < condition.Than
                    : condition.Sign == '>' ? value > condition.Than
                                            : value == condition.Than;
    return is != condition.IsDenied;
  };
  const auto found = std::ranges::find_if(
      ways, [&](const Animation::Way& way) { return std::ranges::all_of(way.Conditions, holds); });
  return found == ways.end() ? nullptr : &*found;
}

// A trigger is used up when a state goes on by it.
void Animator::Take(const Animation::Way& way) {
  for (const Animation::Condition& condition : way.Conditions)
    if (animation->GetParameters()[condition.Parameter].Kind == AnimationParameter::Type::Trigger)
      values[condition.Parameter] = 0;
  Begin({way.State, 0});
}
}  // namespace Engine
