// Reference data, sorts and filters in the older servers' shapes. The sets' sorts and filters still come in
// them.
#pragma once
#include <boost/json/value.hpp>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct LegacyLabelData {
  std::string German, English, Spanish;
};

struct LegacySortData {
  int Sort = 0;  // its place in the menu
  std::string Label;
  std::vector<OrderedMap<std::string, bool>> sortDictionaries;  // field: ascending
  std::vector<std::string> ScreenTypes;
};

struct LegacyFilterOptionData {
  Json Option;  // goes into a request's filter just as the server sent it
  LegacyLabelData OptionLabel;
};

struct LegacyFilterData {
  int Sort = 0;        // its place in the menu
  std::string Filter;  // the request's field
  LegacyLabelData FilterLabel;
  std::vector<LegacyFilterOptionData> FilterOptions;
};

struct LegacyCategoryData {
  std::string Label, Filter, Sort;
};

struct LegacyParallelData {
  std::string ID;
  std::string NameEnglish, NameGerman, NameSpanish;
  std::string AbbreviationEnglish, AbbreviationGerman, AbbreviationSpanish;
  std::string AlsoKnownAs, Tag, HexColor;
  int Percent = 0;
  bool IsInPack = false;
  int KeySort = 0;
  double CollectionValueBonus = 0;
  std::string Application, LastModificationDate, CreationDate;
};

struct LegacyDesignationData {
  std::string Id;
  std::string Name, NameGerman, NameSpanish;
  std::string Abbreviation, AbbreviationGerman, AbbreviationSpanish;
  std::string AlsoKnownAs, Image, PrimaryImage, SecondayImage;
  bool CanBeFavorited = false;
  int SortKey = 0;
  std::string App, ModifiedAt, CreatedAt;
};

struct LeagueData {
  std::string ID, Name, ShortName, Nickname, Key, Status, Image;
  int KeySort = 0;
  std::string Application, LastModificationDate, CreationDate;
};

struct AffiliationData {
  std::string ID, Name, AlsoKnownAs, Alias, Image, HexColor, Location, Status, KeyExternal, GameID;
  bool IsFavoritable = false;
  int SortKey = 0;
  std::string LeagueID, Application, LastModificationDate, CreationDate;
  std::optional<LeagueData> League;
};

struct LegacySetCardMetadataData {
  std::vector<AffiliationData> Affiliations;
  std::vector<LegacyDesignationData> Designations;
  std::vector<LegacyParallelData> Parallels;
  std::vector<LeagueData> Leagues;
  std::vector<LegacyFilterData> Filters;
  std::vector<LegacySortData> Sorts;
  std::vector<LegacyCategoryData> Categories;
};
}  // namespace Corvid
