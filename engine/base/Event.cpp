/*
 * Keeps authored listeners and those added by code, and calls them in that order on a raise. The
 * code's entries are in a shared vector, which a raise holds on to while it runs; whoever adds or
 * removes meanwhile works on a new one. Removal only empties an entry, and Renew later leaves the
 * empty ones out. Each entry has a number by which the End that Add returned finds it, even after
 * a renewal.
 */
#include "engine/base/Event.h"

#include <algorithm>

#include "engine/base/Errand.h"

namespace Engine {
struct AnyEvent::Entry {
  Listener listener;
  int number;
};

// Shared twice: the outer pointer is what Ends watch, the inner vector is what a running raise
// holds. Renew replaces only the inner one, so the Ends still reach the current entries.
AnyEvent::AnyEvent() : list(std::make_shared<Entries>(std::make_shared<std::vector<Entry>>())) {}
AnyEvent::AnyEvent(const AnyEvent& other) : AnyEvent() {
  authored = other.authored;
}
AnyEvent& AnyEvent::operator=(const AnyEvent& other) {
  authored = other.authored;
  return *this;
}
AnyEvent::~AnyEvent() = default;

int AnyEvent::CountListeners() const {
  const auto isThere = [](const auto& listener) { return bool(listener); };
  return int(std::ranges::count_if(authored, isThere, &AuthoredListener::target) +
             std::ranges::count_if(**list, isThere, &Entry::listener));
}

AnyEvent::End AnyEvent::AddOnce(Listener listener) {
  // A known listener keeps its place but gets a new number, so an End given out earlier finds
  // nothing any more. Closures equal nothing and would be added each time.
  const auto known = std::ranges::find(**list, listener, &Entry::listener);
  if (known == (*list)->end()) return Add(std::move(listener));
  known->number = ++lastNumber;
  return EndOfLast();
}

AnyEvent::End AnyEvent::Add(Listener listener) {
  // A full list is renewed rather than left to grow, which clears out dead entries. With 3 living
  // ones the new list has room for at least 7.
  if (list->use_count() > 1 || (*list)->size() == (*list)->capacity()) Renew(*list);
  (*list)->push_back({std::move(listener), ++lastNumber});
  return EndOfLast();
}

AnyEvent::End AnyEvent::EndOfLast() const {
  // The pointer is weak, so an End that is called after the event is gone does nothing.
  return [event = std::weak_ptr(list), number = lastNumber] {
    if (const auto open = event.lock())
      Drop(*open, [number](const Entry& entry) { return entry.number == number; });
  };
}

void AnyEvent::Remove(const Listener& listener) {
  Drop(*list, [&](const Entry& entry) { return entry.listener == listener; });
}

void AnyEvent::Clear() {
  Drop(*list, [](const Entry&) { return true; });
}

// A raise goes on through the list with which it began, so changes meanwhile need another list.
void AnyEvent::Renew(Entries& entries) {
  const auto isThere = [](const Entry& entry) { return bool(entry.listener); };
  auto next = std::make_shared<std::vector<Entry>>();
  next->reserve(2 * size_t(std::ranges::count_if(*entries, isThere)) + 1);
  std::ranges::copy_if(*entries, std::back_inserter(*next), isThere);
  entries = std::move(next);
}

void AnyEvent::Drop(Entries& entries, const std::function<bool(const Entry&)>& which) {
  // A use count above 1 means that a raise is reading this vector. It keeps the old one, and so
  // still calls what is removed here.
  if (entries.use_count() > 1) Renew(entries);
  std::vector<Listener> dropped;  // they die last: what closures hold may change this event again
  for (Entry& entry : *entries)
    if (which(entry)) dropped.push_back(std::exchange(entry.listener, {}));
}

// A listener that touches an absent reference ends alone. Any other error ends the raise.
template <class Call>
static void Guarded(const Call& call) {
  try {
    // The empty errand hides the raiser's from the listener. The raiser's returns afterwards, also
    // when the call throws.
    Errand::Run({}, call);
  } catch (const QuietEnd& end) {
    Log(LogLevel::Error, "A listener touched an absent " + std::string(end.Missing));
  }
}

void AnyEvent::Raise(Given arguments, Argument (*carried)(Given)) const {
  const auto now = *list;  // the event itself may be gone after the first call
  const auto authoredNow = authored;
  for (const AuthoredListener& listener : authoredNow) {
    // Tested right before each call, because an earlier listener may have destroyed this target.
    if (!listener.target || listener.target->WasDestroyed()) continue;
    // An argument fixed by content wins over the one that the raise carries.
    const bool hasFixed = !std::holds_alternative<std::monostate>(listener.fixed);
    Guarded([&] { listener.call(*listener.target, hasFixed ? listener.fixed : carried(arguments)); });
  }
  for (const Entry& entry : *now)
    if (entry.listener) Guarded([&] { entry.listener(arguments); });
}
}  // namespace Engine
