/*
 * Fills the overlays that show a count, the kind of front, the store's status or a boost. A
 * layer's Init first sets its texts, colors and roots, and calls CollectibleLayer::Init last. That
 * order matters: the base attaches the widgets and decides at that moment which of them are
 * visible, judging by the roots that are active. The status layer leaves the switching of its
 * roots to CollectibleStatusView.
 */
#include "app/collectibles/cards/overlays/CollectibleFactLayers.h"

#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/contests/HeatIndexManager.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(CollectibleCountLayer, FIELD(countText), FIELD(countBackground), FIELD(myCountBackgroundColor),
          FIELD(otherUserCountBackgroundColor), BASE(CollectibleLayer))
COMPONENT(CollectibleTypeLayer, FIELD(awardRoot), FIELD(motionRoot), FIELD(parallaxRoot), FIELD(tiltRoot),
          FIELD(videoRoot), BASE(CollectibleLayer))
COMPONENT(CollectibleStatusView, FIELD(forSaleRoot), FIELD(soldOutRoot), FIELD(comingSoonRoot))
COMPONENT(CollectibleStatusLayer, FIELD(statusView), BASE(CollectibleLayer))
COMPONENT(CollectibleBoostLayer, FIELD(boostText), FIELD(heatRooster), FIELD(heatColorImages),
          BASE(CollectibleLayer))

void CollectibleCountLayer::Init(const Ref<OrderedAttachPanel>& panel, int count,
                                 bool showingMyCollectibleCount) {
  countBackground->SetColor(showingMyCollectibleCount ? myCountBackgroundColor
                                                      : otherUserCountBackgroundColor);
  // The number is shown as given, even 0 or 1; whether a count deserves a layer is decided by the
  // controller.
  countText->SetText(UIUtility::FormatNumber(count));
  CollectibleLayer::Init(panel);
}

void CollectibleTypeLayer::Init(const Ref<OrderedAttachPanel>& panel,
                                const std::set<TemplateEffectType>& effects) {
  // Each root is set either way, since a layer from the pool may still show the marks of its last
  // card. Several can show at once: a set of Motion and Award shows two.
  awardRoot.Show(effects.contains(TemplateEffectType::Award));
  motionRoot.Show(effects.contains(TemplateEffectType::Motion));
  parallaxRoot.Show(effects.contains(TemplateEffectType::Parallax));
  tiltRoot.Show(effects.contains(TemplateEffectType::Tilt));
  videoRoot.Show(effects.contains(TemplateEffectType::Video));
  CollectibleLayer::Init(panel);
}

void CollectibleStatusView::Init(std::string_view status) {
  // A status that equals none of the three hides all the roots, and TagIsVisible is then false.
  forSaleRoot.Show(status == AvailabilityState::ForSale);
  soldOutRoot.Show(status == AvailabilityState::SoldOut);
  comingSoonRoot.Show(status == AvailabilityState::ComingSoon);
}

bool CollectibleStatusView::TagIsVisible() const {
  const auto isShown = [](const Ref<SceneObject>& root) { return root && root->IsActive(); };
  return isShown(forSaleRoot) || isShown(soldOutRoot) || isShown(comingSoonRoot);
}

void CollectibleStatusLayer::Init(const Ref<OrderedAttachPanel>& panel, std::string_view status) {
  statusView->Init(status);
  CollectibleLayer::Init(panel);
}

void CollectibleBoostLayer::Init(const Ref<OrderedAttachPanel>& panel, double boost,
                                 const IHeatIndexTierInfo* tier) {
  Init(panel, Format("{0}", boost), tier);
}

void CollectibleBoostLayer::Init(const Ref<OrderedAttachPanel>& panel, const std::string& boost,
                                 const IHeatIndexTierInfo* tier) {
  // The "x" is added here for both overloads, so callers pass the bare number: "1.5" becomes
  // "1.5x".
  boostText->SetText(boost + "x");
  heatRooster.Show(tier);
  // Without a tier there is no color to take, so the images are left alone and only heatRooster is
  // hidden.
  if (tier)
    for (const Ref<Visual>& image : heatColorImages) image.Try(&Visual::SetColor, tier->GetColor());
  CollectibleLayer::Init(panel);
}
}  // namespace Corvid
