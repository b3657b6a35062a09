/*
 * Describes a container's tabs and titles and sorts out which tabs exist. AddTab appends to four
 * lists together, so that one index serves them all. A tab's title is a text or a term key, and
 * each setter clears the other. NumberExistingTabs removes the tabs that are off and adapts the
 * starting position.
 */
#include "app/ui/navigation/LayoutTemplateData.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/text/TermLookup.h"

namespace Corvid {
void LayoutContainerData::AddTab(std::string displayTitle, std::string tooltipKey, bool enabled,
                                 std::optional<ActivityType> activityType) {
  tabTitles.push_back(std::move(displayTitle));
  sceneNames.push_back(std::move(tooltipKey));
  tabStates.push_back(enabled);
  tabActivities.push_back(activityType);
}

std::string LayoutTemplateMiddleSection::InitializationData::GetTitle() const {
  return titleKey.empty() ? title : TermLookup::Get(titleKey);
}

std::string LayoutTemplateMiddleSection::GetTitle() const {
  // The container's own title goes first. Otherwise the starting tab gives it, so the two starting
  // indices must lie within the lists.
  if (!layoutContainerData.title.empty() || initializationData.empty()) return layoutContainerData.title;
  return initializationData[size_t(startingUrlSceneIndex)][size_t(startingUrlCanvasIndex)].GetTitle();
}

void LayoutTemplateMiddleSection::InitializationData::SetTitle(std::string value) {
  titleKey.clear();
  title = std::move(value);
}

void LayoutTemplateMiddleSection::InitializationData::SetTitleKey(std::string value) {
  title.clear();
  titleKey = std::move(value);
}

FeatureState LayoutTemplateMiddleSection::InitializationData::GetFeatureState() const {
  return FeatureStateSettings::GetFeatureState(featureKey, FeatureState::On);
}

// Only the state On counts here, whereas NumberExistingTabs keeps every tab that isn't Off.
bool LayoutTemplateMiddleSection::HasTabThatIsOn() const {
  return std::ranges::any_of(initializationData, [](const std::vector<InitializationData>& tabs) {
    return std::ranges::count(tabs, FeatureState::On, &InitializationData::GetFeatureState) > 0;
  });
}

// Take the scenes [A off] and [B on, C on] with the start at (1, 1). A goes, and its empty scene
// with it; B gets number 0, C number 1, and the start becomes (0, 1).
void LayoutTemplateMiddleSection::NumberExistingTabs() {
  std::vector<std::vector<InitializationData>> existing;
  std::optional<std::pair<int, int>> start;
  int count = 0;
  for (int scene = 0; scene < std::ssize(initializationData); ++scene) {
    std::vector<InitializationData> kept;
    for (int canvas = 0; InitializationData & tab : initializationData[size_t(scene)]) {
      // The canvas counter also advances for tabs that are dropped, as the wanted position refers
      // to the old lists.
      const bool isWanted =
          std::pair(scene, canvas++) == std::pair(startingUrlSceneIndex, startingUrlCanvasIndex);
      const FeatureState state = tab.GetFeatureState();
      if (state == FeatureState::Off) continue;
      // The first tab that is On serves as the start until the wanted one, if it is On, replaces
      // it. The sizes are read before the tab is added, so they are its new position.
      if (state == FeatureState::On && (isWanted || !start)) start = {int(existing.size()), int(kept.size())};
      tab.tabIndex = count++;
      kept.push_back(std::move(tab));
    }
    if (!kept.empty()) existing.push_back(std::move(kept));
  }
  initializationData = std::move(existing);
  // If no tab is On, the start is (0, 0), even when the list has become empty.
  std::tie(startingUrlSceneIndex, startingUrlCanvasIndex) = start.value_or(std::pair(0, 0));
}
}  // namespace Corvid
