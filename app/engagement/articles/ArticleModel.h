// ArticleModel: one piece of news, shared by all that show it, and what its screen is opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct ArticleData {
  std::string Id;
};

class ArticleModel {
 public:
  explicit ArticleModel(ArticleData record) : articleData(std::move(record)) {}
  const std::string& GetId() const { return articleData.Id; }

 private:
  ArticleData articleData;
};

using ArticleList = std::vector<std::shared_ptr<ArticleModel>>;

struct ArticleInitializationData {
  std::shared_ptr<Corvid::ArticleModel> ArticleModel;
  bool CommentButtonClicked = false;  // it opens with its comments
};
}  // namespace Corvid
