/*
 * Fills one row of a trade's comments by choosing one of three layouts and handing it the author,
 * the text and the time.
 */
#include "app/trade/comments/TradeCommentLayout.h"

#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/RowProfile.h"
#include "app/trade/TradeData.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
namespace Trade {
COMPONENT(TradeCommentView, FIELD(profileView), FIELD(commentText), FIELD(timeText))

void TradeCommentView::SetProfile(ProfileViewModel profile) {
  if (profileView) profileView->SetProfile(std::move(profile), false);
}

void TradeCommentView::SetComment(const std::string& comment) {
  commentText.Try(&Text::SetText, comment);
}

void TradeCommentView::SetTime(const std::string& time) {
  timeText.Try(&Text::SetText, time);
}
}  // namespace Trade

COMPONENT(TradeCommentItem, FIELD(localCommentView), FIELD(remoteCommentView), FIELD(postCommentView))

void TradeCommentItem::Init(const TradeCommentData& comment, bool isPost,
                            const std::shared_ptr<ProfileModel>& partner) {
  // The post comes before authorship: one's own post still gets postCommentView, while isMine goes
  // on to decide about the profile.
  const bool isMine = comment.CommenterId == ProfileManager::GetCurrentId();
  const Ref<Trade::TradeCommentView> layout = isPost   ? postCommentView
                                              : isMine ? localCommentView
                                                       : remoteCommentView;
  // All three are set, so a reused row doesn't keep the layout of its former comment.
  for (const auto& each : {localCommentView, remoteCommentView, postCommentView}) each.Show(each == layout);

  // Stays empty for the user's own comment. Otherwise the partner's profile is taken if its id
  // matches, and the Id is set either way, so a comment without a matching partner still carries
  // its author's id.
  ProfileViewModel author;
  if (!isMine) {
    if (partner && partner->GetId() == comment.CommenterId) author = RowProfile(partner);
    author.Id = comment.CommenterId;
  }
  layout->SetProfile(std::move(author));
  layout->SetComment(comment.Comment);
  layout->SetTime(UIUtility::GetTimestamp(comment.CreateTime.UnixSeconds()));
}
}  // namespace Corvid
