/*
 * Ties the members of the header's structs to the keys they have in the servers' records.
 * LegacySetCardMetadataData is the root: its lists hold the other records, and some of those nest
 * further, as a filter holds its label and options, and an affiliation may hold its league.
 * Records that others hold are described before their holders. The key is a text of its own beside
 * the member, so one key can serve differently named members: "sort_key" fills KeySort in
 * parallels and leagues, but SortKey in designations and affiliations.
 */
#include "app/collectibles/models/LegacySetCardMetadataData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Labels have a key for each language, English included. Parallels and designations do it
// differently: their plain "name" and "abbr" stand beside "name_de" and "name_es", "abbr_de" and
// "abbr_es". Filters use this record twice, for their own label and for that of each option.
RECORD(LegacyLabelData, FIELD(German, "de"), FIELD(English, "en"), FIELD(Spanish, "es"))

RECORD(LegacySortData, FIELD(Sort, "sort"), FIELD(Label, "label"), FIELD(sortDictionaries, "sorts"),
       FIELD(ScreenTypes, "screen_types"))

RECORD(LegacyFilterOptionData, FIELD(Option, "option"), FIELD(OptionLabel, "option_label"))

RECORD(LegacyFilterData, FIELD(Sort, "sort"), FIELD(Filter, "filter"), FIELD(FilterLabel, "filter_label"),
       FIELD(FilterOptions, "filter_options"))

RECORD(LegacyCategoryData, FIELD(Label, "label"), FIELD(Filter, "filter"), FIELD(Sort, "sort"))

RECORD(LegacyParallelData, FIELD(ID, "id"), FIELD(NameEnglish, "name"), FIELD(NameGerman, "name_de"),
       FIELD(NameSpanish, "name_es"), FIELD(AbbreviationEnglish, "abbr"),
       FIELD(AbbreviationGerman, "abbr_de"), FIELD(AbbreviationSpanish, "abbr_es"), FIELD(AlsoKnownAs, "aka"),
       FIELD(Tag, "tag"), FIELD(HexColor, "hexcolor"), FIELD(Percent, "pct"), FIELD(IsInPack, "in_pack"),
       FIELD(KeySort, "sort_key"), FIELD(CollectionValueBonus, "collection_value_bonus"),
       FIELD(Application, "app"), FIELD(LastModificationDate, "modified_at"),
       FIELD(CreationDate, "created_at"))

RECORD(LegacyDesignationData, FIELD(Id, "id"), FIELD(Name, "name"), FIELD(NameGerman, "name_de"),
       FIELD(NameSpanish, "name_es"), FIELD(Abbreviation, "abbr"), FIELD(AbbreviationGerman, "abbr_de"),
       FIELD(AbbreviationSpanish, "abbr_es"), FIELD(AlsoKnownAs, "aka"), FIELD(Image, "image"),
       FIELD(PrimaryImage, "primary_image"), FIELD(SecondayImage, "secondary_image"),
       FIELD(CanBeFavorited, "can_be_fav"), FIELD(SortKey, "sort_key"), FIELD(App, "app"),
       FIELD(ModifiedAt, "modified_at"), FIELD(CreatedAt, "created_at"))

RECORD(LeagueData, FIELD(ID, "id"), FIELD(Name, "name"), FIELD(ShortName, "short_name"),
       FIELD(Nickname, "nickname"), FIELD(Key, "key"), FIELD(Status, "status"), FIELD(Image, "image"),
       FIELD(KeySort, "sort_key"), FIELD(Application, "app"), FIELD(LastModificationDate, "modified_at"),
       FIELD(CreationDate, "created_at"))

RECORD(AffiliationData, FIELD(ID, "id"), FIELD(Name, "name"), FIELD(AlsoKnownAs, "aka"),
       FIELD(Alias, "alias"), FIELD(Image, "image"), FIELD(HexColor, "hexcolor"), FIELD(Location, "location"),
       FIELD(Status, "status"), FIELD(KeyExternal, "external_key"), FIELD(GameID, "game_id"),
       FIELD(IsFavoritable, "can_be_fav"), FIELD(SortKey, "sort_key"), FIELD(LeagueID, "league_id"),
       FIELD(Application, "app"), FIELD(LastModificationDate, "modified_at"),
       FIELD(CreationDate, "created_at"), FIELD(League, "league"))

RECORD(LegacySetCardMetadataData, FIELD(Affiliations, "affiliations"), FIELD(Designations, "designations"),
       FIELD(Parallels, "parallels"), FIELD(Leagues, "leagues"), FIELD(Filters, "filters"),
       FIELD(Sorts, "sorts"), FIELD(Categories, "categories"))
}  // namespace Corvid
