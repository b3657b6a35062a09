// Placement: what stays where it is when it gets another parent.
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;

// Compares by the length of the difference, so rounding from the rotations may spread over all
// three axes. The failure message shows where a came out.
static void ExpectNear(Vector3 a, Vector3 b) {
  EXPECT_LT((a - b).Length(), 1e-9) << a.X << ", " << a.Y << ", " << a.Z;
}

TEST(Placement, KeepsItsPlaceInTheWorldOrWithinItsParent) {
  const auto table = SceneObject::Make("Table"), hand = SceneObject::Make("Hand");
  Placement &onTable = table->GetPlacement(), &inHand = hand->GetPlacement();
  onTable.SetLocalPosition({10, 5, 0});
  onTable.SetLocalRotation(Quaternion::Around({0, 0, 1}, 90));
  onTable.SetLocalScale({2, 2, 2});
  inHand.SetLocalPosition({-3, 1, 2});
  inHand.SetLocalRotation(Quaternion::FromEuler({20, 30, 40}));
  inHand.SetLocalScale({0.5, 0.5, 0.5});

  const auto card = SceneObject::Make("Card", table);
  Placement& place = card->GetPlacement();
  place.SetLocalPosition({1, 0, 0});
  const Vector3 corner = place.ToWorld({1, 2, 3});
  // {1, 2, 3} plus the card's {1, 0, 0} is {2, 2, 3}, doubled {4, 4, 6}, turned by 90 degrees {-4,
  // 4, 6}, and from the table's {10, 5, 0} it ends at {6, 9, 6}.
  ExpectNear(corner, {6, 9, 6});
  const auto moves = place.GetMoves();

  card->SetParent(hand, Keep::World);
  ExpectNear(place.ToWorld({1, 2, 3}), corner);
  ExpectNear(place.ToLocal(corner), {1, 2, 3});
  // The count of moves has to grow even though the card looks unmoved.
  EXPECT_GT(place.GetMoves(), moves);

  const Vector3 local = place.GetLocalPosition();
  card->SetParent(table, Keep::Local);
  ExpectNear(place.GetLocalPosition(), local);

  inHand.SetLocalScale({});  // hidden by an animation: whatever comes in stays sound
  card->SetParent(hand, Keep::World);
  inHand.SetLocalScale({1, 1, 1});
  // A scale of zero has no inverse. An infinite or undefined local value taken over then would
  // still be there once the hand has its size back.
  EXPECT_TRUE(std::isfinite(place.ToWorld({1, 2, 3}).Length()));
  Loop::End();
}
