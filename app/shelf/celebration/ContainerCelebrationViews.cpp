#include "app/shelf/celebration/ContainerCelebrationViews.h"

#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

RECORD(MaterialPair, FIELD(key), FIELD(material))
RECORD(ContainerCelebrationMaterialMap, FIELD(materials))
RECORD(TintGroup, FIELD(alpha), FIELD(tintableGraphics), FIELD(tintableParticles))
COMPONENT(ContainerCelebrationModel, FIELD(meshRenderer), FIELD(defaultTexture), FIELD(defaultMaterialKey),
          FIELD(materials))
COMPONENT(ContainerCelebrationRig, FIELD(attachPoints))
COMPONENT(ContainerCollectibleFx, FIELD(tintGroups))

std::shared_ptr<Material> ContainerCelebrationMaterialMap::Find(const std::string& key) const {
  const auto found = std::ranges::find(materials.rbegin(), materials.rend(), key, &MaterialPair::key);
  return found == materials.rend() ? nullptr : found->material;
}

void ContainerCelebrationModel::SetMaterial(const std::string& key) {
  if (const auto material = materials.Find(key)) return meshRenderer.Try(&Mesh::SetMaterial, 0, material);
  AppLog::LogWarning(Format("Could not find material with key [{0}], attempting to set to default", key));
  SetToDefaultMaterial();
}

void ContainerCelebrationModel::SetToDefaultMaterial() {
  if (materials.Find(defaultMaterialKey)) SetMaterial(defaultMaterialKey);
}

void ContainerCelebrationModel::SetTexture(const std::shared_ptr<Texture>& texture) {
  if (!meshRenderer) return;
  if (texture) return meshRenderer->OwnMaterial()->SetMainTexture(texture);
  AppLog::LogWarning("Texture is null, attempting to set to default");
  SetToDefaultTexture();
}

void ContainerCelebrationModel::SetToDefaultTexture() {
  if (defaultTexture) SetTexture(defaultTexture);
}

void ContainerCelebrationRig::AttachToPoint(const Ref<SceneObject>& view, int index) const {
  if (index < 0 || index >= std::ssize(attachPoints)) return AppLog::LogError("Invalid attach point index!");
  view->SetParent(attachPoints[index], Keep::Local);
}

void TintGroup::ApplyColor(const Color& color) const {
  const Color tint = color.WithOpacity(alpha);
  for (const Ref<Visual>& graphic : tintableGraphics) graphic.Try(&Visual::SetColor, tint);
  for (const Ref<Particles>& sparks : tintableParticles) sparks.Try(&Particles::SetStartColor, tint);
}

void ContainerCollectibleFx::SetColor(const Color& color) const {
  for (const TintGroup& group : tintGroups) group.ApplyColor(color);
}
}  // namespace Corvid
