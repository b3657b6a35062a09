/*
 * Holds an object's position, rotation and scale within its parent, and works out its world
 * transform when asked. Setters that change a value mark this object and those below it as out of
 * date, and the next read rebuilds the transform from the parent's. If a guide is set, it gets to
 * settle the position before GetLocalPosition or GetWorld reads it.
 */
#include "engine/scene/Placement.h"

#include "engine/base/Changes.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
Vector3 Placement::GetLocalPosition() const {
  Settle();
  return position;
}

void Placement::SetLocalPosition(Vector3 value) {
  // Settled first, so that the new value is compared with the guide's latest place and not with an
  // outdated one.
  Settle();
  if (position == value) return;
  position = value;
  Changed();
  if (guide) guide->OnPlaced();
}

// Neither settles nor tells the guide, so a guide can store its result here without being called
// back.
void Placement::PlaceQuietly(Vector3 localPosition) {
  if (position == localPosition) return;
  position = localPosition;
  Changed();
}

void Placement::SetLocalRotation(const Quaternion& value) {
  if (rotation == value) return;
  rotation = value;
  Changed();
}

void Placement::SetLocalScale(Vector3 value) {
  if (value.Z == 0) value.Z = 1;
  if (scale == value) return;
  scale = value;
  Changed();
}

Vector3 Placement::GetPosition() const {
  return GetWorld().Origin;
}

void Placement::SetPosition(Vector3 value) {
  SetLocalPosition(object.parent ? object.parent->placement.GetWorld().Inward(value) : value);
}

Quaternion Placement::GetRotation() const {
  return object.parent ? object.parent->placement.GetRotation() * rotation : rotation;
}

void Placement::SetRotation(const Quaternion& value) {
  // World rotation is the parent's times the local one, so the parent's inverse goes on the left.
  SetLocalRotation(object.parent ? object.parent->placement.GetRotation().Inverse() * value : value);
}

Vector3 Placement::GetScale() const {
  return object.parent ? object.parent->placement.GetScale() * scale : scale;
}

void Placement::SetScale(Vector3 value) {
  // Within a parent scaled by 2, a world scale of 6 becomes a local 3. Within one scaled by 0 no
  // quotient exists, and the 6 is taken as it is.
  const auto share = [](double part, double whole) { return whole != 0 ? part / whole : part; };
  const Vector3 around = object.parent ? object.parent->placement.GetScale() : Vector3{1, 1, 1};
  SetLocalScale({share(value.X, around.X), share(value.Y, around.Y), share(value.Z, around.Z)});
}

void Placement::Turn(Vector3 axis, double degrees) {
  SetLocalRotation(rotation * Quaternion::Around(axis, degrees));
}

void Placement::LookAt(Vector3 point, Vector3 up) {
  const Vector3 forward = point - GetPosition();
  // A point at the object's own position gives no direction, so the rotation stays.
  if (forward != Vector3{}) SetRotation(Quaternion::Looking(forward, up));
}

Vector3 Placement::ToWorld(Vector3 point) const {
  return GetWorld().Outward(point);
}

Vector3 Placement::ToLocal(Vector3 point) const {
  return GetWorld().Inward(point);
}

const Transform& Placement::GetWorld() const {
  Settle();
  return PresentWorld();
}

const Transform& Placement::PresentWorld() const {
  if (isCurrent) return world;
  world = object.parent ? object.parent->placement.PresentWorld() : Transform();
  const bool isOnlyMoved = rotation == Quaternion() && scale == Vector3{1, 1, 1};  // as nearly everything is
  // Without rotation or scale of its own, the object keeps the parent's, and only the origin has
  // to be worked out.
  if (isOnlyMoved)
    world.Origin = world.Outward(position);
  else
    world = world.Of(Transform::From(position, rotation, scale));
  // The parent was made current just before. Invalidate relies on this when it stops at an object
  // that isn't current.
  isCurrent = true;
  return world;
}

std::uint64_t Placement::GetMoves() const {
  // Invalidate counts only objects that are current: three moves without a read in between add 1.
  GetWorld();  // so that the next change counts again
  return moves;
}

void Placement::CopyFrom(const Placement& other) {
  position = other.position;
  rotation = other.rotation;
  scale = other.scale;
  Changed();
}

Placement::Stand Placement::GetStand() const {
  return {GetPosition(), GetScale(), GetRotation(), guide ? std::optional(guide->GetExtent()) : std::nullopt};
}

void Placement::SetStand(const Stand& value) {
  SetRotation(value.Rotation);
  SetScale(value.Scale);
  if (value.Extent) guide->SetExtent(*value.Extent);
  // The position comes last: setting it settles the guide first, so what the new extent does to
  // the place is done by then.
  SetPosition(value.Position);
}

void Placement::Changed() {
  // Noted even if the object is out of date already, where Invalidate returns at once.
  NoteChange();
  Invalidate();
}

// Below an object that isn't current nothing else is: nobody has asked for a place there since it moved.
void Placement::Invalidate() {
  if (!isCurrent) return;
  isCurrent = false;
  ++moves;
  for (SceneObject* child : object.children) child->placement.Invalidate();
}
}  // namespace Engine
