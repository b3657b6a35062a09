// FeatureStateSettings: which features are switched on, by the settings' section FeatureStates.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
// On comes first, so a value-initialized state is On. Off hides a feature's view, while TempOff
// leaves it as it was; neither counts as on.
BOOST_DEFINE_ENUM_CLASS(FeatureState, On, Off, TempOff)

class FeatureStateSettings {
 public:
  // Reads the setting through ConfigManager, so a remote value wins over the built-in one. The
  // edition isn't looked at here.
  static FeatureState GetFeatureState(std::string_view feature, FeatureState defaultValue);
  // What the edition that runs doesn't have is off for good, whatever the settings say.
  static FeatureState GetStateHere(std::string_view feature);
  // A feature that the settings don't name is on.
  static bool IsOn(std::string_view feature) {
    // TempOff gives false, as Off does. The edition plays no part: with no setting for "Contests"
    // this is true even in a bundle without contests, where GetStateHere gives Off.
    return GetFeatureState(feature, FeatureState::On) == FeatureState::On;
  }
  // Shows or hides the view of a feature. While the feature is only off for now, the view stays as it is.
  static void SetStateForSection(const Ref<Object>& view, FeatureState featureState);

  // These are keys in the section FeatureStates. The text, not the constant's name, is what is
  // looked up, so changing a text detaches it from its setting, and IsOn then takes the feature to
  // be on.
  static constexpr const char* FEATURE_KEY_FUSION = "Fusion";
  static constexpr const char* FEATURE_KEY_NEWS = "News";
  static constexpr const char* FEATURE_KEY_MISSIONS = "Missions";
  static constexpr const char* FEATURE_KEY_COLLECTION = "Collection";
  static constexpr const char* FEATURE_KEY_COLLECTIBLE_DETAIL = "CollectibleDetail";
  static constexpr const char* FEATURE_KEY_AWARDS = "Awards";
  static constexpr const char* FEATURE_KEY_AWARDS_HOME = "Home_Awards";
  static constexpr const char* FEATURE_KEY_TRADE = "Trade";
  static constexpr const char* FEATURE_KEY_STORE = "Store";
  static constexpr const char* FEATURE_KEY_CLAIM = "Claim";
  static constexpr const char* FEATURE_KEY_SETS = "Sets";
  static constexpr const char* FEATURE_KEY_PROGRESS = "Progress";
  static constexpr const char* FEATURE_KEY_FEED = "Feed";
  static constexpr const char* FEATURE_KEY_TRADELIST = "TradeList";
  static constexpr const char* FEATURE_KEY_SPIN = "Spin";
  static constexpr const char* FEATURE_KEY_ACTIVITY = "Activity";
  static constexpr const char* FEATURE_KEY_SETTINGS = "Settings";
  static constexpr const char* FEATURE_KEY_ACHIEVEMENTS = "Achievements";
  static constexpr const char* FEATURE_KEY_INBOX = "Inbox";
  static constexpr const char* FEATURE_KEY_COINS_REWARD = "Coins";
  static constexpr const char* FEATURE_KEY_MYSTERY_BOX_REWARD = "MysteryBox";
  static constexpr const char* FEATURE_KEY_RECENTLY_COLLECTED = "RecentlyCollected";
  // This and the next two are looked up separately: "Ads" set to Off doesn't switch off "NewAds"
  // or "ArcadeEnergyAds" in this class.
  static constexpr const char* FEATURE_KEY_ADS = "Ads";
  static constexpr const char* FEATURE_KEY_NEW_ADS = "NewAds";
  static constexpr const char* FEATURE_KEY_ARCADE_ENERGY_ADS = "ArcadeEnergyAds";
  // GetStateHere checks this one against the built bundle, and the next against the app that is
  // running, before it reads any setting.
  static constexpr const char* FEATURE_KEY_CONTESTS = "Contests";
  static constexpr const char* FEATURE_KEY_COLLECTOR_TIMELINE = "CollectorTimeline";
  // Not covered by the edition check for "Contests": GetStateHere goes by its setting alone.
  static constexpr const char* FEATURE_KEY_CONTEST_SCORING = "ContestScoring";
  static constexpr const char* FEATURE_KEY_CAMPAIGNS = "Campaigns";
  static constexpr const char* FEATURE_KEY_WELCOME_SPOTLIGHT = "WelcomeSpotlight";
  static constexpr const char* FEATURE_KEY_SHARE = "Share";
  static constexpr const char* FEATURE_KEY_CURATED_COLLECTIONS = "CuratedCollections";
  static constexpr const char* FEATURE_ONLINE_STATUS_INDICATIOR = "OnlineStatusIndicator";
  static constexpr const char* FEATURE_KEY_HEATINDEX = "HeatIndex";
  static constexpr const char* FEATURE_KEY_CURRENCY_STORE = "CurrencyStore";
  static constexpr const char* FEATURE_KEY_BULK_TRADING = "BulkTrading";
};
}  // namespace Corvid
