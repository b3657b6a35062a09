/*
 * Switches between the tooltip panels and keeps the state they share: the mode, the subscription
 * to navigation and the dimmed background. Each way of showing a tooltip first hides whatever is
 * up, then sets the mode and hands the data to its panel. CloseWithScreen therefore has to come
 * after the call that shows the tooltip, as hiding drops its subscription. HideTooltips works
 * silently, while OnHideTooltips also tells the listeners of OnHide.
 */
#include "app/ui/tooltips/TooltipManager.h"

#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "app/ui/tooltips/FullScreenTooltipPanel.h"
#include "app/ui/tooltips/TooltipBlueprint.h"
#include "app/ui/tooltips/TrackerTooltipPanel.h"
#include "engine/draw/space/Camera.h"
#include "engine/motion/Animate.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(TooltipManager, FIELD(fullScreenTooltipPanel), FIELD(trackerTooltipPanel), FIELD(guideTooltipPanel),
          FIELD(tooltipCamera), FIELD(sceneTooltipRoot), FIELD(dusk))

void TooltipManager::OnCreated() {
  HideTooltips();
  for (const Ref<SceneObject>& child : sceneTooltipRoot->GetChildren())
    sceneTooltipLookup[child->GetName()] = child->Get<TooltipBlueprint>();
}

void TooltipManager::ShowFullScreenTooltip(const TooltipData& data, TooltipDisplaySettings* settings,
                                           const std::string& title) {
  HideTooltips();
  mode = Mode::FullScreen;
  // A local will do for the default, since the settings aren't needed after the call.
  TooltipDisplaySettings withButton{.CloseModes = {TooltipDisplaySettings::CloseMode::Button}};
  fullScreenTooltipPanel->Show(data, settings ? settings : &withButton, title, "", false);
}

void TooltipManager::ShowTrackerTooltip(const TooltipData& data, TooltipDisplaySettings* settings,
                                        const std::optional<TrackerTooltipData>& tracked) {
  HideTooltips();
  mode = Mode::Tracked;
  if (trackerTooltipPanel) trackerTooltipPanel->Show(data, settings, tracked);
}

void TooltipManager::ShowGuideTooltip(const TooltipData& data, TooltipDisplaySettings* settings,
                                      const std::string& title, const std::string& subtitle,
                                      bool hasTemplate) {
  HideTooltips();
  mode = Mode::Guide;
  if (guideTooltipPanel) guideTooltipPanel->Show(data, settings, title, subtitle, hasTemplate);
}

void TooltipManager::CloseWithScreen() {
  // Goes through OnHideTooltips, so that OnHide's listeners also hear of a tooltip closed by
  // navigation.
  leaving = NavigationManager::BeginNavigatingEvent.Add(this, &TooltipManager::OnHideTooltips);
}

void TooltipManager::HideTooltips() {
  // Without this, a subscription made for the old tooltip would close the next one on navigation,
  // even if nobody had asked for that.
  leaving.Drop();
  fullScreenTooltipPanel.Try(&TooltipPanel::Hide);
  trackerTooltipPanel.Try(&TooltipPanel::Hide);
  guideTooltipPanel.Try(&TooltipPanel::Hide);
  mode = Mode::None;
}

void TooltipManager::OnHideTooltips() {
  HideTooltips();
  // Raised last, when the panels are hidden and the mode is None: a listener may open the next
  // tooltip at once without having it hidden again here.
  OnHide.Raise();
}

Subscription TooltipManager::KeepDim() {
  // A fade still under way would go on lowering the opacity and hide the dusk at its end.
  dusking.Stop();
  dusk->SetOpacity(1);
  dusk.Show();
  return Subscription([manager = Ref(this)] { manager.Try(&TooltipManager::EndDusk); });
}

// The dimming fades as fast as the next tooltip comes.
Task<> TooltipManager::FadeDusk() {
  const Motion fade = Theme::GetMotion("fade");
  // Time runs evenly here because the motion has its own curve: halfway through a fade of 0.4
  // seconds, it is asked for its value after 0.2.
  co_await Animate(
      fade.Seconds, Ease::Type::Linear,
      [fade, this](double share) { dusk->SetOpacity(1 - fade.After(share * fade.Seconds)); }, Clock::Real);
  dusk.Show(false);
}

// As with scenes, the common tooltip ("Store") serves an edition that has none of its own ("Tide-Store").
Ref<TooltipBlueprint> TooltipManager::SceneTooltip(const std::string& sceneName) const {
  // For "Tide-Store" the hyphen is at 4, so the second name is "Store". Without a hyphen, npos + 1
  // wraps round to 0 and the same name is looked up twice, which does no harm. Only the first
  // hyphen splits: "A-B-C" falls back to "B-C".
  for (const std::string& name : {sceneName, sceneName.substr(sceneName.find('-') + 1)})
    if (const auto found = sceneTooltipLookup.find(name); found != sceneTooltipLookup.end())
      return found->second;
  return {};
}

void TooltipManager::SetTooltipCameraDepth(double depth) {
  tooltipCamera->SetOrder(depth);
}
}  // namespace Corvid
