/*
 * Ties the members of the arcade's records to the keys they have on the wire, so that
 * ArcadeService can send and receive them as plain structs. It holds no logic; what the values
 * mean for a play is worked out in ArcadeManager.
 */
#include "app/rewards/wheel/ArcadeData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// The quoted keys are the contract with the server and needn't resemble the members: CardsMap
// comes from "unopenable_collectibles_map", ExpireTime from "expires_at". A member can be renamed
// freely as long as its key stays, and a new member needs a FIELD here.
RECORD(PrizeData, FIELD(Claimed, "claimed"), FIELD(Redeemable, "redeemable"))
RECORD(ArcadeDefinition, FIELD(PlayCost, "play_cost"))
RECORD(ArcadeInstanceData, FIELD(Id, "id"), FIELD(App, "app"), FIELD(ProfileId, "profile_id"),
       FIELD(Status, "status"), FIELD(ExpireTime, "expires_at"), FIELD(Prizes, "prizes"),
       FIELD(ArcadeDefinitionId, "arcade_definition_id"), FIELD(ArcadeDefinition, "arcade_definition"),
       FIELD(CreateTime, "created_at"), FIELD(ModifyTime, "modified_at"))
RECORD(TicketData, FIELD(Max, "max"), FIELD(Level, "level"), FIELD(Number, "number"),
       FIELD(CommitNumber, "commit_number"), FIELD(ArcadeEnergy, "arcade_energy"),
       FIELD(NextUpdateTS, "next_update_ts"))
RECORD(ArcadeConfigData, FIELD(ModifiedAt, "modified_at"), FIELD(MaxWallet, "max_wallet_size"),
       FIELD(Id, "id"), FIELD(DripInterval, "drip_interval"), FIELD(CreatedAt, "created_at"),
       FIELD(App, "app"), FIELD(DripAmount, "drip_amount"))
RECORD(ArcadeFindResponse, FIELD(ArcadeInstanceData, "arcade_instance"),
       FIELD(CardsMap, "unopenable_collectibles_map"), FIELD(PackMap, "packs_map"),
       FIELD(CustomizationMap, "customizations_map"), FIELD(MaxAdsPerDay, "max_ads_per_day"),
       FIELD(AdsWatchedLast24Hours, "ads_watched_last_24_hours"))
RECORD(ArcadePlayResponse, FIELD(ArcadeInstanceData, "arcade_instance"),
       FIELD(RedeemableResponse, "redemption_response"), FIELD(PrizeIndex, "prize_index"),
       FIELD(TicketData, "tickets"))
RECORD(TicketWalletResponse, FIELD(TicketData, "tickets"), FIELD(ArcadeConfigData, "arcade_config"))
}  // namespace Corvid
