// Trade::TradeCommentView: one comment on a trade, with who wrote it and when. TradeCommentItem: a row that
// has a layout for one's own comments, one for the partner's, and one for the post that the trade began from.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileViewModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileHeaderView;
class ProfileModel;
struct TradeCommentData;

namespace Trade {
class TradeCommentView final : public Component {
 public:
  void SetProfile(ProfileViewModel profile);
  void SetComment(const std::string& comment);
  void SetTime(const std::string& time);

 private:
  Ref<ProfileHeaderView> profileView;  // all of them may be unset
  Ref<Text> commentText, timeText;
};
}  // namespace Trade

class TradeCommentItem final : public Component {
 public:
  void Init(const TradeCommentData& comment, bool isPost, const std::shared_ptr<ProfileModel>& partner);

 private:
  Ref<Trade::TradeCommentView> localCommentView, remoteCommentView, postCommentView;
};
}  // namespace Corvid
