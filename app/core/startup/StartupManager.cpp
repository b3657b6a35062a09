/*
 * Brings the app up phase by phase: OnCreated launches StartupAsync, which moves on only when
 * TryPhase reports that the current phase ended without an exception. Systems are registered under
 * the current step number; StartupRegisteredSystemsAsync starts those that are due, tries again
 * until no critical one has failed, and then raises the number. A system therefore has to be
 * registered before its step runs. A covering screen, as IsHeld tells, pauses the start before a
 * phase and between tries.
 */
#include "app/core/startup/StartupManager.h"

#include <fmt/ranges.h>

#include "app/account/AuthorizationManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "app/core/time/ExtendedTime.h"
#include "app/net/MaintenanceModeManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Logged.h"
#include "engine/base/OnExit.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Content.h"

namespace Corvid {
COMPONENT(StartupManager, FIELD(RunsSequence, "runsSequence"), FIELD(testSceneName), FIELD(firstMark))

static constexpr const char* LOG_PREFIX = "<color=green>[StartupManager]</color> ";

// Without a manager this is false, so nothing is held before one exists.
static bool IsUnderMaintenance() {
  const Ref<MaintenanceModeManager> maintenance = MaintenanceModeManager::Instance();
  return maintenance && maintenance->IsShowingMaintenanceMode();
}

static void SetServerErrorPopups(bool on) {
  if (const Ref<PopupManager> popups = PopupManager::Instance()) popups->SetServerErrorPopupEnabled(on);
}

bool StartupManager::IsAtLogin() {
  return Instance() && Instance()->phase == Phase::Session;
}

bool StartupManager::IsPreAuthStartupCompleted() {
  // Relies on the order of Phase: Features, Finish and Done come after Session.
  return Instance() && Instance()->phase > Phase::Session;
}

bool StartupManager::IsFinished() {
  return Instance() && Instance()->phase == Phase::Done;
}

void StartupManager::Log(const std::string& text) {
  AppLog::Log(LOG_PREFIX + text);
}

void StartupManager::LogWarning(const std::string& text) {
  AppLog::LogWarning(LOG_PREFIX + text);
}

void StartupManager::LogError(const std::string& text) {
  AppLog::LogError(LOG_PREFIX + text);
}

void StartupManager::OnCreated() {
  SetLogToConsole(DebugManager::IsDebugBuild());
  if (RunsSequence) Forget(StartupAsync());
}

Task<> StartupManager::StartupAsync() {
  usualRetryAttempts = ConfigManager::Get(ConfigSection::UI, "DefaultServerRetryAttempts", 3);
  usualRetryDelay = ConfigManager::Get(ConfigSection::UI, "DefaultServerRetryDelay", 2.0);
  const double startTime = ExtendedTime::GetRealtimeSinceStartupTMP();
  Log(fmt::format("====== STARTUP MANAGER ====== START at time={:.3f}", startTime));
  while (phase != Phase::Done) {
    if (co_await TryPhase())
      phase = Phase(int(phase) + 1);
    else if (Phone::IsQuitting())
      co_return;
    else
      co_await WaitForUserToTryAgain();
  }
  const double now = ExtendedTime::GetRealtimeSinceStartupTMP();
  Log(fmt::format("====== STARTUP MANAGER ====== FINISH at time={:.3f} elapsed={:.3f}", now,
                  now - startTime));
}

// A phase that throws is run again, and passes quickly over the systems that it has started already.
Task<bool> StartupManager::TryPhase() {
  // Indexed by phase, so the order must match the enumeration. Done has no entry: the loop in
  // StartupAsync ends before it could be looked up.
  static constexpr std::array PHASES = {&StartupManager::StartFoundation,
                                        &StartupManager::StartInfrastructure, &StartupManager::StartSession,
                                        &StartupManager::StartFeatures, &StartupManager::Finish};
  try {
    co_await WaitWhileHeld();
    co_await (this->*PHASES[size_t(phase)])();
    co_return true;
  } catch (const std::exception& error) {
    if (!Phone::IsQuitting()) AppLog::LogException(error);
  }
  co_return false;
}

bool StartupManager::IsRegistered(const std::type_info& type) const {
  return std::ranges::count(registeredSystems, TypeName(type), &SystemInfo::Name) > 0;
}

void StartupManager::Register(const std::type_info& type, SystemStartupType startupType,
                              Ref<IStartupSystemAsync> system, SystemInfo::Maker make) {
  SystemInfo& info = *registeredSystems.emplace_back(std::make_shared<SystemInfo>());
  info.StartupType = startupType;
  info.Name = TypeName(type);
  // IsDue compares this number for DESIRABLE systems: a failed one is tried again only while the
  // step it was registered for is still running.
  info.Step = currentSystemsStartupStep;
  info.System = std::move(system);
  info.Make = std::move(make);
}

SystemInfo::Maker StartupManager::FromTemplate(std::string path) {
  // Runs at the first start and not at registration, so the template is loaded late. An empty
  // path, or a template without a start-up component, gives null, which SystemInfo counts as a
  // failed start.
  return [path, parent = GetObject()]() -> Ref<IStartupSystemAsync> {
    const Ref<SceneObject> original = path.empty() ? nullptr : Content::Template(path);
    if (original && original->Get<IStartupSystemAsync>())
      return Clone(original, parent)->Get<IStartupSystemAsync>();
    LogWarning("Failed to load asset! path=" + path);
    return {};
  };
}

Task<> StartupManager::StartupRegisteredSystemsAsync(int retryAttempts, double retryDelay) {
  for (int attempt = 1;; ++attempt) {
    co_await WaitWhileHeld();
    const bool hasStarted = co_await TryStartupRegisteredSystemsAsync(currentSystemsStartupStep, attempt);
    if (hasStarted && !IsHeld()) break;
    if (Phone::IsQuitting()) throw Cancelled();
    // This still raises attempt, but skips the limit and the delay below, as the next try first
    // waits for the hold to end. A try that succeeded while held is repeated too, and starts only
    // what is still due.
    if (IsHeld()) continue;  // systems that failed for the same reason get another try
    // With retryAttempts 3, failed attempts 1 to 3 are followed by the delay, and the failure of
    // attempt 4 asks the user. Setting 0 lets the loop's increment begin again at 1.
    if (attempt > retryAttempts) {
      co_await WaitForUserToTryAgain();
      attempt = 0;
    } else if (retryDelay > 0) {
      co_await Delay(retryDelay, Clock::Real);
    }
  }
  ++currentSystemsStartupStep;
}

// While systems start, server errors are only noted: the user hears of the worst one when the step gives up.
Task<bool> StartupManager::TryStartupRegisteredSystemsAsync(int step, int attempt) {
  SetServerErrorPopups(false);
  const OnExit popupsOn([] { SetServerErrorPopups(true); });
  // A copy that shares the SystemInfo objects, so systems registered while the starts are awaited
  // neither disturb this try nor join it.
  auto picked = registeredSystems;
  std::erase_if(picked, [&](const auto& system) { return !system->IsDue(step, attempt); });
  std::vector<AnyTask> starts;
  for (const auto& system : picked) starts.push_back(system->StartupAsync());
  co_await AllOf(std::move(starts));
  // Only critical failures make the try fail; whether others are started again is left to IsDue. A
  // system that turned out not to be needed doesn't count, as HasFailed asks IsEnabled again.
  co_return std::ranges::none_of(picked, [](const auto& system) {
    return system->StartupType == SystemStartupType::CRITICAL && system->HasFailed();
  });
}

// Start-up rests behind a screen that closes the app, but before the session only behind that of the
// maintenance: the update screen needs what comes up there. What comes up after the login needs a user.
bool StartupManager::IsHeld() const {
  if (phase < Phase::Session) return IsUnderMaintenance();
  return PopupManager::IsAppCovered() || (phase > Phase::Session && !AuthorizationManager::IsAdmitted());
}

Task<> StartupManager::WaitWhileHeld() {
  co_await Until([this] { return !IsHeld(); });
}

// The overlay stays longer than others usually may: on a silent line the start takes its time.
Task<> StartupManager::CoverUntilFinished() {
  const LoadingLease overlay({.Timeout = std::numeric_limits<float>::max()});
  co_await Until([this] { return phase == Phase::Done || IsHeld(); });
}

// The wait takes a second at least, so that a popup that is refused or cleared can't make the start-up spin.
Task<> StartupManager::WaitForUserToTryAgain() {
  // While held there is no popup and no pause here: both callers loop back to WaitWhileHeld, which
  // does the waiting.
  if (IsHeld()) co_return;
  const AnyTask second = Delay(1, Clock::Real);
  if (!PopupManager::Instance())
    LogError("Failed to startup!");
  else
    co_await AskToTryAgain();
  co_await Outcome{second};
}

void StartupManager::ReportFailedSystems() const {
  std::vector<std::string> names;
  bool isGrave = false;
  for (const auto& system : registeredSystems) {
    if (!system->HasFailed()) continue;
    names.push_back(system->Name);
    // Counts on the order of SystemStartupType: MAJOR and CRITICAL lead to the popup, lesser
    // failures only to the log.
    isGrave |= system->StartupType >= SystemStartupType::MAJOR;
  }
  if (!names.empty())
    LogError(fmt::format("Failed to startup following systems: {}", fmt::join(names, ", ")));
  if (isGrave && PopupManager::Instance()) PopupManager::Instance()->DisplayServerErrorPopup();
}
}  // namespace Corvid
