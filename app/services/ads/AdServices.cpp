/*
 * Sets up the local forms of the three advertising services, and holds the popups for when there
 * is nothing to show.
 */
#include "app/services/ads/AdServices.h"

#include "app/core/text/TermLookup.h"
#include "app/services/ads/local/LocalOfferWall.h"
#include "app/services/ads/local/LocalVideoServices.h"
#include "app/ui/popups/PopupManager.h"

namespace Corvid {
// A platform has to replace these before the providers start to listen, since listeners are tied
// to the events of the service object they found.
AdServices::AdServices()
    : Mediation(std::make_shared<LocalMediationService>()),
      OfferWall(std::make_shared<LocalOfferWall>()),
      BuiltIn(std::make_shared<LocalAdsService>()) {}

static void TellOfNone(const char* titleTerm, const char* messageTerm) {
  PopupManager::Instance()->ShowConfigurablePopup(
      PopupWindowData::GetConfirm(TermLookup::Get(titleTerm), TermLookup::Get(messageTerm)));
}

void ShowNoAdsAvailablePopup() {
  TellOfNone("Store/NO_VIDEOS_TITLE", "Store/NO_VIDEOS_MESSAGE");
}

void ShowNoOffersPopup() {
  TellOfNone("Store/NO_OFFERS_TITLE", "Store/NO_OFFERS_MESSAGE");
}
}  // namespace Corvid
