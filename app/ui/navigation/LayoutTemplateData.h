// LayoutTemplateData: what the three bands show while a container screen is up. LayoutDefinitions makes them.
#pragma once
#include <any>

#include "app/Corvid.h"
#include "app/core/settings/ActivityType.h"
#include "app/profile/ProfileViewModel.h"
#include "app/ui/navigation/LayoutModes.h"
#include "app/ui/navigation/NavigationOptions.h"

namespace Corvid {
class UrlBuilder;
enum class FeatureState;

struct LayoutTemplateTopSection {
  Corvid::DisplayMode DisplayMode = Corvid::DisplayMode::Small;
  Corvid::ProfileViewModel ProfileViewModel;  // unless given, the signed-in user
};

// The container's header and tabs.
struct LayoutContainerData {
  void AddTab(std::string displayTitle, std::string tooltipKey, bool enabled,
              std::optional<ActivityType> activityType);

  HeaderMode headerMode = HeaderMode::Default;
  std::string title;  // empty: that of the first tab
  bool showFrame = true, showBackButton = true, showSettingsButton = false, showTooltip = true,
       showTitle = true;
  std::optional<ActivityType> activity;  // the badge beside the title
  std::string analyticsEventTracker;     // sent by the settings button

  // These lists have an entry for each tab. They are filled in when the screen arrives.
  std::vector<std::string> tabTitles;
  std::vector<std::string> sceneNames;  // the keys of their tooltips
  std::vector<bool> tabStates;          // false: shown, but off for now
  std::vector<std::optional<ActivityType>> tabActivities;
  int startingTab = 0;
};

struct LayoutTemplateMiddleSection {
  // One tab, with the record that its view is opened with.
  struct InitializationData {
    std::string GetTitle() const;
    void SetTitle(std::string value);
    void SetTitleKey(std::string value);
    FeatureState GetFeatureState() const;

    std::shared_ptr<UrlBuilder> url;
    std::any initializationData;  // for its view
    ArrivalCallback callback;
    std::string tooltipKey;  // empty: the name of its scene
    int tabIndex = 0;
    std::string featureKey;
    std::optional<ActivityType> activityType;
    std::string titleKey;
    std::string title;  // when there is no key
  };

  bool HasTabThatIsOn() const;
  // The title in the present language: the screen's own, or that of the starting tab.
  std::string GetTitle() const;
  // Drops the tabs of features that are off, and numbers the rest. Unless the starting tab is on, the first
  // tab that is takes its place.
  void NumberExistingTabs();

  // One list for each scene, in the order of loading, with the tabs whose views that scene holds.
  std::vector<std::vector<InitializationData>> initializationData;
  LayoutContainerData layoutContainerData;
  int startingUrlSceneIndex = 0, startingUrlCanvasIndex = 0;
  std::string transitionInAnimationName;  // set on arrival
};

struct LayoutTemplateBottomSection {
  bool visible = true;
};

struct LayoutTemplateData {
  LayoutTemplateTopSection topSection;
  LayoutTemplateMiddleSection middleSection;
  LayoutTemplateBottomSection bottomSection;
};
}  // namespace Corvid
