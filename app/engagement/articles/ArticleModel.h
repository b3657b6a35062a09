// ArticleModel: one piece of news, shared by all that show it, and what its screen is opened with.
#pragma once
#include "app/engagement/articles/BaseArticleData.h"

namespace Corvid {
struct ArticleData : BaseArticleData {
  bool EnableFeed = false;  // new comments are allowed
  std::string FeedId;       // of the definition of its comment feed
};

class ArticleModel {
 public:
  explicit ArticleModel(ArticleData record) : articleData(std::move(record)) {}
  const std::string& GetId() const { return articleData.Id; }
  const std::string& GetTitle() const { return articleData.Title; }
  bool IsCommentingAllowed() const { return articleData.EnableFeed; }
  const std::string& GetFeedId() const { return articleData.FeedId; }

 private:
  ArticleData articleData;
};

using ArticleList = std::vector<std::shared_ptr<ArticleModel>>;

struct ArticleInitializationData {
  std::shared_ptr<Corvid::ArticleModel> ArticleModel;
  bool CommentButtonClicked = false;  // it opens with its comments
};
}  // namespace Corvid
