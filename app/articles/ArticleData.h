// ArticleData: one piece of news, as the server sends it.
#pragma once
#include "app/articles/BaseArticleData.h"
#include "app/articles/WidgetData.h"
#include "app/social/feed/FeedData.h"

namespace Corvid {
struct ViewData {
  int TotalViews = 0, UniqueViews = 0;
};

struct ArticleData : BaseArticleData {
  std::string Type;
  std::string HeaderImage;
  DateTime PublishAt;
  DateTime CalculatedDate;  // the news are in this order; one still to come keeps an article on top
  bool EnableFeed = false;  // new comments are allowed
  bool HiddenFeed = false;  // others' comments aren't shown
  std::string FeedId;       // the id of the definition of the comment feed
  int Likes = 0;
  bool Liked = false;
  std::vector<std::shared_ptr<WidgetData>> Widgets;
  std::optional<FeedDefinitionData> FeedData;
  std::optional<Corvid::ViewData> ViewData;
};
}  // namespace Corvid
