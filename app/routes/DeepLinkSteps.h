// What the hosts do that are more than one screen. Each answers whether the link was handled, and ends when
// its screen has been asked for. While a server is asked, the loading overlay keeps other links away.
#pragma once
#include "app/routes/DeepLink.h"

namespace Corvid {
// home
Task<bool> HandleHomeDeepLink(DeepLink link);
// threads: always leaves a way back
Task<bool> HandleThreadsDeepLink(DeepLink link);
// iam:EVENT, for analytics alone
Task<bool> HandleDeeplinkEvent(DeepLink link);
// sets[:SET[:WAVE[:VARIANT]]]
Task<bool> HandleSetDeepLink(DeepLink link);
// currencystore
Task<bool> HandleCurrencyStoreDeepLink(DeepLink link);
// product[:PRODUCT]
Task<bool> HandleProductDeepLinkAsync(DeepLink link);
// article[:ARTICLE]
Task<bool> HandleArticleDeepLinkAsync(DeepLink link);
// campaigns[:CAMPAIGN]
Task<bool> HandleCampaignsDeeplinkAsync(DeepLink link);

// ads:menu|coins_video|gems_video|watch_to_earn|app_downloads_offer
// ads:video[:coins|gems]
// ads:ad_placement:PLACEMENT:TYPE
Task<bool> HandleAdsDeepLinkAsync(DeepLink link);

// contests[:upcoming|joined]
// contests:details|eligible|prizes|schedule|scoring:CONTEST
// contests:lineup:CONTEST[:edit[:SLOT]]
// contests:standings:CONTEST[:SEASON TYPE:SEASON]
Task<bool> HandleContestsDeepLink(DeepLink link);

// curated_collections[:public]
// curated_collections:personal[:PROFILE|mine]
// curated_collections:details:COLLECTION[:PROFILE|mine]
Task<bool> HandleCuratedCollectionsDeepLink(DeepLink link);

// timeline[:public|personal[:POST]]
Task<bool> HandleTimelineDeepLink(DeepLink link);
}  // namespace Corvid
