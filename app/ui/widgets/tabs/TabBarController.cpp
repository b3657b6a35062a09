/*
 * Builds a strip of tabs by cloning buttons, and keeps track of the current one. A click reaches
 * TabClicked, which darkens the old tab and tells the owner; the owner answers with HighlightTab,
 * which lights the new tab and moves the mark. A tab is known by its place in the list, so the
 * number given to its button must stay equal to that place.
 */
#include "app/ui/widgets/tabs/TabBarController.h"

#include "app/ui/kit/ChosenMark.h"
#include "app/ui/widgets/tabs/BaseTabItem.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {

COMPONENT(TabBarController, FIELD(scrollRect), FIELD(content), FIELD(defaultButton), FIELD(mark))

void TabBarController::AddButton(std::string text, Handler<void(int)> onClick,
                                 const Ref<BaseTabItem>& buttonObj, bool hideIfEmpty) {
  const Ref<BaseTabItem> tab = Clone(buttonObj ? buttonObj : defaultButton, content);
  // The size before the push is the new tab's index: the first tab gets 0.
  tab->Init(int(tabs.size()), std::move(text), {this, &TabBarController::TabClicked}, hideIfEmpty);
  tab.Show(false);
  tabs.push_back(tab);
  onClickedTab = std::move(onClick);
  scrollRect.Try(&ScrollArea::SetAt, Vector2{0, 0});
}

void TabBarController::TabClicked(int index) {
  if (index == currentIndex) return;
  if (Has(currentIndex)) tabs[currentIndex]->SetHighLighted(false);
  // Set before the callback, so that a HighlightTab for the same index from within it skips the
  // switch and only lights the tab.
  currentIndex = index;
  onClickedTab(index);
}

void TabBarController::ForceClick(int index) {
  if (Has(index) && index != currentIndex && tabs[index]->IsInteractable()) tabs[index]->ForceClick();
}

void TabBarController::HighlightTab(int index) {
  if (Has(index) && index != currentIndex) {
    if (Has(currentIndex)) tabs[currentIndex]->SetHighLighted(false);
    tabs[index]->SetInteractable(true);
    currentIndex = index;
  }
  // An index out of range lights the current tab again, or does nothing while the current index is
  // still -1.
  if (!Has(currentIndex)) return;
  tabs[currentIndex]->SetHighLighted(true);
  mark.Try(&ChosenMark::SetChosen, tabs[currentIndex]->GetObject());
}

bool TabBarController::CheckIndex(int index, const char* answer) const {
  if (!Has(index))
    Log(LogLevel::Error, Format("Index : {0} is out of range!! Returning {1}!!", index, answer), this);
  return Has(index);
}

Ref<BaseTabItem> TabBarController::GetTabItem(int index) const {
  return CheckIndex(index, "Null") ? tabs[index] : nullptr;
}

void TabBarController::SetInteractivityOfTab(int index, bool state) {
  const Ref<BaseTabItem> tab = GetTabItem(index);
  if (!tab) return;
  tab->SetInteractable(state);
  // A tab is hidden only if it is both barred and marked to hide; otherwise a barred tab stays in
  // sight.
  tab.Show(state || !tab->GetHideIfEmpty());
}

bool TabBarController::GetnteractivityOfTab(int index) const {
  return CheckIndex(index, "False") && tabs[index]->IsInteractable();
}

void TabBarController::SetCounterOfTab(int index, std::optional<int> counter) {
  GetTabItem(index).Try(&BaseTabItem::SetCounter, counter);
}
}  // namespace Corvid
