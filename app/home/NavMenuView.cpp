/*
 * Shows the tab bar and menu, and remembers which tab each open screen belongs to. The menu
 * toggle's changes go out as two events, on which NavMenuController adds and removes its back key
 * handler.
 */
#include "app/home/NavMenuView.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/ui/input/ComplexButton.h"
#include "app/ui/lists/widgets/NavMenuToggle.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
RECORD(NavMenuView::Place, FIELD(toggle), FIELD(scenes))
COMPONENT(NavMenuView, FIELD(homeButton), FIELD(collectionButton), FIELD(storeButton), FIELD(newTradeButton),
          FIELD(craftingButton), FIELD(awardsButton), FIELD(claimButton), FIELD(missionsButton),
          FIELD(contestsButton), FIELD(campaignButton), FIELD(collectorTimelineButton), FIELD(newsButton),
          FIELD(profileButton), FIELD(settingsButton), FIELD(launcherButton), FIELD(navMenuToggle),
          FIELD(places))

void NavMenuView::OnCreated() {
  Listen(navMenuToggle->OnToggled, &NavMenuView::OnMenuToggled);
}

void NavMenuView::OnMenuToggled(bool visible) {
  (visible ? OnShowNavMenu : OnHideNavMenu).Raise();
}

bool NavMenuView::ToggleNavMenuOff() {
  navMenuToggle->SetVisible(false);
  return true;
}

// Off hides the button, On shows it in full, and any other state leaves it visible but dimmed to
// 0.3 and not clickable. Every property is written on each call, so a button can change from any
// state to any other.
void NavMenuView::SetButtonState(const CustomButton& customButton, FeatureState featureState) {
  const Ref<SceneObject> whole = customButton.GetObject();
  const bool isOn = featureState == FeatureState::On;
  whole.Show(featureState != FeatureState::Off);
  whole->GetOrAdd<Group>()->SetOpacity(isOn ? 1 : TEMP_OFF_ALPHA);
  customButton.button->SetInteractable(isOn);
  customButton.rooster.Show(isOn);
}

// `openScreens` follows the path of open screens by name, each with its tab. Say screen A shows a
// store scene and is marked Store. If B opens on top with a scene of no place, it inherits Store.
// Going back to A finds its name, drops B and marks Store again.
void NavMenuView::MarkPlaceOf(int screens, const std::string& screen, const std::string& scene) {
  // With one screen or none left the old path no longer holds, and the next entry starts from the
  // first place. `places` must therefore not be empty.
  if (screens <= 1) openScreens.clear();
  const auto known = std::ranges::find(openScreens, screen, &OpenScreen::Name);
  if (known != openScreens.end())
    openScreens.erase(known + 1, openScreens.end());
  else
    openScreens.push_back({screen, openScreens.empty() ? places.front().toggle : openScreens.back().Place});
  // A scene listed by a place overrides the inherited tab. If several places list it, the last one
  // wins.
  for (const Place& place : places)
    if (std::ranges::count(place.scenes, scene) > 0) openScreens.back().Place = place.toggle;
  openScreens.back().Place->SetOn(true);
}
}  // namespace Corvid
