// TouchArea: takes touches all over its rectangle and draws nothing.
#pragma once
#include "engine/ui/Visual.h"

namespace Engine {
class TouchArea final : public Visual {
 private:
  void Draw(Painter&) override {}
};
}  // namespace Engine
