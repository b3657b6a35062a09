// The overlays that only tell something: copies, the kind of front, what the store does with the card, its
// boost.
#pragma once
#include <set>

#include "app/Corvid.h"
#include "app/collectibles/cards/TemplateEffectType.h"
#include "app/collectibles/cards/overlays/CollectibleLayer.h"
#include "engine/base/math/Color.h"

namespace Engine {
class Visual;
}

namespace Corvid {
struct IHeatIndexTierInfo;

class CollectibleCountLayer final : public CollectibleLayer {
 public:
  void Init(const Ref<OrderedAttachPanel>& panel, int count, bool showingMyCollectibleCount);

 private:
  Ref<Text> countText;
  Ref<Picture> countBackground;
  Color myCountBackgroundColor, otherUserCountBackgroundColor;
};

class CollectibleTypeLayer final : public CollectibleLayer {
 public:
  void Init(const Ref<OrderedAttachPanel>& panel, const std::set<TemplateEffectType>& effects);

 private:
  Ref<SceneObject> awardRoot, motionRoot, parallaxRoot, tiltRoot, videoRoot;
};

class CollectibleStatusView final : public Component {
 public:
  void Init(std::string_view status);
  bool TagIsVisible() const;

 private:
  Ref<SceneObject> forSaleRoot, soldOutRoot, comingSoonRoot;
};

class CollectibleStatusLayer final : public CollectibleLayer {
 public:
  void Init(const Ref<OrderedAttachPanel>& panel, std::string_view status);

 private:
  Ref<CollectibleStatusView> statusView;
};

class CollectibleBoostLayer final : public CollectibleLayer {
 public:
  // A mark for the card's heat shows only with a tier, which may be null.
  void Init(const Ref<OrderedAttachPanel>& panel, const std::string& boost, const IHeatIndexTierInfo* tier);
  void Init(const Ref<OrderedAttachPanel>& panel, double boost, const IHeatIndexTierInfo* tier);

 private:
  Ref<Text> boostText;
  Ref<SceneObject> heatRooster;
  std::vector<Ref<Visual>> heatColorImages;
};
}  // namespace Corvid
