// The start-up sequence: every long-lived system of the app, in the order in which they come up. This is the
// one file that knows them all. Systems that are added before the same step start side by side.
#include "app/account/AuthorizationManager.h"
#include "app/account/privacy/PrivacyManager.h"
#include "app/articles/ArticleManager.h"
#include "app/campaigns/CampaignManager.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/contests/HeatIndexManager.h"
#include "app/contests/RubricManager.h"
#include "app/core/assets/RemoteAssetDownloadManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/SceneConfig.h"
#include "app/core/config/SceneNames.h"
#include "app/core/device/MemoryManager.h"
#include "app/core/device/SystemUtils.h"
#include "app/core/device/VibrationManager.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/tasks/AsyncOperationManager.h"
#include "app/core/tasks/FrameEventSender.h"
#include "app/core/tasks/RoutineManager.h"
#include "app/core/text/CensorshipManager.h"
#include "app/core/text/LocalizationManager.h"
#include "app/crafting/CraftingManager.h"
#include "app/ftue/FTUEManager.h"
#include "app/guide/GuideManager.h"
#include "app/home/ActivityManager.h"
#include "app/home/DiscoveryManager.h"
#include "app/home/sections/announcements/AnnouncementManager.h"
#include "app/mail/MailManager.h"
#include "app/missions/MissionManager.h"
#include "app/net/ForceUpdateManager.h"
#include "app/net/MaintenanceModeManager.h"
#include "app/net/ServiceLocator.h"
#include "app/net/pictures/DiskCacheManager.h"
#include "app/net/pictures/MemoryCacheManager.h"
#include "app/net/pictures/TextureManager.h"
#include "app/net/validators/ValidationManager.h"
#include "app/notifications/CloudMessagingManager.h"
#include "app/notifications/LocalNotificationManager.h"
#include "app/notifications/PushNotificationsManager.h"
#include "app/profile/PersonalInfoManager.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/score/CollectionScorePercentileManager.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/rewards/free/GiveawaysManager.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/routes/DeepLinkManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ads/AdUnitsProvider.h"
#include "app/services/ads/RewardedAdService.h"
#include "app/services/engagement/EngagementManager.h"
#include "app/services/platform/CrashReportManager.h"
#include "app/services/platform/PlatformSystems.h"
#include "app/services/signin/FacebookManager.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/social/feed/FeedManager.h"
#include "app/social/sharing/RenderingManager.h"
#include "app/social/sharing/ShareToSocialMediaManager.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/store/StoreManager.h"
#include "app/store/payments/IapManager.h"
#include "app/trade/TradeManager.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/layers/LayeredSceneManager.h"
#include "app/ui/loading/SplashScreenController.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/MiddleLayoutTemplateInitializer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/presentation/AdjustableVisualManager.h"
#include "engine/draw/Rehearsal.h"
#include "engine/scene/Scenes.h"

