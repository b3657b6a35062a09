// PostView: a comment in a list (feed/Post), with its author and all that a collector can do about it. Which
// of that is offered depends on whose comment it is and on the list. It follows the comment by itself.
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/FeedPostModel.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FeedSourceLink;
class ProfileHeaderView;
class UpdateProfileButton;

// The user's own comments are deleted, not flagged.
enum class PostAction { Like, Reply, ShowThread, Trade, Flag };

// What a list shows of its comments, and offers for them.
struct PostOptions {
  bool IsThreadPreview = false;  // tells what the thread belongs to, and whether it has news
  bool IsInThread = false;       // replies stand indented, and lead nowhere
  bool ShowLike = false, ShowReplyCount = false, ShowReplyButton = false;
  bool ForceShowReply = false;  // also for the user's own comments
};

class PostView final : public Component {
 public:
  Engine::Event<PostAction, FeedPost> Pressed;

  void Initialize(FeedPost value, const PostOptions& look);
  // Highlights the text in the comment and in its author's name. An empty text highlights nothing.
  void SetTextToHighlight(const std::string& text);
  void Cleanup();

 private:
  void OnCreated() override;
  void InitButtons();
  void SetLike();
  void SetReplyCount();
  void SetTrade(bool isOffered);
  void OnPressed(PostAction action) { Pressed.Raise(action, post); }

  Ref<ProfileHeaderView> profileHeaderView;
  Ref<UpdateProfileButton> updateProfileButton;
  Ref<Text> timeText, message, messageHighlight, likeCountText, replyCountText;
  Ref<Button> likeButton, deleteButton, flagButton, replyButton, tradeButton, commentButton;
  Ref<Picture> likeGraphic;
  Ref<FeedSourceLink> feedSourceLink;
  Ref<SceneObject> indent, rooster, replyCountRoot;
  Color likedColor, likeButtonColor, textHighlightColor;

  FeedPost post;
  PostOptions options;
  Subscriptions ofPost;
};
}  // namespace Corvid
