// Small components that card art carries to colour or vary what it shows. Ready for cards with orbits,
// liquids or several surfaces.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Material;
class Mesh;
}  // namespace Engine

namespace Corvid {
// Colours and labels a marker that its animator leads round an orbit, and keeps it upright.
class FollowOrbitDisplay final : public Component {
 public:
  void OnStarted() override;
  void OnLateFrame() override;

 private:
  Color displayColor;
  std::string trackedObjectName;
  int trackedObjectNumber = 0;
  double trackedObjectSpeed = 1;  // the animator's "Direction"
  Ref<SceneObject> trackedObjectRoot;
  Ref<Picture> orbitPathImage, trackedObjectImage;
  Ref<Text> trackedObjectNameField, trackedObjectNumberField;
  Ref<Animator> orbitAnimator;
};

// Tells a mesh's look, as `_Plane`, the plane on which this object stands: its normal, and its distance.
class LiquidPlane final : public Component {
 public:
  void OnCreated() override;
  void OnFrame() override;

 private:
  Ref<Mesh> renderer;

  std::shared_ptr<Material> mat;
};

// Shows one of its surfaces while it is active. All of its kind take turns, so that neighbours differ.
class SurfaceEffectsRandomizer final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<Ref<SceneObject>> surfaces;

  static inline size_t displayIndex = 0;
};
}  // namespace Corvid
