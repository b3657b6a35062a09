// Placement: where a scene object stands, within its parent and in the world.
#pragma once
#include <cstdint>
#include <optional>

#include "engine/base/math/Transform.h"

namespace Engine {
class SceneObject;

class Placement {
 public:
  explicit Placement(SceneObject& object) : object(object) {}
  Placement(const Placement&) = delete;

  Vector3 GetLocalPosition() const;
  void SetLocalPosition(Vector3 value);
  Quaternion GetLocalRotation() const { return rotation; }
  void SetLocalRotation(const Quaternion& value);
  Vector3 GetLocalScale() const { return scale; }
  void SetLocalScale(Vector3 value);  // a depth of 0 counts as 1

  Vector3 GetPosition() const;
  void SetPosition(Vector3 value);
  Quaternion GetRotation() const;
  void SetRotation(const Quaternion& value);
  Vector3 GetScale() const;
  void SetScale(Vector3 value);

  void Turn(Vector3 axis, double degrees);  // about its own axis
  void LookAt(Vector3 point, Vector3 up = {0, 1, 0});
  Vector3 ToWorld(Vector3 point) const;
  Vector3 ToLocal(Vector3 point) const;
  const Transform& GetWorld() const;
  // Grows whenever the object's place in the world changes.
  std::uint64_t GetMoves() const;

  // Computes a place in the placement's stead, as the layout's rectangle does. It is asked to settle the
  // place before that is read, and told when it is set.
  class Guide {
   public:
    virtual void Settle() = 0;
    virtual void OnPlaced() = 0;
    // How much room the object takes up. That stays when the object keeps its place in the world.
    virtual Vector2 GetExtent() const = 0;
    virtual void SetExtent(Vector2 value) = 0;

   protected:
    ~Guide() = default;
  };
  void SetGuide(Guide* value) { guide = value; }
  Guide* GetGuide() const { return guide; }
  void PlaceQuietly(Vector3 localPosition);
  Vector3 PresentPosition() const { return position; }
  const Transform& PresentWorld() const;

  void CopyFrom(const Placement& other);

  // What an object keeps in the world while it gets another parent.
  // Reading it settles the layout, whose hooks may do anything.
  struct Stand {
    Vector3 Position, Scale;
    Quaternion Rotation;
    std::optional<Vector2> Extent;
  };
  Stand GetStand() const;
  void SetStand(const Stand& value);

  // To be called when the parent has changed, or moved.
  void Invalidate();

 private:
  void Settle() const {
    if (guide) guide->Settle();
  }
  void Changed();

  SceneObject& object;
  Guide* guide = nullptr;
  Vector3 position, scale{1, 1, 1};
  Quaternion rotation;
  mutable Transform world;
  mutable bool isCurrent = false;
  std::uint64_t moves = 0;
};
}  // namespace Engine
