// RedeemableView: a reward in three figures: its gems, coins and packs. What it has none of is hidden.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Redeemable;
class TextBlock;

class RedeemableView final : public Component {
 public:
  void Initialize(const Redeemable& redeemable);

 private:
  Ref<TextBlock> gemBlock, coinBlock, packBlock;
};
}  // namespace Corvid
