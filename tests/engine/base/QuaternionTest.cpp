// Rotations and their Euler angles.
#include <gtest/gtest.h>

#include "engine/base/math/Quaternion.h"

namespace Engine {
namespace {
// Compares plain numbers, so 359.9999999 is not near 0. Expected angles must be written in the
// range that Euler returns.
void ExpectNear(Vector3 actual, Vector3 expected) {
  EXPECT_LT((actual - expected).Length(), 1e-6) << actual.X << " " << actual.Y << " " << actual.Z;
}
}  // namespace

TEST(Quaternion, EulerAnglesBothWays) {
  for (const Vector3 degrees :
       {Vector3{0, 0, 0}, {10, 20, 30}, {300, 200, 359}, {80, 0, 180}, {0, 270, 0}, {90, 30, 0}})
    ExpectNear(Quaternion::FromEuler(degrees).Euler(), degrees);
  ExpectNear(Quaternion::FromEuler({0, 0, -90}).Euler(), {0, 0, 270});
  // At an X of 90 the Y and Z turns share one axis and only their difference is left: 40 - 15 = 25
  // goes to Y, and Z is 0.
  ExpectNear(Quaternion::FromEuler({90, 40, 15}).Euler(), {90, 25, 0});
}

TEST(Quaternion, TurnsPoints) {
  const Quaternion quarter = Quaternion::Around({0, 0, 1}, 90);
  ExpectNear(quarter * Vector3{1, 0, 0}, {0, 1, 0});
  ExpectNear(quarter.Inverse() * (quarter * Vector3{1, 2, 3}), {1, 2, 3});
  // Shows the order of turns: Z first takes the X axis to Y, then X takes it to Z. The other order
  // would end at Y.
  ExpectNear(Quaternion::FromEuler({90, 0, 90}) * Vector3{1, 0, 0}, {0, 0, 1});
  // Includes straight up and down, where a fixed upward direction gives no sideways one, and a
  // vector that isn't of length 1.
  for (const Vector3 forward : {Vector3{1, 0, 0}, {0, 0, -1}, {0, 1, 0}, {0, -1, 0}, {-3, 2, -1}})
    ExpectNear(Quaternion::Looking(forward) * Vector3{0, 0, 1}, forward.Normalised());
}

TEST(Quaternion, BlendsTheShorterWayAndBeyondItsEnds) {
  // The short way is 20 degrees through 0, not 340 back. Half of it ends at 0, and one and a half
  // times it at 350 + 30, which is 20.
  const Quaternion from = Quaternion::Around({0, 0, 1}, 350), to = Quaternion::Around({0, 0, 1}, 10);
  ExpectNear(Mix(from, to, 0.5).Euler(), {0, 0, 0});
  const double beyond = Mix(from, to, 1.5).Euler().Z;
  EXPECT_TRUE(beyond > 19 && beyond < 21) << beyond;
}
}  // namespace Engine
