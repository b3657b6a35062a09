// News: the articles of an edition, made of widgets, and who has read them.
#pragma once
#include <boost/json/object.hpp>
#include <string_view>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Articles have a kind of like of their own, since a like of a curated collection is another relation.
inline constexpr std::string_view LIKES_ARTICLE = "article_like";

// The news are in the order of "calculated_date". A date that is still to come keeps its article on top. The
// id of a widget begins with that of its article, up to a slash.
inline const Collection ARTICLES{
    "articles",
    {{"title"},
     {"type"},
     {"calculated_date", Kind::Time},
     {"likes",
      Kind::Number,
      {},
      "SELECT count(*) FROM relations WHERE target = ROW.id AND kind = 'article_like'"},
     {"liked",
      Kind::Truth,
      {},
      "EXISTS (SELECT 1 FROM relations WHERE profile = :me AND kind = 'article_like' AND target = ROW.id)"}},
    {.Search = {"title"}}};
// How often a profile has opened an article.
inline const Collection ARTICLE_VIEWS{"article_views", {{"article_id"}, {"times", Kind::Number}}};

}  // namespace Sandbox
