// OfferWallPopup: the offers of the local offer wall. There is nothing to install or to answer: a tap
// completes one.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
struct WallOffer {
  std::string Id, Title, Assignment;
  int Coins = 0;
};

class OfferRow final : public Component {
 public:
  void Initialize(WallOffer value);
  // The completion that the latest tap has begun, if any.
  const Task<>& GetCompletion() const { return completion; }

 private:
  Task<> Complete();

  Ref<Text> titleText, taskText, payText;
  Ref<Button> payButton;
  WallOffer offer;
  Task<> completion;
};

class OfferWallPopup final : public Popup {
 public:
  // Answers when the popup is gone, and the sandbox has answered for each offer that was tapped.
  Task<> Present(std::vector<WallOffer> offers);

 private:
  void OnClose();

  Ref<OfferRow> rowTemplate;
  Ref<Button> closeButton;
  std::vector<Ref<OfferRow>> rows;
  std::vector<AnyTask> completions;
  Completion<bool> closed{this, true};
};
}  // namespace Corvid
