/*
 * Talks to the server about the mystery box: its next time, the claim, and the sets it may draw
 * from. The RECORD tables tie the model fields to their wire names, and Call uses them to give
 * typed replies. The two fetches hand their Reply straight on, while the claim is translated into
 * a ClaimResult.
 */
#include "app/rewards/free/box/MysteryBoxService.h"

#include "app/net/Call.h"
#include "app/net/ErrorCodes.h"
#include "app/rewards/free/ClaimFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char GET_NEXT_MYSTERY_BOX_TIME_ENDPOINT[] = "dispensary://mystery_box_instances/info";
constexpr char CLAIM_MYSTERY_BOX_ENDPOINT[] = "dispensary://mystery_box_instances/claim";
constexpr char GET_MYSTERY_BOX_DEFINITION_DETAILS[] = "dispensary://mystery_box_definitions/get_details";
// Shared by all three calls, the claim included.
static const CallOptions BY_GET{.Verb = HttpVerb::Get};

// The strings are the server's names. A field can be renamed in C++ without harm as long as its
// string stays the same.
RECORD(MysteryBoxInfoModel, FIELD(NextClaimableTime, "next_claimable_time"))
RECORD(MysteryBoxClaimModel, FIELD(ContainerType, "container_type"),
       FIELD(NextClaimableTime, "next_claimable_time"), FIELD(RedemptionResponse, "redemption_response"))
RECORD(MysteryBoxDetailVariantsModel, FIELD(VariantID, "variant_id"), FIELD(VariantName, "variant_name"),
       FIELD(MaxCardCount, "max_card_count"), FIELD(OwnedCollectibles, "owned_collectibles"))
RECORD(MysteryBoxDetailWavesModel, FIELD(WaveID, "wave_id"), FIELD(WaveName, "wave_name"),
       FIELD(Variants, "variants"))
RECORD(MysteryBoxDetailSummaryModel, FIELD(SetID, "set_id"), FIELD(SetName, "set_name"),
       FIELD(SetImage, "set_image"), FIELD(SetDescription, "set_description"), FIELD(Waves, "waves"))
RECORD(MysteryBoxDetailModel, FIELD(ID, "id"), FIELD(Description, "description"),
       FIELD(Summaries, "summaries"))

Task<Reply<MysteryBoxInfoModel>> MysteryBoxService::FetchMysteryBoxAsync() {
  return Call<MysteryBoxInfoModel>(Asks(GET_NEXT_MYSTERY_BOX_TIME_ENDPOINT), {}, {},
                                   "Fetch MysteryBox returned an error", BY_GET);
}

Task<MysteryBoxService::ClaimResult> MysteryBoxService::ClaimAsync() {
  // No error text is given here, unlike in the fetches, since a failure is handled below. The
  // claim is awaited because its reply has to be converted before it is returned.
  auto reply = co_await Call<MysteryBoxClaimModel>(Adds(CLAIM_MYSTERY_BOX_ENDPOINT), {}, {}, {}, BY_GET);
  if (reply) co_return ClaimResult{std::move(reply.Data), ClaimResultCode::SUCCESS};
  // The mystery box's own code for a claim made too early goes along, so that this case can be
  // told from other failures.
  co_return ClaimFailure<ClaimResult>(reply, "MysteryBoxService",
                                      ErrorCodes::DISPENSARY_MYSTERY_BOX_CLAIM_CANNOT_CLAIM_YET);
}

Task<Reply<MysteryBoxDetailModel>> MysteryBoxService::FetchMysteryBoxDetailAsync() {
  return Call<MysteryBoxDetailModel>(Asks(GET_MYSTERY_BOX_DEFINITION_DETAILS), {}, {},
                                     "Fetch Mystery Box Detail returned an error", BY_GET);
}
}  // namespace Corvid
