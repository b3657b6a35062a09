// TradeModel: an offer between two collectors, as the server has it or as a draft that wasn't sent yet.
// Copied by value: screens edit a copy.
//
//   auto draft = std::make_shared<TradeModel>(ModifiableTradeInfo{.ToId = partner->GetId(), .FromId = me,
//   …});
#pragma once
#include "app/collectibles/models/CardCounts.h"
#include "app/trade/TradeCommentModel.h"
#include "app/trade/TradeState.h"

namespace Corvid {
class ProfileModel;

// What can be edited of an offer. "From" is the collector who proposes it, "to" the one who receives it.
struct ModifiableTradeInfo {
  TradeTargetType Type = TradeTargetType::Targeted;
  bool IsBulk = false;  // a bulk trade gives copies of one card for copies of another
  CardCounts ToCollectibles, FromCollectibles;
  std::string ToId, FromId;
  std::shared_ptr<ProfileModel> OtherProfile;  // null while there is no partner
  TradeCommentModel CommentModel;
};

class TradeModel {
 public:
  explicit TradeModel(ModifiableTradeInfo draft) : TradeInfo(std::move(draft)) {}
  explicit TradeModel(TradeData record);
  // A new offer from the signed-in user to a collector, with the cards that are wanted of them.
  static std::shared_ptr<TradeModel> DraftFor(std::shared_ptr<ProfileModel> partner, CardCounts wanted = {});

  // A draft has no id yet.
  const std::string& GetId() const;
  const std::string& GetTradeStateId() const;
  const std::string& GetExpirationTime() const;
  const std::string& GetModifiedTime() const;
  // An offer that nobody has answered in time counts as expired, whatever it was when it came.
  Corvid::TradeState GetTradeState() const;
  bool IsLocalOnly() const { return !tradeData; }

  bool IsFromMe() const;
  const std::string& GetOtherId() const { return IsFromMe() ? TradeInfo.ToId : TradeInfo.FromId; }
  const std::shared_ptr<ProfileModel>& GetOtherProfile() const { return TradeInfo.OtherProfile; }
  const CardCounts& GetMyCollectibles() const;
  const CardCounts& GetOtherCollectibles() const;
  void SetMyCollectibles(CardCounts cards);
  void SetOtherCollectibles(CardCounts cards);
  std::vector<std::string> GetCardIds() const;  // the cards of both sides

  bool HasUsers() const { return !TradeInfo.ToId.empty() && !TradeInfo.FromId.empty(); }
  bool HasCards() const;
  bool IsActionable() const { return HasUsers() && HasCards(); }
  bool IsPending() const { return GetTradeState() == TradeState::Pending; }
  bool IsAcceptable() const { return IsActionable() && !IsFromMe() && IsPending(); }
  bool IsCancelable() const { return IsActionable() && IsFromMe() && IsPending(); }
  bool IsInactive() const;
  bool IsComplete() const { return state == TradeState::Accepted || IsInactive(); }
  bool HasComments() const { return !TradeInfo.CommentModel.TradeCommentData.empty(); }
  // True when the other collector has had the last word.
  bool HasNewComment() const { return HasComments() && !TradeInfo.CommentModel.MostRecentCommentFromMe(); }

  ModifiableTradeInfo TradeInfo;
  std::shared_ptr<const TradeData> tradeData;  // null for a draft

 private:
  Corvid::TradeState state = TradeState::Unknown;
  std::optional<DateTime> end;  // of the time to answer
};
}  // namespace Corvid
