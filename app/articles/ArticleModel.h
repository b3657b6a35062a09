// ArticleModel: one piece of news, shared by all that show it, and what its screen is opened with.
#pragma once
#include "app/articles/ArticleData.h"

namespace Corvid {
// What articles are about: the server's word for it, and its name. In the order of ArticleFilterType.
struct ArticleKind {
  const char *Key, *Term;
};
inline constexpr ArticleKind ARTICLE_KINDS[] = {
    {"Collectibles", "News/CONTENT"},
    {"Community Announcements", "News/COMMUNITY_ANNOUNCEMENTS"},
    {"Dev Announcements", "News/DEV_ANNOUNCEMENTS"},
    {"VIP Info", "News/VIP_INFO"},
    {"Misc", "News/MISCELLANEOUS"},
    {"How to Play", "News/HOW_TO_PLAY"},
};

class ArticleModel {
 public:
  explicit ArticleModel(ArticleData record) : articleData(std::move(record)) {}

  const std::string& GetArticleId() const { return articleData.Id; }
  const std::string& GetTitle() const { return articleData.Title; }
  std::string GetTypeName() const;  // the server's own word where there is no other
  const std::string& GetHeaderImageURL() const { return articleData.HeaderImage; }
  bool HasHeaderImage() const { return !articleData.HeaderImage.empty(); }
  std::string GetPublishTime() const;  // "3 hours ago"
  DateTime GetCalculatedDate() const { return articleData.CalculatedDate; }
  bool IsPinned() const;

  bool IsLiked() const { return articleData.Liked; }
  int GetLikes() const { return articleData.Likes; }
  // Shows a like, or its end, before the server knows of it.
  void ForceIncrementLikes(bool increment);

  bool IsCommentingAllowed() const { return articleData.EnableFeed; }
  bool IsFeedHidden() const { return articleData.HiddenFeed; }
  const std::string& GetFeedId() const { return articleData.FeedId; }
  int GetCommentCount() const;

  const std::vector<std::shared_ptr<WidgetData>>& GetWidgets() const { return articleData.Widgets; }
  bool HasReward() const;
  bool HasUnclaimedReward() const;
  void SetWidgetStatus(std::string_view widgetId, const std::string& status) const;

  std::optional<int> GetUniqueViews() const;
  std::optional<int> GetTotalViews() const;

 private:
  ArticleData articleData;
};

using ArticleList = std::vector<std::shared_ptr<ArticleModel>>;

struct ArticleInitializationData {
  std::shared_ptr<Corvid::ArticleModel> ArticleModel;
  bool CommentButtonClicked = false;  // the article opens with its comments
};

// Raised when what this device knows of an article has changed.
struct ArticleDataUpdatedEvent {
  std::shared_ptr<ArticleModel> Model;
};
}  // namespace Corvid
