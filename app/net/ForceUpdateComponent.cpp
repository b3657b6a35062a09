// ForceUpdateComponent: the update screen, whose one button leads to the app's page in the store.
#include "app/core/config/GameConfig.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
class ForceUpdateComponent : public Component {
 public:
  void OnCreated() override {
    Listen(forceUpdateButton->Clicked, &ForceUpdateComponent::OpenStore);
    forceUpdateBody->SetTerm("Common/UPDATE_REQUIRED_BODY_ANDROID");
    backKeyOff.emplace();
    if (loadingScreenObject)
      loadingScreen = LoadingManager::Instance()->ShowTargetedLoadingScreen(loadingScreenObject,
                                                                            LoadingScreenType::Default);
  }
  void OnDestroyed() override {
    if (loadingScreen)
      LoadingManager::Instance().Try(&LoadingManager::HideTargetedLoadingScreen, loadingScreen,
                                     LoadingScreenType::Default);
  }

 private:
  void OpenStore() { Browser::Open(GameConfig::GetForceUpdateUrl()); }

  Ref<Button> forceUpdateButton;
  Ref<Text> forceUpdateBody;
  Ref<Rectangle> loadingScreenObject;  // may be unset
  Ref<SceneObject> loadingScreen;
  std::optional<BackKeyOff> backKeyOff;  // the back key would reach the screen underneath
};

COMPONENT(ForceUpdateComponent, FIELD(forceUpdateButton), FIELD(forceUpdateBody), FIELD(loadingScreenObject))
}  // namespace Corvid
