/*
 * Makes, fills and places the tabs of a bar and keeps track of which one is selected. Init adds
 * the tabs that are lacking, hides the surplus, lays out the rest and selects the start tab. A
 * click runs through the handler given in AddTab to TabClicked, which announces it and then calls
 * TabSelected, the same method that other code calls to select a tab. Tabs are kept for reuse, so
 * `tabs` may be longer than numTabs.
 */
#include "app/ui/lists/widgets/TabBar.h"

#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/widgets/figures/ActivityRooster.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/layout/Layout.h"

namespace Corvid {
COMPONENT(Tab, FIELD(button), FIELD(title), FIELD(icon), FIELD(highlight), FIELD(toggle),
          FIELD(activityRooster), FIELD(tabName), FIELD(defaultAlignmentDetails), FIELD(leftAlignmentDetails),
          FIELD(rightAlignmentDetails), FIELD(regularColor), FIELD(selectedColor), FIELD(changeColorOnSelect))
COMPONENT(TabBar, FIELD(direction), FIELD(spacing), FIELD(tab), FIELD(tabWindow), FIELD(tabPivot))

static void ShowAll(const std::vector<Ref<SceneObject>>& objects, bool on) {
  for (const Ref<SceneObject>& object : objects) object.Show(on);
}

void Tab::Init(int index, const Handler<void(int)>& clicked, AlignmentOptions alignment) {
  GetObject()->SetName(tabName + std::to_string(index));
  if (button) {
    // Cleared first, so that a tab initialized again doesn't report one click twice.
    button->Clicked.Clear();
    button->Clicked.Add(this, [clicked, index] { clicked(index); });
  }
  RefeshAlignmentObjects(alignment);
  activityRooster.Show(false);
}

void Tab::RefeshAlignmentObjects(AlignmentOptions alignment) {
  ShowAll(defaultAlignmentDetails, alignment == AlignmentOptions::None);
  ShowAll(leftAlignmentDetails, alignment == AlignmentOptions::Left);
  ShowAll(rightAlignmentDetails, alignment == AlignmentOptions::Right);
}

void Tab::SetTitle(const std::string& text) {
  RichTextExtensions::SetTextWithEvent(title, text);
}

void Tab::SetIcon(const Sprite& sprite) {
  icon.Try(&Picture::SetSprite, sprite);
  icon.Show(!sprite.IsEmpty());
}

void Tab::SetActivityType(std::optional<ActivityType> type) {
  // The type is set before the rooster is shown, so that it doesn't appear with its former one.
  if (activityRooster && type) activityRooster->SetRoosterType(*type);
  activityRooster.Show(type.has_value());
}

void Tab::SetSelected(bool selected) {
  highlight.Show(selected);
  toggle.Try(&Toggle::SetOn, selected);
  SetTabTextColor(selected);
}

void Tab::SetUsable(bool usable) {
  button.Try(&Control::SetInteractable, usable);
  toggle.Try(&Control::SetInteractable, usable);
}

void Tab::SetTabTextColor(bool selected) {
  if (!changeColorOnSelect) return;
  const Color color = selected ? selectedColor : regularColor;
  title->SetColor(color);
  icon.Try(&Picture::SetColor, color);
}

// Lets a list be shorter than the row of tabs. Only the upper end is checked, so callers must rule
// out a negative index themselves.
template <class T>
static T EntryOr(const std::vector<T>& entries, int index, T otherwise = {}) {
  return index < int(entries.size()) ? entries[size_t(index)] : otherwise;
}

void TabBar::Init(int startTab, const std::vector<bool>& tabStates, const std::vector<std::string>& tabTitles,
                  const std::vector<Sprite>& tabIcons,
                  const std::vector<std::optional<ActivityType>>& activityTypes) {
  using enum Tab::AlignmentOptions;
  // Even without titles one tab is made, so that the template is among the tabs and gets hidden
  // below like any surplus one.
  numTabs = int(tabTitles.size());
  while (int(tabs.size()) < std::max(numTabs, 1)) AddTab();
  const int last = int(tabs.size()) - 1;
  for (int index = 0; index <= last; ++index) {
    const Ref<Tab> next = tabs[size_t(index)];
    next->RefeshAlignmentObjects(last == 0 ? None : index == 0 ? Left : index == last ? Right : None);
    if (index < numTabs) {
      next->SetTitle(tabTitles[size_t(index)]);
      next->SetIcon(EntryOr(tabIcons, index));
      // Tabs past the end of activityTypes get an empty type, which hides the rooster left from an
      // earlier Init.
      next->SetActivityType(EntryOr(activityTypes, index));
      next->SetUsable(EntryOr(tabStates, index, true));
    }
    next.Show(index < numTabs);
  }
  FitTabs();
  TabSelected(startTab);
}

void TabBar::AddTab() {
  tabs.push_back(tabs.empty() ? tab : Clone(tab));
  // The tab is already in the list, so its index is the size less one. Its clicks report this
  // index from now on, so the order of `tabs` must not change.
  tabs.back()->Init(int(tabs.size()) - 1, {this, &TabBar::TabClicked}, Tab::AlignmentOptions::None);
}

void TabBar::FitTabs() {
  // The count is tested first: a resize may come before Init, when there is nothing to place and
  // the division below would be by zero.
  if (numTabs < 1 || tab->GetObject()->GetParent()->Get<Layout>()) return;
  const Axis axis = direction == Direction::Horizontal ? Axis::X : Axis::Y;
  Vector2 size = (tabWindow ? tabWindow : Rectangle::Of(*GetObject()))->GetSize();
  // A span of 320 with a spacing of 10 gives three tabs (320 - 20) / 3 = 100 each.
  const double span = Along(size, axis), length = (span - spacing * (numTabs - 1)) / numTabs;
  // Across the bar a tab keeps the full size of the window.
  Along(size, axis) = length;
  for (int index = 0; index < numTabs; ++index) {
    Rectangle& rectangle = *Rectangle::Of(*tabs[size_t(index)]->GetObject());
    // Places are the middles of the tabs, counted from the middle of the span: -110, 0 and 110 in
    // the example above.
    const double place = length / 2 + (length + spacing) * index - span / 2;
    rectangle.SetAnchorMin(tabPivot);
    rectangle.SetAnchorMax(tabPivot);
    rectangle.SetPivot(tabPivot);
    rectangle.SetSize(size);
    // Y grows upwards, so the sign is turned to put the first tab on top.
    rectangle.SetPosition(axis == Axis::X ? Vector2{place, 0} : Vector2{0, -place});
  }
}

void TabBar::EnableTab(int index, bool enabled) {
  if (index >= 0) EntryOr(tabs, index).Try(&Tab::SetUsable, enabled);
}

// An index that fits no tab, such as -1, leaves all of them deselected. The event is raised even
// then, and also when the tab was selected before.
void TabBar::TabSelected(int index) {
  // The new tab is selected first: a group of toggles keeps its last one on.
  if (index >= 0) EntryOr(tabs, index).Try(&Tab::SetSelected, true);
  for (int at = 0; const Ref<Tab>& other : tabs)
    if (at++ != index) other->SetSelected(false);
  tabSelected.Raise(index);
}

void TabBar::TabClicked(int index) {
  tabClicked.Raise(index);
  // A listener of tabClicked may have destroyed the bar, whose members must not be touched after
  // that.
  if (!IsGone()) TabSelected(index);
}
}  // namespace Corvid