namespace Corvid {
using enum SystemStartupType;

// Adds a system to the coming step.
template <class T>
static void Add(SystemStartupType type = SIGNIFICANT) {
  if constexpr (std::derived_from<T, Component>)
    StartupManager::Instance()->RegisterSceneSystem<T>(type);
  else
    StartupManager::Instance()->RegisterSingletonSystem<T>(type);
}

// Starts a system in a step of its own, without retries.
template <class T>
static Task<> Start(SystemStartupType type = SIGNIFICANT) {
  // Whatever was added earlier and hasn't been started yet would go into this step as well, so a
  // Start belongs after the step that runs the pending Add calls.
  Add<T>(type);
  return StartupManager::Instance()->StartupRegisteredSystemsAsync();
}

// Brings up the base one system at a time: each step is awaited before the next is registered, so
// a system may lean on those above it but not on those below.
Task<> StartupManager::StartFoundation() {
  co_await Start<FrameEventSender>(CRITICAL);
  LocalizationManager::Init();
  co_await Start<RoutineManager>();
  co_await Start<ForceUpdateManager>();
  co_await Start<ValidationManager>();
  co_await Start<MaintenanceModeManager>(CRITICAL);
  co_await Start<AdjustableVisualManager>();

  // This list is read before ConfigManager::Initialize is given the EngagementManager further
  // down, so it can't depend on what that call brings in.
  co_await LoadStartupScenes("PreInitializationStartupScenes");
  // The scenes have to be loaded before the controller can be looked up. With a test scene set,
  // LoadStartupScenes loads nothing, and the handle may stay empty.
  splashScreenController = Scenes::Find<SplashScreenController>();
  firstMark.Destroy();
  SetProgress(20);

  co_await Start<AppTrackingTransparencyManager>();
  // The instance itself is registered here, and the same one goes to ConfigManager once its step
  // has been awaited. Moving Initialize up would hand over an engagement system that hasn't run
  // its start.
  RegisterSystem(EngagementManager::Instance(), SIGNIFICANT);
  co_await StartupRegisteredSystemsAsync();
  ConfigManager::Initialize(EngagementManager::Instance());

  co_await Start<NavigationManager>();
  co_await Start<AnalyticsManager>();
  co_await Start<DeepLinkManager>();
  co_await Start<GlobalEventDispatcher>();
  co_await Start<SystemUtils>();
}

Task<> StartupManager::StartInfrastructure() {
  SetProgress(40);
  // Nothing here waits for the layout scene, so the code that follows can't count on it being
  // there.
  Forget(MiddleLayoutTemplateInitializer::LoadLayoutScene());

  // The order of these lines promises nothing about who is ready first. A system that needs
  // another one of this group to be finished has to move to a later step.
  Add<RemoteAssetDownloadManager>();
  Add<FacebookManager>();
  Add<CorvidExceptionReporter>();
  Add<PushNotificationsManager>();
  Add<MemoryManager>();
  Add<MemoryCacheManager>();
  Add<DiskCacheManager>();
  Add<SceneConfig>();
  Add<BackButtonManager>();
  Add<AsyncOperationManager>();
  Add<CensorshipManager>();
  Add<TextureManager>();
  Add<GyroscopeManager>();
  Add<CollectionScorePercentileManager>();
  Add<TradeManager>();
  Add<StoreManager>();
  Add<CraftingManager>();
  Add<TimedClaimableManager>();
  Add<GiveawaysManager>();
  Add<FTUEManager>();
  Add<AppSettings>();
  Add<AnnouncementManager>();
  Add<VibrationManager>();
  Add<LayeredSceneManager>();
  co_await RunRetriedStep();

  SetProgress(60);
  std::vector<AnyTask> overlayScenes{Scenes::Load(SceneNames::Transition), Scenes::Load(SceneNames::Tooltips),
                                     Scenes::Load(SceneNames::WebView)};
  if (ConfigManager::Get(ConfigSection::Scenes, "HasRedemption", true))
    overlayScenes.push_back(Scenes::Load(SceneNames::RedemptionCelebration));
  // The bar is set to 70 once the loads have been asked for, not when they are done; the await
  // comes after.
  SetProgress(70);
  co_await AllOf(overlayScenes);
}

// Without a stored session this waits until somebody has signed in.
Task<> StartupManager::StartSession() {
  // Profile and authorization share one step, so neither can expect the other to be ready while it
  // starts.
  Add<ProfileManager>(CRITICAL);
  Add<AuthorizationManager>(CRITICAL);
  co_await RunRetriedStep();

  SetProgress(80);
  co_await RunRetriedStep();  // for what has failed so far
}

// Runs three steps: the broad group, then CollectorTimelineService, then ActivityManager. The
// first two go through RunRetriedStep, the last one doesn't.
Task<> StartupManager::StartFeatures() {
  Add<DiscoveryManager>(MAJOR);
  Add<CollectibleManager>(CRITICAL);
  Add<IapManager>();
  Add<MailManager>(MAJOR);
  Add<ArticleManager>();
  Add<CampaignManager>();
  Add<FeedManager>();
  Add<CuratedCollectionsService>();
  Add<RewardedAdService>();
  Add<AwardsManager>();
  Add<ArcadeManager>();
  Add<PersonalInfoManager>();
  Add<CustomizationManager>(MAJOR);
  Add<TrophyManager>();
  Add<RenderingManager>();
  Add<ShareToSocialMediaManager>();
  Add<RubricManager>(MAJOR);
  Add<HeatIndexManager>();
  Add<MysteryBoxManager>();
  Add<MissionManager>();
  Add<GuideManager>();
  Add<LocalNotificationManager>();
  Add<PrivacyManager>();
  Add<CloudMessagingManager>();
  Add<CrashReportManager>();
  co_await RunRetriedStep();
  Add<CollectorTimelineService>();
  co_await RunRetriedStep();

  MaintenanceModeManager::Instance()->Init();
  SetProgress(90);
  AnalyticsManager::TrackAppOpen();
  // Without a profile, and for a guest, the ad units aren't initialized. The null test comes first
  // and keeps IsGuest off an empty pointer.
  if (const auto profile = ProfileManager::GetCurrent(); profile && !profile->IsGuest())
    AdUnitsProvider::Initialize();
  SetProgress(100);

  // The task is kept and awaited last, so ActivityManager's step doesn't have to wait for these
  // scenes, yet StartFeatures doesn't end before they are loaded.
  const Task<> scenes = LoadStartupScenes("PostInitializationStartupScenes");
  ServiceLocator::GetContestsService();  // counts the prizes for the badge
  // ActivityManager comes after managers that feed it: MailManager, for one, registers its badge
  // counter in its own StartupAsync, two steps earlier. Moved into the big group, ActivityManager
  // could start before that counter is there.
  Add<ActivityManager>();
  co_await StartupRegisteredSystemsAsync();
  co_await scenes;
}

// Ends the start-up while the splash screen still stands: the first navigation, and a test scene
// if one is named, are awaited before it is unloaded. Unloaded sooner, it could uncover a screen
// that isn't ready.
Task<> StartupManager::Finish() {
  ReportFailedSystems();
  // Where no tutorial follows the first login, the first run ends here. Until it has, no link is followed.
  if (!GuideManager::Instance()->HasFTUEGuide()) AnalyticsManager::TrackFTUECompleted();
  co_await NavigationManager::Instance()->PostStartupNavigate();

  // The test scene takes the place of the configured scenes, which LoadStartupScenes skips
  // whenever this name is set.
  if (!testSceneName.empty()) co_await Scenes::Load(testSceneName);
  co_await Scenes::Unload(SceneNames::Splash);
  Forget(RehearseLooks());
}

// The scenes load within one frame, and wake in the order of the list.
Task<> StartupManager::LoadStartupScenes(std::string setting) {
  // The setting comes by value because the coroutine can outlive the caller's temporary string:
  // StartFeatures holds the task across another step.
  if (!testSceneName.empty()) co_return;
  std::vector<AnyTask> loads;
  for (const std::string& scene : ConfigManager::GetArray<std::string>(ConfigSection::Scenes, setting))
    if (!scene.empty()) loads.push_back(Scenes::Load(SceneNames::GetAppSceneName(scene)));
  co_await AllOf(std::move(loads));
}

// Callers pass the mark reached, from 20 up to 100, and not the distance from the last one. The
// handle is empty until StartFoundation has found the controller.
void StartupManager::SetProgress(double percentage) const {
  splashScreenController.Try(&SplashScreenController::IncrementLoadingBar, percentage);
}
}  // namespace Corvid
