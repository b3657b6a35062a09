/*
 * Puts a container screen together inside a numbered scene of its own. MakeSceneInstance moves the
 * waiting container there; the first Initialize then starts Assemble, which gives the container
 * its titles and loads the scenes of the tabs one after another, merging each into that numbered
 * scene. The scene must therefore exist before the first tab has loaded. Initializers returned by
 * the tabs' views gather in featureInitializers, which TransitionOut and TryHaltAsync walk later.
 */
#include "app/ui/navigation/MiddleLayoutTemplateInitializer.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/SceneNames.h"
#include "app/core/log/AppLog.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/SceneObjectScanner.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/base/Singleton.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(MiddleLayoutTemplateInitializer, FIELD(layoutContainer))

namespace {
// Shared by all containers, so that two of them on the back stack do not get the same scene name.
struct SceneInstances : Singleton<SceneInstances> {
  int sceneCounter = 0;
};
}  // namespace

Task<> MiddleLayoutTemplateInitializer::LoadLayoutScene() {
  co_await Scenes::Load(SceneNames::MiddleLayoutContainer);
}

std::string MiddleLayoutTemplateInitializer::MakeSceneInstance() {
  const std::string waiting = SceneNames::MiddleLayoutContainer;
  // The waiting name stays as the prefix, and the first instance ends in 0.
  // NavigationManager::SetSceneCamerasAndCanvases knows a container by that prefix.
  sceneInstance = Scenes::Make(waiting + std::to_string(SceneInstances::Instance()->sceneCounter++));
  Scenes::Merge(Scenes::Get(waiting), sceneInstance);
  return sceneInstance->GetName();
}

void MiddleLayoutTemplateInitializer::Initialize(const std::any& initializerData) {
  const auto* section = OpeningRecord<LayoutTemplateMiddleSection>(initializerData);
  if (!section) return;
  // The flag is set and its old value tested in one step: only the first call reaches Assemble, as
  // the tabs must not be loaded twice.
  if (std::exchange(scenePreviouslyInitialized, true)) {
    layoutContainer->UpdateBackButton(NavigationManager::Instance()->CanNavigateBack());
    return Forget(layoutContainer->PlayTransition(section->transitionInAnimationName));
  }
  assembly = Assemble(*section);
}

// A container without a title of its own takes that of its first tab.
static LayoutContainerData WithTabs(const LayoutTemplateMiddleSection& section) {
  LayoutContainerData data = section.layoutContainerData;
  for (const auto& tabs : section.initializationData)
    for (const auto& tab : tabs)
      data.AddTab(tab.GetTitle(), tab.tooltipKey.empty() ? tab.url->GetSceneName() : tab.tooltipKey,
                  tab.GetFeatureState() == FeatureState::On, tab.activityType);
  // Without tabs, front() and the two indices below would have nothing to point at.
  if (data.tabTitles.empty()) return data;
  if (data.title.empty()) data.title = data.tabTitles.front();
  data.startingTab =
      section
          .initializationData[size_t(section.startingUrlSceneIndex)][size_t(section.startingUrlCanvasIndex)]
          .tabIndex;
  return data;
}

template <class T>
static void MoveToFront(std::vector<T>& items, int index) {
  // Only the range up to the item turns, so the others keep their order: with index 2, A B C D
  // becomes C A B D. The index must be that of an existing item.
  std::rotate(items.begin(), items.begin() + index, items.begin() + index + 1);
}

// The tabs load while the screen enters.
Task<> MiddleLayoutTemplateInitializer::Assemble(LayoutTemplateMiddleSection section) {
  // Has to come first: the titles, the starting tab and the order of loading all rest on the
  // numbers and indices settled here.
  section.NumberExistingTabs();
  layoutContainer->Init(WithTabs(section));
  // Reads the animation name before the next line moves the section away.
  const Task<> entry = layoutContainer->PlayTransition(section.transitionInAnimationName);
  filling = QueueScenesToLoad(std::move(section));
  co_await filling;
  co_await LoadLayoutScene();
  co_await entry;
}

// The starting tab is loaded first, so that the screen enters filled.
Task<> MiddleLayoutTemplateInitializer::QueueScenesToLoad(LayoutTemplateMiddleSection section) {
  std::vector<std::vector<Tab>> scenes = std::move(section.initializationData);
  if (!scenes.empty()) {
    MoveToFront(scenes, section.startingUrlSceneIndex);
    MoveToFront(scenes.front(), section.startingUrlCanvasIndex);
  }
  for (const std::vector<Tab>& tabs : scenes) co_await InitializeSceneCanvases(tabs);
}

Task<> MiddleLayoutTemplateInitializer::InitializeSceneCanvases(std::vector<Tab> tabs) {
  // The tabs of one list share a scene, so the first one's url is enough to load it. The list must
  // not be empty.
  const Ref<Scene> scene = co_await Scenes::Load(tabs.front().url->GetScene());
  if (!scene) co_return;
  // Finds the scene by its name, so this is done before the merge below hands its objects to
  // sceneInstance.
  NavigationManager::SetSceneCamerasAndCanvases(scene->GetName(), true);
  for (const Tab& tab : tabs)
    if (const Ref<SceneObject> view = SceneObjectScanner(*tab.url).FindDesiredSceneObject())
      InitializeTab(tab, view);
  Scenes::Merge(scene, sceneInstance);
}

// A view that fails costs only its own tab.
void MiddleLayoutTemplateInitializer::InitializeTab(const Tab& tab, const Ref<SceneObject>& view) {
  const Ref<Canvas> canvas = view->GetAbove<Canvas>(Inactive::Too);
  Guard([&] {
    if (const Ref<IInitializer> initializer =
            tab.url->InitializeFeature(view, tab.initializationData, tab.callback))
      featureInitializers.push_back(initializer);
  });
  // The feature may have been initialized by now: a missing canvas skips only the hand-over to the
  // container.
  if (!canvas) return AppLog::LogError("Canvas not found when navigating to " + tab.url->GetUrl());
  Guard([&] { layoutContainer->AddContent(canvas, tab.url, tab.tabIndex); });
}

void MiddleLayoutTemplateInitializer::TransitionOut() {
  for (const Ref<IInitializer>& initializer : featureInitializers)
    initializer.Try(&IInitializer::TransitionOut);
}

Task<bool> MiddleLayoutTemplateInitializer::TryHaltAsync() {
  // Views are asked in turn, and the first refusal ends the round, so those after it are not
  // asked. Views that are not editable have no say.
  for (const Ref<IInitializer>& initializer : featureInitializers)
    if (const auto editable = initializer.As<IEditableInitializer>())
      if (!co_await editable->TryHaltAsync()) co_return false;
  co_return true;
}
}  // namespace Corvid
