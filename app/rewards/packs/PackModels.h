// The wire records of packs: a kind of pack, and one that somebody owns.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Json.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
// How likely a pack holds this many cards.
struct PackCardOddsModel {
  float Percent = 0;
  int Count = 0;
};

struct PackDefinitionModel {
  static constexpr char FIXED_CARD_COUNT[] = "fixed", VARIABLE_CARD_COUNT[] = "variable";

  std::string Id, Status, Application;
  std::optional<int> Level, Year, SortOrder;
  std::vector<std::string> ProfileTagsToAdd, ProfileTagsToRemove, Tags;
  int ExperienceBonus = 0;
  std::string Name, Title, Text, Headline, Image;
  Json Category;
  bool LimitedEdition = false;

  std::vector<std::string> CardIds;
  std::string CardCountType;
  int CardCount = 0;                             // when fixed
  std::vector<PackCardOddsModel> CardCountOdds;  // when variable
  std::string DistributionType;
  std::vector<Json> OddsBuckets, ParallelBuckets;

  std::string CreationDate, LastModificationDate, AvailabilityDate, ExpirationDateString, SoldOutDate;
  bool ShowCount = false;
  int MaxPurchaseCount = 0, SoldCount = 0;

  // The celebration's keys: the pack's picture, the template that opens it, and what it is made of.
  std::string PackOpeningImage, Container, Material;

  // Writes "Cards per pack: 6" or "Cards per pack: 3 to 5". Empty when the definition names no count.
  std::string GetCardCountDisplay() const;
  bool DoesExpire() const { return !ExpirationDateString.empty(); }
  // None when the pack doesn't expire, or the date can't be read.
  std::optional<DateTime> GetExpirationDate() const;
};
using PackDefinitionsById = OrderedMap<std::string, PackDefinitionModel>;

struct PackInstanceModel {
  struct HistoryModel {
    std::string OwnerId, Action, Timestamp;
  };

  std::string Id;
  std::string PackId;  // the id of the pack's definition
  std::string OwnerId, OwnerType;
  bool Reserved = false;
  std::string ReservedBy;
  std::vector<std::string> CardInstanceIds;
  std::vector<HistoryModel> History;
};
}  // namespace Corvid
