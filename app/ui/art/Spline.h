// Spline: a smooth path from the first of at least three objects to the last, bent towards those between.
// ParticleSplineFollower: leads an object along one, each time it becomes active.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Spline final : public Component {
 public:
  // Draws the path through where the controls stand now. Afterwards the path moves with the spline's object.
  void UpdateSpline();
  // The point at this share of the path's length, in the world. Without a path it is where the object stands.
  Vector3 GetPoint(double percentage) const;
  // Turns the places of controls on a canvas into anchors, so that they keep to the size of their parent.
  void FixAnchorPoints();

 private:
  void AddPoint(Vector3 point);

  std::vector<Ref<SceneObject>> controlPoints;
  int numberOfPoints = 20;  // for each bend

  std::vector<Vector3> points;    // in its own space
  std::vector<double> distances;  // of each, from the first
};

class ParticleSplineFollower final : public Component {
 public:
  Engine::Event<> OnStartJourney, OnUpdateJourney, OnEndJourney;

  // A journey that is still under way begins anew.
  void StartJourney() { routine.Start(&ParticleSplineFollower::Travel); }

  void OnEnabled() override { StartJourney(); }

 private:
  Task<> Travel();
  void ShowAt(const Ref<SceneObject>& traveller, double percentage) const;

  Ref<Spline> spline;
  double duration = 3;
  Ease::Type easing = Ease::Type::Linear;
  // for a journey that never ends: the traveller stands still while nobody can see it
  bool waitsUnseen = false;
  Ref<SceneObject> followObject;
  Ref<SceneObject> startObject, endObject;  // markers; may be unset

  Routine routine{this};
};
}  // namespace Corvid
