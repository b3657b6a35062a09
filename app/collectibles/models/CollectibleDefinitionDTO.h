// A card as the binder sends it, seen by the user who asked.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/VfxRecords.h"
#include "app/collectibles/models/BaseDTO.h"
#include "app/collectibles/models/SharedText.h"

namespace Corvid {
struct AvailabilityState {
  static constexpr char ForSale[] = "for_sale";
  static constexpr char SoldOut[] = "sold_out";
  static constexpr char ComingSoon[] = "coming_soon";
};

// A part of a card, as the JSON it came in. These parts weigh more than all the rest, are seldom read, and
// are the same on many cards: on those of one player, or of one variant.
template <class T>
struct Packed {
  SharedText Text;

  std::optional<T> Unpack() const;  // none where the card has no such part
};

struct DetailsDTO : BaseDTO {
  std::string English, German, Spanish;
  std::string VideoTitle, VideoDescription;
  std::string WeightClass;
};

struct OptionsDTO : BaseDTO {
  struct CustomizationData {
    std::string Name, Value;
  };

  std::string Identifier;
  std::string ExternalKey;
  Packed<DetailsDTO> Details;
  std::vector<CustomizationData> Customizations;
  bool IsAward = false;
  bool Meldable = false;
  bool HideCount = false;
  bool InverseNameColor = false;
  std::optional<std::vector<VfxChannelDTO>> VfxChannels;
};

struct CollectibleSetDTO {
  std::string SetName, SetId;
  std::string WaveName, WaveId;
  std::string VariantName, VariantId;
};

using StatCounts = OrderedMap<std::string, float>;
using StatCountsByDesignation = OrderedMap<std::string, std::optional<StatCounts>>;

struct GamesDTO {
  std::string Id;
  std::string GameTime;
  std::string Status;
  std::string HomeTeamName, AwayTeamName;
  int HomeTeamScore = 0, AwayTeamScore = 0;
  float GamePoints = 0;
  StatCountsByDesignation Stats;
};

struct ScoresDTO : BaseDTO {
  bool IsScoring = false;
  bool PlayingNow = false;
  float Boost = 0;
  std::optional<float> BoostBonus;
  std::string BoostBonusStart, BoostBonusEnd;
  std::string HeatIndexTier;
  int Points = 0;
  float AverageGamePoints = 0;
  int Ranking = 0, AverageGameRanking = 0;
  Packed<std::vector<GamesDTO>> Games;
};

struct CollectibleDefinitionDTO : BaseDTO {
  std::string MongoId;
  std::string InternalName, PrimaryName, SecondaryName;
  int Year = 0;
  std::string Image, Video;
  std::string PublishStatus;
  std::string Availability;
  int LimitedCount = 0, PrintedCount = 0, ActiveCount = 0, BurnedCount = 0;
  std::string CollectibleType;
  std::optional<OptionsDTO> Options;
  bool Untradable = false;
  double CalculatedBoost = 0;
  int OwnedCount = 0;    // by the profile whose binder was asked
  int MyOwnedCount = 0;  // by the signed-in user
  bool Locked = false, Favorited = false, WishListed = false, TradeListed = false, Flagged = false;
  std::vector<std::string> SearchFields;
  std::string UITemplateId = "0", MeshTemplateId = "0";
};

// A card.
struct UnopenableCollectibleDefinitionDTO : CollectibleDefinitionDTO {
  int ChecklistNum = 0;
  std::string AffiliationId, DesignationId, ParallelId;
  std::vector<std::string> CelebrationEffects;
  std::string PrimaryTemplateId, SecondaryTemplateId;
  Packed<CollectibleSetDTO> SetDto;
  std::optional<ScoresDTO> ScoreDto;
};

// A container that can be opened.
struct OpenableCollectibleDefinitionDTO : CollectibleDefinitionDTO {};

// Cards' records are shared with the models over them, never copied.
using CollectibleRecord = std::shared_ptr<UnopenableCollectibleDefinitionDTO>;

// One copy of a card, as a grant names it.
struct CollectibleInstanceModel {
  std::string CollectibleDefinitionId;
  CollectibleRecord collectibleDefinitionDto;
};

// One step in the history of a copy.
struct HistoryModel {
  std::string Action, OwnerId, OwnerType, Timestamp;
};
}  // namespace Corvid
