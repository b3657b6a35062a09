// UpdateProfileButton: makes the button beside it open a collector's page, as in posts and lists of likers.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class UpdateProfileButton final : public Component {
 public:
  void Init(std::string profileId) { userId = std::move(profileId); }

 private:
  void OnEnabled() override;
  void NavigateToProfile();

  std::string userId;
};
}  // namespace Corvid
