// GameConfig: which edition was built and which one runs, against which servers, and their addresses.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
class GameConfig {
 public:
  // BundleName has the editions that can be built as an app, AppName those that the servers know. Members of
  // the same name are the same edition.
  enum class BundleName {
    Unknown = -1,
    Tide,
    Summit,
    Rally,
    Circuit,
    Orbit,
    Fable,
    Thicket,
    Lantern,
    Atrium
  };
  BOOST_DESCRIBE_NESTED_ENUM(BundleName, Unknown, Tide, Summit, Rally, Circuit, Orbit, Fable, Thicket,
                             Lantern, Atrium)
  enum class AppName {
    Unknown = -1,
    Tide,
    Summit,
    Rally,
    Circuit,
    Orbit,
    Fable,
    Thicket,
    Lantern,
    Atrium,
    Quarry,
    Meadow
  };
  BOOST_DESCRIBE_NESTED_ENUM(AppName, Unknown, Tide, Summit, Rally, Circuit, Orbit, Fable, Thicket, Lantern,
                             Atrium, Quarry, Meadow)
  enum class Environment { Unknown = -1, Dev, QA, Prod };
  BOOST_DESCRIBE_NESTED_ENUM(Environment, Unknown, Dev, QA, Prod)
  enum class Platform { All = -1, iOS, Android };
  BOOST_DESCRIBE_NESTED_ENUM(Platform, All, iOS, Android)

  static constexpr const char* ApplicationVersion = "19.3.0";
  static constexpr int BuildNumber = 500630;
  static constexpr const char* SCHEME = "https";
  static constexpr BundleName LAUNCHER_BUNDLE = BundleName::Atrium;

  // Reads the edition from the settings, and makes it the running one.
  static void ApplyConfigSettings();

  static BundleName GetBundle();
  static std::string GetBundleString();
  static std::string GetBundleStringLower();
  static std::string GetBundleStringUpper();
  static Environment GetEnv();
  static std::string GetEnvString();
  static std::string GetEnvStringLower();
  static std::string GetEnvStringUpper();
  static int GetYear();

  // The edition that runs. The default one is the bundle's own.
  static AppName GetApp();
  static std::string GetAppString();
  static std::string GetAppStringLower();
  static std::string GetAppStringUpper();
  static AppName GetDefaultApp();
  static bool IsDefaultAppSet();
  static std::vector<AppName> GetSupportedApps();
  static AppName GetAppNameFromBundleName(BundleName bundle);
  static bool IsAppBundle(AppName app);

  // False for an edition that this build can't run, and then nothing changes.
  static bool SetApp(AppName app);
  // Also takes over the user's session and the card data. A failure undoes nothing, so switch back then.
  static Task<bool> SwitchApp(AppName app);
  static Task<> SwitchToDefaultApp();
  static void ReinitializeFactories();

  static bool HasContestsFor(BundleName bundle);
  static bool HasCuratedCollectionsFor(BundleName bundle);
  static bool HasCollectorTimelineFor(BundleName bundle);
  static bool HasTradeImprovementsFor(BundleName bundle);

  static std::string GetRateAppUrl();
  static std::string GetSocialSharingUrl();
  static std::string GetForceUpdateUrl();

  // The domain of the older servers and the asset host.
  static std::string GetRootDomain();
  // An address on an older server, and a folder of the asset host. Both are empty while edition or
  // environment is unknown.
  static std::string URLWithEndPoint(std::string_view endPoint, bool legacyAPI);
  static std::string URLForS3WithEndPoint(std::string_view endPoint);
};
}  // namespace Corvid
