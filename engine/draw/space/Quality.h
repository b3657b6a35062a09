// Quality: how shadows are to be drawn in space. Lights throw none here, so it is kept without effect.
#pragma once
#include <boost/describe/enum.hpp>

namespace Engine {
BOOST_DEFINE_ENUM_CLASS(ShadowMode, None, Hard, Soft)

struct Quality {
  static inline ShadowMode Shadows = ShadowMode::None;
  static inline int ShadowCascades = 1;
  static inline double ShadowDistance = 20;
};
}  // namespace Engine
