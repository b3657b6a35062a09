/*
 * Fetches the sandbox's offers and shows each fetched list once. RequestContent starts Fetch,
 * which fills offers and raises ContentReady or RequestFailed. Show then moves the list into the
 * popup, so a new request is needed before IsContentAvailable is true again. SetUserId drops both
 * the list and a running request, which keeps one user's offers from the next.
 */
#include "app/services/ads/local/LocalOfferWall.h"

#include "app/net/Call.h"
#include "app/services/LocalServices.h"
#include "app/services/ServiceJournal.h"
#include "app/services/ads/OfferWallPlacements.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
struct WallOffers {
  std::vector<WallOffer> Offers;
};
RECORD(WallOffers, FIELD(Offers, "offers"))

struct WallRequest {
  std::string Placement;
};
RECORD(WallRequest, FIELD(Placement, "placement"))

void LocalOfferWall::SetUserId(const std::string& id) {
  ServiceJournal("ads").Write("offer_wall_user", {{"id", id}});
  request.Forget();
  fetching = {};
  offers.clear();
}

bool LocalOfferWall::IsContentAvailable(const std::string& placement) const {
  return placement == OfferWallPlacements::Placement_OfferWall && !offers.empty();
}

void LocalOfferWall::RequestContent(const std::string& placement) {
  // Such a placement is answered as ready although it has nothing. The listener learns that from
  // IsContentAvailable.
  if (placement != OfferWallPlacements::Placement_OfferWall || !LocalServices::HasSandbox())
    return ContentReady.Raise(placement);
  // A request made while another runs starts nothing, and the running one's event answers both.
  if (fetching.IsDone()) fetching = Fetch(placement, request.Begin());
}

Task<> LocalOfferWall::Fetch(std::string placement, Latest::Run run) {
  offers.clear();
  const auto reply = co_await Call<WallOffers>(Asks("outside://offers"), WallRequest{placement}, run.Token());
  // A run that SetUserId has forgotten ends silently: it neither fills the list nor raises an
  // event.
  if (!run.IsCurrent()) co_return;
  if (!reply) co_return RequestFailed.Raise(placement, "The sandbox lists no offers");
  offers = reply.Data->Offers;
  ContentReady.Raise(placement);
}

Task<> LocalOfferWall::Show(std::string placement) {
  if (wall) co_return;
  wall = LocalServices::Show<OfferWallPopup>("services/OfferWall");
  ContentShown.Raise(placement);
  co_await wall->Present(std::exchange(offers, {}));
  ContentDismissed.Raise(placement);
}
}  // namespace Corvid
