// AppMark: the app's mark, a bird of two quarter discs and a beak.
#pragma once
#include "engine/ui/Visual.h"

namespace Corvid {
class AppMark : public Engine::Visual {
 protected:
  void Draw(Engine::Painter& painter) override;
};
}  // namespace Corvid
