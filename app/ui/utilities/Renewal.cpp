#include "app/ui/utilities/Renewal.h"

#include "app/core/time/DateTimeUtility.h"
#include "app/ui/screens/LoadingScreenController.h"

namespace Corvid {
// The servers' clock may be as much behind the app's. Whoever asks too soon gets the old things once more.
static constexpr TimeSpan CLOCK_DIFFERENCE = TimeSpan::FromSeconds(3);

static Task<bool> NotYet() {
  co_return false;
}

Renewal::Renewal(Object* owner) : countdown(owner), regarded(DateTimeUtility::UtcNow()) {}

void Renewal::After(const std::vector<DateTime>& moments, const Ref<LoadingScreenController>& loadingScreen,
                    Owed::Try fetch) {
  countdown.Stop();
  // The fetch that was started here calls this too, with its new moments. That must not end it: when its
  // answer was an old one, it is repeated.
  if (!Owed::IsSilent()) renewed.Forget();
  const DateTime since = std::exchange(regarded, DateTimeUtility::UtcNow());
  std::optional<DateTime> next;
  for (const DateTime moment : moments)
    if (moment > since) next = std::min(moment, next.value_or(moment));
  if (!next) return;
  countdown.Until(*next + CLOCK_DIFFERENCE, {}, [this, loadingScreen, fetch = std::move(fetch)] {
    Forget(renewed.Fetch([=, this] {
      if (loadingScreen && loadingScreen->IsLoading()) return NotYet();
      regarded = DateTimeUtility::UtcNow();
      return Owed::Silently(fetch);
    }));
  });
}
}  // namespace Corvid
