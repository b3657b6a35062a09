// Event, EventOf: bases for events without data and for those that carry one model. Any struct will do too.
// Ready for events that are told by their class.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Event {};

template <class Model>
struct EventOf {
  Model model{};
};

class EventFactory {
 public:
  template <class TEvent, class Model>
  static TEvent Create(Model model) {
    TEvent event;
    event.model = std::move(model);
    return event;
  }
};

// Raised when the bridge to the push messages has started.
struct CloudMessagingStartupEvent : Event {};
}  // namespace Corvid
