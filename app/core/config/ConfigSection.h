// ConfigSection: the sections of the settings. Their names head the INI text and name the remote resources.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(ConfigSection, Cache, Config, Contests, Application, API, Facebook, Google, Support,
                        OfferWall, Mediation, Store, DeepLinking, UI, Font, Color, FTUE, Scenes,
                        Notifications, FeatureStates, ProgressBlacklist, Celebrations, URLs, Ads, Privacy,
                        ConsentProvider, Guide, RemoteAssets, None)
}
