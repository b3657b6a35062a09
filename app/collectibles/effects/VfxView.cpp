/*
 * Keeps a record for each effect of the parts that this view has lent to it. Initialize fills the
 * record, SetActive and GetTargets read it, and Cleanup removes it and takes the parts back. An
 * effect without a record has empty targets, so switching it or cleaning it up does nothing.
 */
#include "app/collectibles/effects/VfxView.h"

#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/collectibles/effects/ParticleVfxBinding.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(VfxView, FIELD(pairingKey), FIELD(useInstancedTransfers), FIELD(renderers), FIELD(graphics),
          FIELD(particlesSetters), FIELD(objects), FIELD(renderTextureController))

Ref<VfxView> VfxViewData::GetView(int channel, const std::string& pairingKey) const {
  // An empty key finds nothing, even if a view has an empty key too. Otherwise the first match in
  // the order of Details wins.
  if (pairingKey.empty()) return {};
  for (const VfxViewDetails& details : Details)
    for (const Ref<VfxView>& view : details.views)
      if (details.channel == channel && view && view->GetPairingKey() == pairingKey) return view;
  return {};
}

template <class T>
void VfxView::Lend(const std::vector<Ref<T>>& parts, std::vector<Ref<T>>& lent) const {
  for (const Ref<T>& own : parts) {
    if (!own) continue;
    const Ref<T> part = useInstancedTransfers ? Clone(own) : own;
    // This matters for shared parts: one that is listed twice, or lent again to the same effect,
    // is entered once. A clone is a new object, so it is always added.
    if (std::ranges::count(lent, part) == 0) lent.push_back(part);
    if (part != own) own.Show(false);
    // Scene objects have no such switch, so they show as soon as they are lent.
    if constexpr (std::derived_from<T, Component>) part->SetEnabled(false);
    part.Show();
  }
}

template <class T>
void VfxView::TakeBack(const std::vector<Ref<T>>& lent) const {
  // useInstancedTransfers must still be what it was when the parts were lent, or the view's own
  // parts would be destroyed here.
  for (const Ref<T>& part : lent) useInstancedTransfers ? part.Destroy() : part.Show(false);
}

void VfxView::Initialize(const Ref<CollectibleVfx>& vfx) {
  Targets& targets = targetsLookup[vfx];
  Lend(renderers, targets.Renderers);
  Lend(graphics, targets.Graphics);
  targets.Particles = particlesSetters;
  Lend(objects, targets.Objects);
}

VfxView::Targets VfxView::GetTargets(const Ref<CollectibleVfx>& vfx) const {
  // A lookup by find, unlike the [] in Initialize, leaves no empty record behind for an unknown
  // effect.
  const auto found = targetsLookup.find(vfx);
  return found == targetsLookup.end() ? Targets() : found->second;
}

void VfxView::SetActive(const Ref<CollectibleVfx>& vfx, bool active) {
  const Targets targets = GetTargets(vfx);
  for (const Ref<Mesh>& renderer : targets.Renderers) renderer.Try(&Mesh::SetEnabled, active);
  for (const Ref<Visual>& graphic : targets.Graphics) graphic.Try(&Visual::SetEnabled, active);
  for (const Ref<ParticleVfxBinding>& binding : targets.Particles) binding.Show(active);
  for (const Ref<SceneObject>& object : targets.Objects) object.Show(active);
}

void VfxView::Cleanup(const Ref<CollectibleVfx>& vfx) {
  // The copy is needed because the record is erased before its parts are taken back.
  const Targets targets = GetTargets(vfx);
  targetsLookup.erase(vfx);
  TakeBack(targets.Renderers);
  TakeBack(targets.Graphics);
  for (const Ref<ParticleVfxBinding>& binding : targets.Particles) binding.Show(false);
  TakeBack(targets.Objects);
}
}  // namespace Corvid
