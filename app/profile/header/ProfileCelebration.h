// ProfileCelebration: a short flourish in a header, such as the "+50" beside a balance that has grown.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileCelebration final : public Component {
 public:
  static constexpr const char* ANIM_STATE = "Play";

  // An empty text leaves the label as it is.
  void Play(const std::string& text);

 private:
  Ref<Animator> animator;
  Ref<Text> textField;  // may be unset
};
}  // namespace Corvid
