/*
 * Passes the pack's tear, shine and shape to the value blocks of its two meshes. The setters store
 * their value and write it at once only while active; enabling writes whatever was stored
 * meanwhile.
 */
#include "app/rewards/celebration/stage/PackWrapper.h"

#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(PackWrapper, FIELD(lid), FIELD(body), FIELD(seam), FIELD(teeth), PROPERTY(Tear), PROPERTY(Shine))

void PackWrapper::SetTear(double value) {
  tear = value;
  if (IsActive()) ShowValues();
}

void PackWrapper::SetShine(double value) {
  shine = value;
  if (IsActive()) ShowValues();
}

void PackWrapper::ShowValues() {
  for (const Ref<Mesh>& part : {lid, body}) {
    if (!part->GetValues()) part->SetValues(std::make_shared<ValueBlock>());
    ValueBlock& values = *part->GetValues();
    // The one value that differs between the meshes: it tells the shared look which half it draws.
    values.SetNumber("_IsLid", part == lid);
    values.SetNumber("_Seam", seam);
    values.SetNumber("_Teeth", teeth);
    values.SetNumber("_Tear", tear);
    values.SetNumber("_Shine", shine);
  }
}
}  // namespace Corvid
