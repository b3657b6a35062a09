// RateTradePopup: asks how the other collector of a trade was. It closes when that has been sent, or when the
// user would rather not say.
#pragma once
#include "app/Corvid.h"
#include "app/ui/popups/PopupPanel.h"

namespace Corvid {
class RatingStars;

class RateTradePopup final : public PopupPanel {
 public:
  void Initialize(std::string ofTrade, PopupCallback onDone);
  void SetRating(int stars) { rating = stars; }
  Task<> SendRatingToServer();

  void OnCreated() override;

 private:
  void OnConfirmClicked() { Forget(SendRatingToServer()); }
  void OnCancelClicked() { Answer(callback); }

  Ref<RatingStars> ratingStars;

  int rating = 5;
  std::string tradeId;
  PopupCallback callback;
  bool isSending = false;
};
}  // namespace Corvid
