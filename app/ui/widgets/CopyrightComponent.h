// CopyrightComponent: shows the legal notice, with the present year.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CopyrightComponent : public Component {
 public:
  void OnCreated() override;
  void OnStarted() override;

 private:
  Ref<Text> copyrightText;
};
}  // namespace Corvid
