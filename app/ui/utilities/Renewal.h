// Renewal: fetches anew what a screen shows, once the first of its moments has passed.
//
//   Renewal renewal{this};
//   renewal.After(GetEnds(products), loadingScreen, [this] { return FetchStore(); });
//
// Many moments at once start one fetch, also those through which the device has slept. It is silent, and
// repeated until it has come: see Owed.h. What was over before it was asked for starts none, so nothing is
// asked for again and again.
#pragma once
#include "app/net/Owed.h"
#include "app/ui/utilities/Countdown.h"

namespace Corvid {
class LoadingScreenController;

class Renewal {
 public:
  explicit Renewal(Object* owner);

  // Takes the place of former moments, and of the fetch that those have started: tell them with each new
  // answer. While the loading screen shows, which may be unset, the user's own fetch goes first.
  void After(const std::vector<DateTime>& moments, const Ref<LoadingScreenController>& loadingScreen,
             Owed::Try fetch);

 private:
  Countdown countdown;
  Owed renewed;
  DateTime regarded;  // what has passed until then is known; later moments may have passed during a fetch
};
}  // namespace Corvid
