/*
 * Measures the surface's shape, chooses a length for each axis, and sets the object's rotation,
 * scale and position from these. It happens once for each call of Attach, so a later change of the
 * surface needs another call.
 */
#include "app/shelf/motion/BoundsScaler.h"

#include "engine/draw/space/TouchSurface.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(BoundsScaler, FIELD(bounds), FIELD(xType), FIELD(yType), FIELD(zType), FIELD(pivot), METHOD(Attach))

void BoundsScaler::Attach() {
  if (!bounds || !bounds->Shape) return;
  const Vector3 size = bounds->Shape->GetBounds({}).Size(), scale = ScaleFor(size);
  const Placement& box = bounds->GetObject()->GetPlacement();
  Placement& own = GetObject()->GetPlacement();
  own.SetRotation(box.GetRotation());
  own.SetLocalScale(scale);
  // With a size of 4, a scale of 2 and a pivot of 1, the centre moves by (4 - 2) * 0.5 = 1, which
  // makes the high sides meet. An axis that fills the box doesn't move.
  own.SetPosition(box.GetPosition() + (size - scale) * (pivot - Vector3{.5, .5, .5}));
}

Vector3 BoundsScaler::ScaleFor(Vector3 size) const {
  // UniformExclusive takes the common length without a say in it: Uniform axes of 3 and 5 beside
  // an exclusive one of 9 all become 5.
  const auto counted = [](Type type, double length) { return type == Type::Uniform ? length : 0; };
  const double uniform = std::max({counted(xType, size.X), counted(yType, size.Y), counted(zType, size.Z)});
  const auto along = [uniform](Type type, double length) {
    if (type == Type::None) return 1.;
    return type == Type::Stretch ? length : uniform;
  };
  return {along(xType, size.X), along(yType, size.Y), along(zType, size.Z)};
}
}  // namespace Corvid
