/*
 * Derives what the screens show of an article from the server's record: names, times, counts and
 * the state of its rewards. Most of it is worked out anew at each call, so a change made by
 * ForceIncrementLikes or SetWidgetStatus shows at the next read.
 */
#include "app/articles/ArticleModel.h"

#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/ui/formatting/UIUtility.h"

namespace Corvid {
std::string ArticleModel::GetTypeName() const {
  // "Misc" finds the term News/MISCELLANEOUS and answers its translation; a type that isn't in the
  // table comes back as the server wrote it.
  const auto kind = std::ranges::find(ARTICLE_KINDS, articleData.Type, &ArticleKind::Key);
  return kind == std::end(ARTICLE_KINDS) ? articleData.Type : TermLookup::Get(kind->Term);
}

std::string ArticleModel::GetPublishTime() const {
  // Fractions of a second are cut off, so 1000.9 is passed on as 1000.
  return UIUtility::GetTimestamp(std::trunc(articleData.PublishAt.UnixSeconds()));
}

bool ArticleModel::IsPinned() const {
  // Depends on the clock: an article stops being pinned once its date has passed, without any
  // change to the record.
  return articleData.CalculatedDate > DateTimeUtility::UtcNow();
}

void ArticleModel::ForceIncrementLikes(bool increment) {
  // The count moves by one even if Liked already had this value, so call it only for a real
  // change, as in !IsLiked().
  articleData.Liked = increment;
  articleData.Likes += increment ? 1 : -1;
}

int ArticleModel::GetCommentCount() const {
  // Replies count too: 3 root posts with 5 replies make 8. Without feed data the answer is 0.
  return articleData.FeedData ? articleData.FeedData->RootPostCount + articleData.FeedData->ReplyPostCount
                              : 0;
}

bool ArticleModel::HasReward() const {
  return std::ranges::any_of(GetWidgets(),
                             [](const auto& widget) { return widget->Type == WidgetData::CLAIMABLE_WIDGET; });
}

bool ArticleModel::HasUnclaimedReward() const {
  return std::ranges::any_of(GetWidgets(),
                             [](const auto& widget) { return widget->Status == WidgetData::UNCLAIMED; });
}

// Can be const because the widgets are held by pointer. The records themselves change, for all who
// share them.
void ArticleModel::SetWidgetStatus(std::string_view widgetId, const std::string& status) const {
  for (const auto& widget : GetWidgets())
    if (widget->Id == widgetId) widget->Status = status;
}

std::optional<int> ArticleModel::GetUniqueViews() const {
  // None means that the record came without views, which is not the same as zero views.
  return articleData.ViewData ? std::optional(articleData.ViewData->UniqueViews) : std::nullopt;
}

std::optional<int> ArticleModel::GetTotalViews() const {
  return articleData.ViewData ? std::optional(articleData.ViewData->TotalViews) : std::nullopt;
}
}  // namespace Corvid
