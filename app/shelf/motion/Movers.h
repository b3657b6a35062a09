// Small components that content puts on an object to move or turn it. Ready for decoration that moves by
// itself.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/base/math/Quaternion.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct GyroscopeData;

// Slides its object into place from one side, by the object's own size, when that is first shown.
class SlideInAnimation final : public Component {
 public:
  enum class Side { Bottom, Top, Left, Right };
  BOOST_DESCRIBE_NESTED_ENUM(Side, Bottom, Top, Left, Right)

  void OnStarted() override;
  void OnFrame() override;

 private:
  double duration = 1;
  Side side = Side::Bottom;

  Vector3 start, home;
  double step = 1;
};

// Spins its object about the object's own z axis.
class RotationAnimation final : public Component {
 public:
  void OnFrame() override;

 private:
  bool clockwise = true;
  double speed = 45;  // degrees a second
};

// Tilts its object with the device.
class GyroRotation final : public Component {
 public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Follow(const GyroscopeData& sample);

  Vector3 axisWeight{1, 1, 1};

  Quaternion initRotation;
};

// Keeps its object upright, however the parents turn.
class AlignRotationToWorld final : public Component {
 public:
  void OnLateFrame() override;

 private:
  bool SnapRotationToWorld = false;
};
}  // namespace Corvid
