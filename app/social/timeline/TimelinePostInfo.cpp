/*
 * Turns the server's record of a post into what the screens read, and turns kinds and items back
 * into the server's words. The constructor works out the item list once from the raw record, while
 * the total, the kind and the latest liker are worked out anew at each call. Likes change the
 * record in place, and the latest liker follows from comparing the record with how it stood at
 * first.
 */
#include "app/social/timeline/TimelinePostInfo.h"

#include "app/profile/ProfileManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(TimelinePostLiker, FIELD(ProfileId, "profile_id"), FIELD(UserName, "user_name"),
       FIELD(AvatarId, "avatar_id"))
RECORD(TimelinePostAuthor, FIELD(UserName, "user_name"), FIELD(TraderRating, "trader_rating"),
       FIELD(CollectionValueTotal, "collection_value_total"), FIELD(AvatarId, "avatar_id"))
RECORD(TimelinePostData, FIELD(Id, "id"), FIELD(ProfileId, "profile_id"), FIELD(CreatedAt, "created_at"),
       FIELD(ModifiedAt, "modified_at"), FIELD(LikerCount, "num_likers"), FIELD(Text, "post_text"),
       FIELD(CollectibleDefinitionIds, "collectible_definition_ids"), FIELD(Items, "items"),
       FIELD(CuratedCollectionId, "curated_collection_id"), FIELD(TotalNumber, "total_number"),
       FIELD(ListType, "list_type"), FIELD(MostRecentLikers, "most_recent_likers", UNSELECTABLE),
       FIELD(LikedByMe, "liked_by_me", UNSELECTABLE))

namespace {
using ItemType = RedeemableItemType;

// Read both ways: by name when a post comes in, by type when an item is written.
constexpr std::pair<ItemType, const char*> ITEM_TYPE_NAMES[] = {
    {ItemType::Collectible, "collectible"}, {ItemType::Avatar, "avatar"}, {ItemType::Trophy, "trophy"}};
// Regular has no row. It is written as an empty string, and a name not found here is read as
// Regular.
constexpr std::pair<TimelinePostInfoType, const char*> LIST_TYPE_NAMES[] = {
    {TimelinePostInfoType::WishList, "wish"},
    {TimelinePostInfoType::TradeList, "trade"},
    {TimelinePostInfoType::Curated, "curated"}};

// A name that isn't in the table, or a null, counts as a card.
ItemType ItemTypeNameToType(const Json& name) {
  for (const auto& [type, known] : ITEM_TYPE_NAMES)
    if (name == known) return type;
  return ItemType::Collectible;
}

// Each map stands for one item, with the id as key and the kind as value: abc with the value
// avatar becomes the avatar abc. Only the first entry of a map is read.
std::vector<RedeemableItemData> ItemsOf(const TimelinePostData& post) {
  std::vector<RedeemableItemData> items;
  for (const JsonMap& item : post.Items)
    if (!item.empty()) items.emplace_back(ItemTypeNameToType(item.begin()->second), item.begin()->first);
  // Items win over the older id list, even when all their maps were empty.
  if (!post.Items.empty()) return items;
  for (const std::string& id : post.CollectibleDefinitionIds)
    if (!id.empty()) items.emplace_back(ItemType::Collectible, id);
  return items;
}
}  // namespace

// Keeps the order and any duplicates. An item with several copies gives its id once.
std::vector<std::string> ITimelinePostBaseInfo::GetCollectibleIds() const {
  std::vector<std::string> ids;
  for (const RedeemableItemData& item : GetItems())
    if (item.ItemType == ItemType::Collectible) ids.push_back(item.Id);
  return ids;
}

// The members after info read from info and not from post, which has been moved away by then.
TimelinePostInfo::TimelinePostInfo(TimelinePostData post, TimelinePostAuthor writer)
    : info(std::move(post)),
      author(std::move(writer)),
      items(ItemsOf(info)),
      initiallyLikedByMe(info.LikedByMe) {}

std::string TimelinePostInfo::GetListType(TimelinePostInfoType type) {
  for (const auto& [known, name] : LIST_TYPE_NAMES)
    if (known == type) return name;
  return {};
}

JsonMap TimelinePostInfo::WriteItem(const RedeemableItemData& item) {
  for (const auto& [type, name] : ITEM_TYPE_NAMES)
    if (type == item.ItemType) return {{item.Id, name}};
  return {{item.Id, nullptr}};
}

// The server's number comes first, even a 0. Without one, three old card ids make 3, and without
// ids the answer stays empty.
std::optional<int> TimelinePostInfo::GetTotalNumber() const {
  if (info.TotalNumber || info.CollectibleDefinitionIds.empty()) return info.TotalNumber;
  return int(info.CollectibleDefinitionIds.size());
}

TimelinePostInfoType TimelinePostInfo::GetType() const {
  for (const auto& [type, name] : LIST_TYPE_NAMES)
    if (info.ListType == name) return type;
  return TimelinePostInfoType::Regular;
}

// A repeated call changes nothing, so the count can't drift: from 5, a like makes 6, a second like
// leaves 6, and taking it back makes 5.
bool TimelinePostInfo::SetLiked(bool isLiked) {
  if (info.LikedByMe == isLiked) return false;
  info.LikedByMe = isLiked;
  info.LikerCount += isLiked ? 1 : -1;
  // Raised after both fields are set, so that listeners read the new state.
  LikeChanged.Raise();
  return true;
}

// The server's list is as old as the post. What the user has changed since comes on top.
TimelinePostLiker TimelinePostInfo::GetRecentLiker() const {
  // Liked since the post was loaded: the user is the latest, though the record's list doesn't know
  // it.
  if (info.LikedByMe && !initiallyLikedByMe) {
    const std::shared_ptr<ProfileModel> me = ProfileManager::GetCurrent();
    return {me->GetId(), me->GetUsername(), me->GetAvatarId()};
  }
  const auto liker = [this](size_t place) {
    return place < info.MostRecentLikers.size() ? info.MostRecentLikers[place] : TimelinePostLiker();
  };
  // If the user headed the list and has taken the like back, the second liker moves up. If someone
  // else headed it, that one stays. Past the end of the list the answer is an empty liker.
  const bool isTakenBack = !info.LikedByMe && initiallyLikedByMe;
  return liker(isTakenBack && liker(0).ProfileId == ProfileManager::GetCurrentId() ? 1 : 0);
}
}  // namespace Corvid
