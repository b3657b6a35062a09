// MaintenanceModeComponent: the maintenance screen, whose one button leads to a page that tells more.
#include "app/core/text/TermLookup.h"
#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Button.h"

namespace Corvid {
class MaintenanceModeComponent : public Component {
 public:
  void OnCreated() override { Listen(faqButton->Clicked, &MaintenanceModeComponent::OpenFaq); }

 private:
  void OpenFaq() { Browser::Open(TermLookup::Get("Game/MAINTANANCE_MODE_FAQ")); }

  Ref<Button> faqButton;
};

COMPONENT(MaintenanceModeComponent, FIELD(faqButton))
}  // namespace Corvid
