// ProfileFollowScreenController: the screen around a list of collectors. The top band shows whose list it is.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileFollowController;

class ProfileFollowScreenController final : public Component, public IInitializer {
 public:
  struct ListTypeData {
    ListType listType = ListType::Following;
    std::vector<Ref<SceneObject>> objectsToShow, objectsToHide;  // for all other types the opposite
  };

  void Initialize(const std::any& initializerData) override;
  void TransitionOut() override;

 private:
  void OnCreated() override { Check(profileFollowController, "profileFollowController"); }
  void OnDisabled() override { canvasVisible = false; }
  void OnLateFrame() override;
  void SwitchObjects(ListType displayed) const;
  void OnCanvasBecameVisible();

  Ref<ProfileFollowController> profileFollowController;
  Ref<Canvas> canvas;
  std::vector<ListTypeData> listTypeMap;

  bool canvasVisible = false;
  std::optional<ProfileViewModel> profileViewModel;
};
}  // namespace Corvid
