// CraftingConfirmationPanel: the chosen cards, once more before they are used up.
#pragma once
#include "app/collectibles/models/CardCounts.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionListController;

class CraftingConfirmationPanel final : public Component {
 public:
  // False when the user goes back.
  Task<bool> Confirm(CardCounts cards);

  void OnCreated() override;

 private:
  void OnCancelClicked() { answer.Complete(false); }
  void OnConfirmClicked() { answer.Complete(true); }

  Ref<CollectionListController> collectionList;
  Ref<Button> cancelButton, confirmButton;

  Completion<bool> answer{nullptr};
};
}  // namespace Corvid
