// FeedPages: comments as they are answered: with their authors, and without those that the reader has
// flagged.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

// Answers "feed_posts" and "profiles".
json::object PageOfPosts(Call& call, Query query);
// The comments of a feed that stand by themselves, in the order that was asked for, else the newest first.
json::object PageOfFeed(Call& call, std::string_view definition, Query asked);
json::object PageOfReplies(Call& call, std::string_view thread, Query asked);

}  // namespace Sandbox
