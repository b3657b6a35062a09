/*
 * Fills the three figures from one redeemable; when that has no data, a warning is logged and the
 * figures stay as they were.
 */
#include "app/rewards/panel/RedeemableView.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/Redeemable.h"
#include "app/ui/widgets/figures/TextBlock.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RedeemableView, FIELD(gemBlock), FIELD(coinBlock), FIELD(packBlock))

static constexpr char PACK_PREFIX[] = "x";

void RedeemableView::Initialize(const Redeemable& redeemable) {
  if (!redeemable.Data) return AppLog::LogWarning("Trying to initialize with invalid redeemable");
  gemBlock->SetValue(redeemable.GetGems(), "", true, true);
  coinBlock->SetValue(redeemable.GetCoins(), "", true, true);
  // Packs alone pass a prefix; gems and coins pass an empty one.
  packBlock->SetValue(redeemable.GetPackCount(), PACK_PREFIX, true, true);
}
}  // namespace Corvid
