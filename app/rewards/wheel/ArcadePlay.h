// ArcadePlay: one play, from the request to the celebration. It ends also when its screen is gone: what was
// granted is celebrated, and nobody has to wait for the next play.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/Claim.h"
#include "app/rewards/wheel/ArcadeManager.h"

namespace Corvid {
class ArcadePlay : public Singleton<ArcadePlay> {
 public:
  // Shows the play's outcome before the celebration, which follows however that ends.
  using Reveal = Handler<Task<>(ArcadePlayResponse play)>;

  // Answers the place of the prize that was won.
  // None when the play has failed: then the user is told, and `onFailed` is called once they have read it.
  Task<std::optional<int>> Run(Reveal reveal, Handler<void()> onFailed);

 private:
  Task<std::optional<ClaimedReward>> Ask(std::shared_ptr<ArcadePlayResponse> answer,
                                         Handler<void()> onFailed);
};
}  // namespace Corvid
