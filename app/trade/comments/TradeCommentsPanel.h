// TradeCommentsPanel: what was said about a trade, on the trade's own screen: the newest first, and last the
// post that it began from.
#pragma once
#include "app/trade/TradeCommentModel.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class EnhanceablePanel;
class EnhanceableSwitch;
class ProfileModel;
class RecycleScrollView;
class ScrollCell;

class TradeCommentsPanel final : public Component {
 public:
  Engine::Event<const TradeCommentModel&> CommentsUpdated;  // the user has written a comment

  void Init(TradeCommentModel comments, std::optional<TradeCommentData> beginning,
            std::shared_ptr<ProfileModel> partner);
  int GetCommentCount() const;  // how many comments there are, with the post from which the trade was begun
  const TradeCommentData& GetCommentData(int row) const;
  void ShowAddCommentPopup();

  void OnCreated() override;

 private:
  static constexpr int NO_COMMENT_STATE = 0, HAS_COMMENT_STATE = 1;

  void RefreshList();
  void OnCanAddCell(int row);
  void OnCellAdded(const Ref<ScrollCell>& cell, int row);
  Task<> OnSubmitPost(std::string comment);
  void OnMinimize() { SetMinimized(true); }
  void OnMaximize() { SetMinimized(false); }
  void SetMinimized(bool value);

  Ref<RecycleScrollView> scrollView;
  Ref<Text> title, addCommentText;
  Color noCommentColor, hasCommentColor;
  Ref<Button> addCommentButton, enhanceablePanelButton;
  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<EnhanceableSwitch> enhanceableSwitch;  // may be unset

  TradeCommentModel model;
  std::optional<TradeCommentData> post;
  std::shared_ptr<ProfileModel> otherProfile;
  std::string unsentComment;  // what the user wrote last, if it didn't get through
  bool minimized = true;
};
}  // namespace Corvid
