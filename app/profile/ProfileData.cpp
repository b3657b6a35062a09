#include "app/profile/ProfileData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(UserData, FIELD(UserId, "id"), FIELD(Username, "user_name"), FIELD(AuthType, "auth_type"),
       FIELD(Email, "email"), FIELD(EmailOn, "email_on"), FIELD(Verified, "verified"))
RECORD(ProfileInfo, FIELD(CollectionValueTotal, "collection_value_total"),
       FIELD(CollectibleInstanceCount, "collectible_instance_count"), FIELD(ProfileTags, "profile_tags"))
RECORD(SocialData, FIELD(Id, "id"), FIELD(FollowersCount, "total_followers"),
       FIELD(FollowingCount, "total_following"), FIELD(Following, "following"), FIELD(Ignored, "ignored"),
       FIELD(Followers, "followers"), FIELD(TotalCount, "count"))
RECORD(ProfileData, FIELD(Id, "id"), FIELD(CreatedAtDate, "created_at"), FIELD(Coins, "coins"),
       FIELD(Gems, "gems"), FIELD(User, "user"), FIELD(FavoriteAffiliationId, "favorite_affiliation_id"),
       FIELD(LockedCardIds, "locked_card_ids"), FIELD(FriendNames, "friend_names"),
       FIELD(TraderRating, "trader_rating"), FIELD(TraderRatingCount, "trader_rating_count"),
       FIELD(EmailOptIn, "email_opt_in"), FIELD(Info, "data"),
       FIELD(CustomizationData, "customization_instance"), FIELD(SocialData, "social_data"),
       FIELD(Status, "status"), FIELD(StatusPreference, "online_status_preference"))
RECORD(ProfilePreferencesDTO, FIELD(ProfileId, "profile_id"), FIELD(PrivacyPreferences, "privacy"))
}  // namespace Corvid
