// ChosenMark: the bar at the tab that is chosen. It slides over to the next one, and tabs that scroll
// bring that into sight.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/controls/Glide.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
class ChosenMark : public Component {
 public:
  // Only needed for tabs that are no toggles of a group.
  void SetChosen(Ref<SceneObject> tab) { chosenTab = std::move(tab); }

  void OnEnabled() override { isPlaced = false; }
  void OnLateFrame() override;

 private:
  struct Span {
    double Start = 0, Width = 0;  // from the left edge of what holds the bar
    bool operator==(const Span&) const = default;
  };
  Span FindChosen() const;
  void Reveal() const;

  Ref<ToggleGroup> group;
  Ref<SceneObject> chosenTab;
  Ref<Rectangle> bar;
  double width = 0;  // 0: as wide as the tab
  Span from, to;
  Glide way{"move"};  // from one to the other
  bool isPlaced = false;
};
}  // namespace Corvid
