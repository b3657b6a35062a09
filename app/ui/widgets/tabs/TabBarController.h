// TabBarController: a strip of tabs that scrolls sideways and is built from a template. A click only tells
// the owner, who highlights the tab when it accepts the choice.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class BaseTabItem;
class ChosenMark;

class TabBarController : public Component {
 public:
  // The new tab stays hidden until SetInteractivityOfTab. The callback given last serves all tabs.
  void AddButton(std::string text, Handler<void(int)> onClick, const Ref<BaseTabItem>& buttonObj = {},
                 bool hideIfEmpty = false);
  void TabClicked(int index);
  void ForceClick(int index);

  virtual void HighlightTab(int index);
  virtual void SetInteractivityOfTab(int index, bool state);
  virtual bool GetnteractivityOfTab(int index) const;
  void SetCounterOfTab(int index, std::optional<int> counter);
  Ref<BaseTabItem> GetTabItem(int index) const;

 private:
  bool Has(int index) const { return index >= 0 && index < int(tabs.size()); }
  bool CheckIndex(int index, const char* answer) const;

  Ref<ScrollArea> scrollRect;
  Ref<SceneObject> content;
  Ref<BaseTabItem> defaultButton;
  Ref<ChosenMark> mark;  // slides to the highlighted tab

  std::vector<Ref<BaseTabItem>> tabs;
  Handler<void(int)> onClickedTab;
  int currentIndex = -1;
};
}  // namespace Corvid
