// SelectionSample: owns a selection panel as a side of a trade would, and shows what was accepted in a row.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardCounts;
class CollectiblePanel;
class CollectibleSelectionPanel;

class SelectionSample final : public Component {
 public:
  void OnStarted() override;

 private:
  void Accept(const CardCounts& chosen);
  void ShowAccepted();

  Ref<CollectibleSelectionPanel> panel;
  Ref<CollectiblePanel> row;
  std::vector<std::string> layouts;
  int most = 0;

  CollectibleModels accepted;
};
}  // namespace Corvid
