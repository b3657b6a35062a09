/*
 * Builds a flat card from two attach points, lays a tinted veil over it when it is marked, and
 * turns it over. BuildFaces fills the front, fills the back only if rotation is allowed, and then
 * sets the veil. Veil materials are copied and tinted through a cache that all these cards share.
 * A flip turns both sides at once and swaps which one is active when they stand edge-on.
 */
#include "app/collectibles/cards/views/TwoSidedUICollectibleView.h"

#include "app/core/config/ConfigManager.h"
#include "engine/base/Random.h"
#include "engine/base/Singleton.h"
#include "engine/draw/Material.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(TwoSidedUICollectibleView, FIELD(frontAttachPoint), FIELD(backAttachPoint), FIELD(disabledOverlays),
          FIELD(disabledOverlayColorName), FIELD(disabledOverlayBlurXName), FIELD(disabledOverlayBlurYName),
          BASE(MainCollectibleView))

namespace {
// Each material of a veil is tinted once, however many cards lie under it.
struct Veils : Singleton<Veils> {
  // Keyed by the untinted source. The map owns both materials, so a source stays alive and its key
  // stays valid.
  std::map<std::shared_ptr<Material>, std::shared_ptr<Material>> TintedCopies;
};
}  // namespace

void TwoSidedUICollectibleView::BuildFaces(const std::shared_ptr<CollectibleModel>& model,
                                           const CollectibleCreationData& data) {
  frontAttachPoint.Show();
  BuildFace(Side::Front, model, data.Size, frontAttachPoint);
  if (data.AllowRotation) {
    backAttachPoint.Show();
    BuildFace(Side::Back, model, data.Size, backAttachPoint);
  }
  ShowVeil();
}

void TwoSidedUICollectibleView::ShowVeil() {
  for (const Ref<Visual>& overlay : disabledOverlays) overlay.Show(IsMarked());
  // The exchange comes last, so the flag is set only once a marked card really gets its tint.
  // Later calls stop here, because the overlays then hold the copies, and looking those up would
  // tint a copy of a copy.
  if (!IsMarked() || disabledOverlayColorName.empty() || std::exchange(isVeilTinted, true)) return;
  for (const Ref<Visual>& overlay : disabledOverlays) {
    if (!overlay || !overlay->GetMaterial()) continue;
    // A reference into the map: a new key starts as null, and the assignment below fills the cache
    // itself.
    std::shared_ptr<Material>& copy = Veils::Instance()->TintedCopies[overlay->GetMaterial()];
    if (!copy) copy = Tinted(*overlay->GetMaterial());
    overlay->SetMaterial(copy);
  }
}

std::shared_ptr<Material> TwoSidedUICollectibleView::Tinted(const Material& source) const {
  static constexpr Color USUAL_TINT{0, 0, 0, 0.451f};
  const std::shared_ptr<Material> copy = source.Copy();
  copy->SetColor(
      disabledOverlayColorName,
      ConfigManager::TryGetColor(ConfigSection::Color, "UnownedCollectiblesMarkColor").value_or(USUAL_TINT));
  const auto blur = ConfigManager::TryGet<float>(ConfigSection::Config, "UnownedCollectiblesMarkBlur");
  if (blur && !disabledOverlayBlurXName.empty() && !disabledOverlayBlurYName.empty()) {
    // A configured blur of 0 turns the keyword off. With no configured value the copy keeps the
    // blur of its source.
    copy->SetKeyword("BLUR", *blur > 0);
    copy->SetNumber(disabledOverlayBlurXName, *blur);
    copy->SetNumber(disabledOverlayBlurYName, *blur);
  }
  return copy;
}

double TwoSidedUICollectibleView::BeginFlip(const CollectibleActionParams& parameters) {
  const double spread = parameters.GetParam<float>(CollectibleActionParams::ROTATE_RANDOM_SPEED).value_or(0);
  // A spread of 0.1 gives between 0.4 and 0.6 seconds, and a missing parameter gives exactly 0.5.
  return FLIP_DURATION + Random::Between(-spread, spread);
}

static void ShowSide(const Ref<SceneObject>& side, double yaw, bool isShown) {
  if (!side) return;
  Placement& placement = side->GetPlacement();
  const Vector3 angles = placement.GetLocalRotation().Euler();
  // Only the yaw is replaced, so a slant that the template gave the side about X or Z is kept.
  placement.SetLocalRotation(Quaternion::FromEuler({angles.X, yaw, angles.Z}));
  side->SetActive(isShown);
}

void TwoSidedUICollectibleView::ShowFlip(bool rotateFront, double step) {
  static constexpr double MID_ROTATION = 90;
  // Eases in and out: step 0.25 gives about 28 degrees, 0.5 gives 90 and 1 gives 180.
  const double angle = FLIPPED_ROTATION * step * step * (3 - 2 * step);
  const bool hasSwapped = angle >= MID_ROTATION;
  // The side coming in turns from 180 down to 0 while the other goes from 0 to 180. Step 1
  // therefore leaves one side facing the viewer and the other inactive, whatever was shown before.
  ShowSide(rotateFront ? frontAttachPoint : backAttachPoint, FLIPPED_ROTATION - angle, hasSwapped);
  ShowSide(rotateFront ? backAttachPoint : frontAttachPoint, angle, !hasSwapped);
}
}  // namespace Corvid
