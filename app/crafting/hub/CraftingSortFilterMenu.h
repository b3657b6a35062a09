// CraftingSortFilterMenu: which crafts the hub shows.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class HighlightToggle;
class PopupDropdown;

// The values, from All = 0, are the indices of the menu's options.
enum class CraftingFilter { All, Claimable, InProgress };

class CraftingSortFilterMenu final : public Component {
 public:
  // Raised with the new filter after the highlight has been set; OnCreated itself raises nothing.
  Engine::Event<CraftingFilter> UpdateSortFilter;

  void OnCreated() override;

 private:
  void OnValueChanged(int index);

  Ref<PopupDropdown> craftingFilterDropdown;
  Ref<HighlightToggle> sortFilterHighlight;
};
}  // namespace Corvid
