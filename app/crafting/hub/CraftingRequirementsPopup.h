// CraftingRequirementsPopup: what a recipe asks of the cards that go into it, against what the user has. It
// can start the craft.
#pragma once
#include "app/ui/popups/Popup.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class ComplexMeter;

struct CraftingRequirementsPopupData {
  std::string Title;
  std::string SearchText, RarityText, YearText;  // tags, parallels and years; empty: any
  int NumYears = 0;
  int NumOwned = 0, NumRequired = 0;
  bool IsLocked = false;
  Handler<void()> OnFusePressed;
  bool IsCraftable = false;  // the craft neither runs nor waits to be claimed

  bool CanCraft() const { return IsCraftable && NumOwned >= NumRequired; }
};

class CraftingRequirementsPopup final : public CancellablePopup {
 public:
  void Initialize(CraftingRequirementsPopupData data);

  void OnCreated() override;

 private:
  void OnCraft() { Answer(fuseAction); }

  Ref<SceneObject> SearchRoot, RarityRoot, YearRoot;
  Ref<Text> title, searchText, rarityText, yearText, yearHeaderText, requiredText;
  Ref<Button> craftButton;
  Ref<ComplexMeter> meter;
  Color requirementsMetColor, requirementsNotMetColor;

  Handler<void()> fuseAction;
};
}  // namespace Corvid
