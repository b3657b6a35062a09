// ForceUpdateComponent: the update screen, whose one button leads to the app's page in the store.
#include "app/core/config/GameConfig.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Corvid {
class ForceUpdateComponent : public Component {
 public:
  void OnCreated() override {
    Listen(forceUpdateButton->Clicked, &ForceUpdateComponent::OpenStore);
    forceUpdateBody->SetTerm("Common/UPDATE_REQUIRED_BODY_ANDROID");
    backKeyOff.emplace();
  }

 private:
  void OpenStore() { Browser::Open(GameConfig::GetForceUpdateUrl()); }

  Ref<Button> forceUpdateButton;
  Ref<Text> forceUpdateBody;
  std::optional<BackKeyOff> backKeyOff;  // it would reach the screen underneath
};

COMPONENT(ForceUpdateComponent, FIELD(forceUpdateButton), FIELD(forceUpdateBody))
}  // namespace Corvid
