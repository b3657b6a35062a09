// RatingStars: shows a rating, and lets the user give one.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RatingStars : public Component {
 public:
  static constexpr int DEFAULT_RATING = 5;

  // Does what a tap on a star does: shows the rating and tells of it.
  void SetRating(int rating);
  Engine::Event<int> e_SetRatingInt;

  void SetStars(double rating);
  // Shows the rating, and how many users have rated.
  void SetRatingCount(double rating, int count);
  void TouchEnable(bool enable);

  void OnStarted() override;

 private:
  std::vector<Ref<Picture>> m_StarFills;
  Ref<Text> ratingCount;
  int m_NumStars = 5;
  bool m_DidInit = false;
};
}  // namespace Corvid
