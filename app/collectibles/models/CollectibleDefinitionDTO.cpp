/*
 * Maps the card records to the binder's JSON and defines how their packed parts are stored. While
 * a card is read, ReadValue keeps such a part as text instead of building its members. Unpack
 * builds them when somebody asks, and WriteValue goes through Unpack to write the part out again.
 * The lists below pair each member with its key, and BASE takes in the fields of a parent record.
 */
#include "app/collectibles/models/CollectibleDefinitionDTO.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Does not look at the shape of the part. JSON that does not fit T is met only later, in Unpack.
template <class T>
static void ReadValue(Packed<T>& part, const Json& json, Reading&) {
  part.Text = SharedText(boost::json::serialize(json));
}

// Writes the part by way of T and not from the stored text, so keys that T does not list are not
// written.
template <class T>
static void WriteValue(const Packed<T>& part, Json& json) {
  Codec<std::optional<T>>::Write(part.Unpack(), json);
}

// Parses anew at each call and hands out a fresh value, so changes to the result do not reach the
// stored text.
template <class T>
std::optional<T> Packed<T>::Unpack() const {
  std::optional<T> part;
  const auto read = [&] {
    Reading reading;
    // Text that does not parse leaves the part empty.
    if (const std::optional<Json> json = ParseJson(Text.Get())) ReadOne(part, *json, reading);
  };
  // When ReadWithinBounds reports failure the part is dropped, even if some members were already
  // filled.
  return ReadWithinBounds(read) ? std::move(part) : std::nullopt;
}

// Unpack is defined in this source file, so each type that is packed needs its line here; a new
// one without it would fail to link.
template struct Packed<DetailsDTO>;
template struct Packed<CollectibleSetDTO>;
template struct Packed<std::vector<GamesDTO>>;

// Records with BASE(BaseDTO) get their Id from "id". GamesDTO has no such base and reads its Id
// from "game_key". Other members have keys that their names do not suggest, such as SetDto from
// "set_meta" and Untradable from "calculated_untradability".
RECORD(BaseDTO, FIELD(Id, "id"))

RECORD(DetailsDTO, BASE(BaseDTO), FIELD(English, "english"), FIELD(German, "german"),
       FIELD(Spanish, "spanish"), FIELD(VideoTitle, "video_title"), FIELD(VideoDescription, "video_desc"),
       FIELD(WeightClass, "weight_class"))

RECORD(OptionsDTO::CustomizationData, FIELD(Name, "customization_name"), FIELD(Value, "customization_value"))

RECORD(OptionsDTO, BASE(BaseDTO), FIELD(Identifier, "identifier"), FIELD(ExternalKey, "external_key"),
       FIELD(Details, "details"), FIELD(Customizations, "customizations"), FIELD(IsAward, "is_award"),
       FIELD(Meldable, "meldable"), FIELD(HideCount, "hide_count"), FIELD(InverseNameColor, "inverse_name"),
       FIELD(VfxChannels, "vfx_channels"))

RECORD(CollectibleSetDTO, FIELD(SetName, "set_name"), FIELD(SetId, "set_id"), FIELD(WaveName, "wave_name"),
       FIELD(WaveId, "wave_id"), FIELD(VariantName, "variant_name"), FIELD(VariantId, "variant_id"))

RECORD(GamesDTO, FIELD(Id, "game_key"), FIELD(GameTime, "game_at"), FIELD(Status, "status"),
       FIELD(HomeTeamName, "home"), FIELD(HomeTeamScore, "home_score"), FIELD(AwayTeamName, "away"),
       FIELD(AwayTeamScore, "away_score"), FIELD(GamePoints, "game_points"), FIELD(Stats, "stats"))

RECORD(ScoresDTO, BASE(BaseDTO), FIELD(IsScoring, "is_scoring"), FIELD(PlayingNow, "playing_now"),
       FIELD(Boost, "boost"), FIELD(BoostBonus, "boost_bonus"), FIELD(BoostBonusStart, "boost_bonus_start"),
       FIELD(BoostBonusEnd, "boost_bonus_end"), FIELD(HeatIndexTier, "heat_index_tier"),
       FIELD(Points, "points"), FIELD(AverageGamePoints, "avg_game_points"), FIELD(Ranking, "ranking"),
       FIELD(AverageGameRanking, "avg_game_ranking"), FIELD(Games, "games"))

RECORD(CollectibleDefinitionDTO, BASE(BaseDTO), FIELD(MongoId, "mongo_id"),
       FIELD(InternalName, "internal_name"), FIELD(PrimaryName, "primary_name"),
       FIELD(SecondaryName, "secondary_name"), FIELD(Year, "year"), FIELD(Image, "image"),
       FIELD(Video, "video"), FIELD(PublishStatus, "publish_status"), FIELD(Availability, "availability"),
       FIELD(LimitedCount, "limited_count"), FIELD(PrintedCount, "printed_count"),
       FIELD(ActiveCount, "active_count"), FIELD(BurnedCount, "burned_count"),
       FIELD(CollectibleType, "collectible_type"), FIELD(Options, "options"),
       FIELD(Untradable, "calculated_untradability"), FIELD(CalculatedBoost, "calculated_boost"),
       FIELD(OwnedCount, "owned_count"), FIELD(MyOwnedCount, "my_owned_count"), FIELD(Locked, "locked"),
       FIELD(Favorited, "favorited"), FIELD(WishListed, "wishlisted"), FIELD(TradeListed, "tradelisted"),
       FIELD(Flagged, "flagged"), FIELD(SearchFields, "search_fields"), FIELD(UITemplateId, "ui_template_id"),
       FIELD(MeshTemplateId, "mesh_template_id"))

RECORD(UnopenableCollectibleDefinitionDTO, BASE(CollectibleDefinitionDTO),
       FIELD(ChecklistNum, "checklist_num"), FIELD(AffiliationId, "affiliation_id"),
       FIELD(DesignationId, "designation_id"), FIELD(ParallelId, "parallel_id"),
       FIELD(CelebrationEffects, "celebration_effects"), FIELD(PrimaryTemplateId, "primary_template_id"),
       FIELD(SecondaryTemplateId, "secondary_template_id"), FIELD(SetDto, "set_meta"),
       FIELD(ScoreDto, "scores"))

RECORD(OpenableCollectibleDefinitionDTO, BASE(CollectibleDefinitionDTO))

RECORD(CollectibleInstanceModel, FIELD(CollectibleDefinitionId, "collectible_definition_id"),
       FIELD(collectibleDefinitionDto, "collectible_definition"))

RECORD(HistoryModel, FIELD(Action, "action"), FIELD(OwnerId, "owner_id"), FIELD(OwnerType, "owner_type"),
       FIELD(Timestamp, "timestamp"))
}  // namespace Corvid
