/*
 * Both components work out their target anew from the size of their own object, at the start and
 * at each resize, and keep no result in between. The clamp changes the target's layout size and
 * centres it, while the scaler leaves the layout alone and writes a local scale.
 */
#include "app/shelf/layout/AspectRatio.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AspectRatioClamp, FIELD(targetTransform), FIELD(ratio), FIELD(clamp))
COMPONENT(AspectRatioScaler, FIELD(targetTransform), FIELD(ReferenceSize, "referenceSize"), FIELD(direction),
          FIELD(useMinScaleClamp), FIELD(minScaleClamp), FIELD(useMaxScaleClamp), FIELD(maxScaleClamp))

void AspectRatioClamp::Refresh() {
  if (!targetTransform) return;
  if (targetTransform->GetObject() == GetObject())
    return AppLog::LogWarning("Target transform must be a child!");
  const Vector2 room = Rectangle::Of(*GetObject())->GetSize();
  Vector2 size = room;
  // Max cuts the width: with a ratio of 2, room of 300 by 100 gives min(300, 200), so the target
  // is 200 by 100.
  if (clamp == ClampType::Max) size.X = std::min(room.X, room.Y * ratio);
  // Min cuts the height instead: a ratio of 2 in room of 100 by 100 leaves 100 by 50. A ratio of 0
  // would divide by zero, so it changes nothing.
  if (clamp == ClampType::Min && ratio > 0) size.Y = std::min(room.Y, room.X / ratio);
  targetTransform->SetAnchorMin({0, 0});
  targetTransform->SetAnchorMax({1, 1});
  targetTransform->SetPivot({0.5, 0.5});
  // The anchors span the whole object, so the size is given as a difference: 200 in room of 300 is
  // -100.
  targetTransform->SetExtraSize(size - room);
  targetTransform->SetPosition({});
}

void AspectRatioScaler::OnResized() {
  if (!targetTransform) return;
  // A single direction sets both axes from one scale, which keeps the target's shape; Both lets
  // each axis scale by itself.
  targetTransform->GetPlacement().SetLocalScale(
      {GetScale(direction == Direction::Vertical ? Axis::Y : Axis::X),
       GetScale(direction == Direction::Horizontal ? Axis::X : Axis::Y), 1});
}

double AspectRatioScaler::GetScale(Axis axis) const {
  const double reference = Along(ReferenceSize, axis);
  double scale = reference > 0 ? Along(Rectangle::Of(*GetObject())->GetSize(), axis) / reference : 1;
  if (useMinScaleClamp) scale = std::max(scale, minScaleClamp);
  // The upper clamp comes last, so it wins if the two limits cross.
  return useMaxScaleClamp ? std::min(scale, maxScaleClamp) : scale;
}
}  // namespace Corvid
