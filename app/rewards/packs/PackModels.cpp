/*
 * Ties the pack records to their wire names and works out two values from the raw fields: the text
 * for the card count and the expiration date. Neither is stored, so each follows the fields as
 * they are when asked.
 */
#include "app/rewards/packs/PackModels.h"

#include <algorithm>

#include "app/core/text/TermLookup.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
// Several wire names differ from the fields, such as "odds" for Percent and "fan_tags_to_add" for
// ProfileTagsToAdd, so look here before matching a field to the server's data.
RECORD(PackCardOddsModel, FIELD(Percent, "odds"), FIELD(Count, "count"))
RECORD(PackDefinitionModel, FIELD(Id, "id"), FIELD(Status, "status"), FIELD(Level, "level"),
       FIELD(ProfileTagsToAdd, "fan_tags_to_add"), FIELD(ProfileTagsToRemove, "fan_tags_to_remove"),
       FIELD(ExperienceBonus, "xp_bonus"), FIELD(Name, "english_name"), FIELD(Title, "english_title"),
       FIELD(Text, "english_text"), FIELD(Headline, "english_headline_text"), FIELD(Image, "img"),
       FIELD(PackOpeningImage, "pack_opening_img"), FIELD(Tags, "tags"), FIELD(Year, "year"),
       FIELD(Category, "category"), FIELD(LimitedEdition, "limited_edition_not_for_sale"),
       FIELD(SortOrder, "sort"), FIELD(CardIds, "card_ids"), FIELD(CardCountType, "card_count_type"),
       FIELD(CardCount, "card_count"), FIELD(CardCountOdds, "card_count_odds"),
       FIELD(DistributionType, "card_distribution_type"), FIELD(OddsBuckets, "odds_buckets"),
       FIELD(ParallelBuckets, "parallel_buckets"), FIELD(Application, "app"),
       FIELD(CreationDate, "created_at"), FIELD(LastModificationDate, "modified_at"),
       FIELD(AvailabilityDate, "available_at"), FIELD(ExpirationDateString, "expires_at"),
       FIELD(SoldOutDate, "sold_out_at"), FIELD(ShowCount, "show_count"),
       FIELD(MaxPurchaseCount, "max_purchase_count"), FIELD(SoldCount, "sold_count"),
       FIELD(Container, "container"), FIELD(Material, "material"))
RECORD(PackInstanceModel::HistoryModel, FIELD(OwnerId, "owner"), FIELD(Action, "action"),
       FIELD(Timestamp, "timestamp"))
RECORD(PackInstanceModel, FIELD(Id, "id"), FIELD(PackId, "pack_id"), FIELD(OwnerId, "owner_id"),
       FIELD(OwnerType, "owner_type"), FIELD(Reserved, "reserved"), FIELD(ReservedBy, "reserved_by"),
       FIELD(CardInstanceIds, "card_instance_ids"), FIELD(History, "history"))

std::string PackDefinitionModel::GetCardCountDisplay() const {
  // Any type other than "fixed" is treated as variable, an empty or unknown one included.
  if (CardCountType == FIXED_CARD_COUNT) return TermLookup::Get("Store/CARD_COUNT_PER_PACK", CardCount);
  // minmax needs at least one element, so this test has to come first.
  if (CardCountOdds.empty()) return {};
  // Compares by Count alone, and the odds play no part. Counts of 4, 3 and 5 give 3 and 5, and so
  // the range text. If all are 4, both ends match and the text reads like that of a fixed count.
  const auto [fewest, most] = std::ranges::minmax(CardCountOdds, {}, &PackCardOddsModel::Count);
  return fewest.Count == most.Count ? TermLookup::Get("Store/CARD_COUNT_PER_PACK", most.Count)
                                    : TermLookup::Get("Store/CARD_RANGE_PER_PACK", fewest.Count, most.Count);
}

std::optional<DateTime> PackDefinitionModel::GetExpirationDate() const {
  // The date is kept as the server's text and parsed at each call. DoesExpire tests just that
  // text, so it can be true while this gives none.
  return ParseDate(ExpirationDateString);
}
}  // namespace Corvid
