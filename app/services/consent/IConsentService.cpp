/*
 * Fills the singleton with a local consent service when it is constructed.
 */
#include "app/services/consent/IConsentService.h"

#include "app/services/consent/LocalConsentService.h"

namespace Corvid {
ConsentServices::ConsentServices() : Service(std::make_shared<LocalConsentService>()) {}
}  // namespace Corvid
