// MaintenanceModeComponent: the maintenance screen, whose one button leads to a page that tells more.
#include "app/core/text/TermLookup.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
class MaintenanceModeComponent : public Component {
 public:
  void OnCreated() override {
    Listen(faqButton->Clicked, &MaintenanceModeComponent::OpenFaq);
    backKeyOff.emplace();
  }

 private:
  void OpenFaq() { Browser::Open(TermLookup::Get("Game/MAINTANANCE_MODE_FAQ")); }

  Ref<Button> faqButton;
  std::optional<BackKeyOff> backKeyOff;  // the back key would reach the screen underneath
};

COMPONENT(MaintenanceModeComponent, FIELD(faqButton))
}  // namespace Corvid
