// TradeModel: an offer between two collectors. So far only the draft with which a screen begins one.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CardCounts.h"

namespace Corvid {
class ProfileModel;

enum class TradeTargetType { Targeted, Blind, Listing };

// What can be edited of an offer. "From" is who proposes it, "to" who receives it.
struct ModifiableTradeInfo {
  TradeTargetType Type = TradeTargetType::Targeted;
  bool IsBulk = false;
  CardCounts ToCollectibles, FromCollectibles;
  std::string ToId, FromId;
  std::shared_ptr<ProfileModel> OtherProfile;  // null while there is no partner
};

class TradeModel {
 public:
  explicit TradeModel(ModifiableTradeInfo draft) : TradeInfo(std::move(draft)) {}

  ModifiableTradeInfo TradeInfo;
};
}  // namespace Corvid
