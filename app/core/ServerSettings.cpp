/*
 * Names the key under which each field of ServerSettings is kept, such as "sandbox" for IsSandbox.
 */
#include "app/core/ServerSettings.h"

#include "engine/base/FieldList.h"

namespace Corvid {
RECORD(ServerSettings, FIELD(Environment, "environment"), FIELD(ServicesHostSuffix, "servicesHostSuffix"),
       FIELD(RootDomain, "rootDomain"), FIELD(SigningKey, "signingKey"),
       FIELD(OlderSigningKey, "olderSigningKey"), FIELD(IsSandbox, "sandbox"))
}
