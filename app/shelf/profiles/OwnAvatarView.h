// OwnAvatarView: keeps a profile header on the signed-in user. Ready for screens that show the user's own
// face.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileHeaderView;

class OwnAvatarView final : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  Ref<ProfileHeaderView> profileHeaderView;
};
}  // namespace Corvid
