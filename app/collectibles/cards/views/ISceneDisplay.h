// ISceneDisplay: what a screen needs to show a card in space.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
class CollectibleRenderTextureController;

// The cameras are for the card's own screen, for the card alone and large, and for a celebration.
BOOST_DEFINE_ENUM_CLASS(SceneCameraType, Cdv, Theater, Redemption)

class ISceneDisplay {
 public:
  virtual Ref<Animator> GetViewAnimator() const = 0;
  // The camera is switched off, and placed so that it frames the card.
  // Null, and logged, when the template has none.
  virtual Ref<Camera> GetSceneCamera(SceneCameraType type) = 0;
  // These controllers need to be told which camera the user looks through.
  virtual const std::vector<Ref<CollectibleRenderTextureController>>& GetRT_Controllers() const = 0;

 protected:
  ~ISceneDisplay() = default;
};
}  // namespace Corvid
