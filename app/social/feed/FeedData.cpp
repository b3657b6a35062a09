/*
 * Ties the members of the feed records to their keys on the wire. The two differ in places, as
 * PrimaryId and "id" do, so a member can be renamed freely while a changed key no longer matches
 * the server's.
 */
#include "app/social/feed/FeedData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Both times stay text here; FeedPostModel parses them when it compares them.
RECORD(ActivityData, FIELD(LastActivityAt, "last_activity_at"), FIELD(LastViewedAt, "last_viewed_at"))
RECORD(FeedPostData, FIELD(PrimaryId, "id"), FIELD(FeedDefinitionId, "feed_definition_id"),
       FIELD(ProfileId, "profile_id"), FIELD(CommentText, "comment"), FIELD(ParentId, "parent_id"),
       FIELD(LikedUserIds, "likers"), FIELD(CreatedAt, "created_at"), FIELD(ReplyCount, "reply_count"),
       FIELD(Activity, "activity"), FIELD(Article, "article"), FIELD(Journey, "journey"))
RECORD(FeedDefinitionData, FIELD(DefinitionId, "id"), FIELD(Source, "source"), FIELD(SourceID, "source_id"),
       FIELD(Status, "status"), FIELD(RootPostCount, "root_post_count"),
       FIELD(ReplyPostCount, "reply_post_count"), FIELD(CharMax, "char_max"),
       FIELD(PostCooldownTime, "cooldown_sec"))
RECORD(FeedData, FIELD(FeedPosts, "feed_posts"), FIELD(ProfileDataDictionary, "profiles"))
}  // namespace Corvid
