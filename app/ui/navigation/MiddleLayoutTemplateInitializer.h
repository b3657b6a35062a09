// MiddleLayoutTemplateInitializer: assembles a container screen. The container and the scenes of its tabs
// become one scene with a number of its own, which later goes as a whole; a fresh container is then loaded
// for the next screen.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/navigation/LayoutTemplateData.h"
#include "engine/scene/Component.h"

namespace Engine {
class Scene;
}

namespace Corvid {
class LayoutContainer;

class MiddleLayoutTemplateInitializer final : public Component,
                                              public IInitializer,
                                              public IEditableInitializer {
 public:
  // Loads a container ahead of need, unless one is waiting already.
  static Task<> LoadLayoutScene();
  // Gives this container, which has waited, a scene name of its own, and answers that name.
  std::string MakeSceneInstance();

  // Expects a LayoutTemplateMiddleSection. Later calls only bring the screen back in.
  void Initialize(const std::any& initializerData) override;
  // Leaving the screen is passed on to the views of the tabs, and so is the question whether it may be left.
  void TransitionOut() override;
  Task<bool> TryHaltAsync() override;

  // Done when every tab is there.
  const Task<>& WhenFilled() const { return filling; }
  // Done when every tab is there and the screen has entered.
  const Task<>& WhenAssembled() const { return assembly; }

 private:
  using Tab = LayoutTemplateMiddleSection::InitializationData;

  Task<> Assemble(LayoutTemplateMiddleSection section);
  Task<> QueueScenesToLoad(LayoutTemplateMiddleSection section);
  Task<> InitializeSceneCanvases(std::vector<Tab> tabs);
  void InitializeTab(const Tab& tab, const Ref<SceneObject>& view);

  Ref<LayoutContainer> layoutContainer;
  Ref<Scene> sceneInstance;
  std::vector<Ref<IInitializer>> featureInitializers;
  Task<> filling, assembly;
  bool scenePreviouslyInitialized = false;
};
}  // namespace Corvid
