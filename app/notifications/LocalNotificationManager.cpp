/*
 * Turns game events into reminders that the system shows at a later time, and follows the link of
 * a notice that the user opens. Each reminder has a text id, built from its type and subject,
 * which pendingNotifications maps to the number the system knows it by; the map is stored at each
 * change, so that a later run can still cancel. Handlers check the settings and call Schedule,
 * which enters the id and then posts. ConfigureLocalNotifications must come first: it loads the
 * map, registers the channel and attaches the handlers.
 */
#include "app/notifications/LocalNotificationManager.h"

#include "app/account/UserChanged.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/settings/NotificationEvents.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/tasks/FrameEventSender.h"
#include "app/core/text/TermLookup.h"
#include "app/core/utilities/Extensions.h"
#include "app/crafting/CraftingDefinitionModel.h"
#include "app/crafting/CraftingEvents.h"
#include "app/notifications/CloudMessagingManager.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "app/rewards/free/box/MysteryBoxModels.h"
#include "app/rewards/wheel/ArcadeManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/base/Crypto.h"
#include "engine/base/Time.h"
#include "engine/base/records/Codec.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/Terms.h"
#include "engine/device/Notices.h"

namespace Corvid {
using IntentData = OrderedMap<std::string, std::string>;

static constexpr char TITLE_TERM[] = "Notifications/NOTIFICATION_TITLE";
static constexpr char TERM_KEY[] = "term";  // the term of a reminder's text

// In the launcher each edition has reminders of its own. Those of the app's own edition don't name it.
static std::string IdOf(const char* type, const std::string& of) {
  // The ids are stored between runs. If their form changed, reminders pending from an earlier run
  // would no longer be found, neither to cancel nor to replace them. The cancelling by type also
  // relies on the type being spelled out in the id.
  const std::string edition = GameConfig::IsDefaultAppSet() ? "" : GameConfig::GetAppStringLower() + "_";
  return edition + type + "_" + of;
}

// A kind's own setting counts only while the master switch is on.
static bool IsAllowed(const char* kind) {
  return AppSettings::GetValueForSetting(AppSettings::IS_NOTIFICATION_SETTING_ENABLED) &&
         AppSettings::GetValueForSetting(kind);
}

// There is a second to spare, since a notice keeps the time of its posting in whole ones.
static bool IsShortFusion(DateTime posted, DateTime end) {
  // Take a limit of ten minutes: a fusion of 9:59.5 that starts at 12:00:00.7 ends at 12:10:00.2.
  // Measured from the stored 12:00:00 it lasts 10:00.2, and the spare second still lets it count
  // as short.
  return end - posted < TimeSpan::FromMinutes(LocalNotificationManager::SHORT_FUSION_TIME_MINUTES) +
                            TimeSpan::FromSeconds(1);
}

// Empty when the text holds no such map.
template <class Map>
static Map ReadMap(const std::string& text) {
  Map map;
  Reading reading;
  if (const std::optional<Json> json = ParseJson(text)) Codec<Map>::Read(map, *json, reading);
  return map;
}

void LocalNotificationManager::ConfigureLocalNotifications() {
  using Self = LocalNotificationManager;
  // Read before anything else, since this is the channel that is registered below and that each
  // new notice is posted to.
  NotificationKey = ConfigManager::Get(ConfigSection::Notifications, "Id", "");
  Listen(GlobalEventDispatcher::Of<CraftingStartedEvent>(), &Self::OnCraftingStarted);
  Listen(GlobalEventDispatcher::Of<CraftingSkippedEvent>(), &Self::OnCraftingSkipped);
  Listen(GlobalEventDispatcher::Of<CraftingCollectedEvent>(), &Self::OnCraftingCollected);
  Listen(GlobalEventDispatcher::Of<WheelEnergyUpdatedEvent>(), &Self::OnWheelEnergyUpdated);
  Listen(GlobalEventDispatcher::Of<CoinRewardReadyEvent>(), &Self::OnCoinRewardReady);
  Listen(GlobalEventDispatcher::Of<CoinRewardClaimedEvent>(), &Self::OnCoinRewardClaimed);
  Listen(GlobalEventDispatcher::Of<MysteryBoxReadyEvent>(), &Self::OnMysteryBoxReady);
  Listen(GlobalEventDispatcher::Of<MysteryBoxClaimedEvent>(), &Self::OnMysteryBoxClaimed);
  Listen(GlobalEventDispatcher::Of<ForegroundPushEvent>(), &Self::OnForegroundPush);
  Listen(GlobalEventDispatcher::Of<NotificationsDisabledEvent>(), &Self::OnNotificationsDisabled);
  Listen(GlobalEventDispatcher::Of<FusionNotificationsDisabledEvent>(), &Self::OnFusionDisabled);
  Listen(GlobalEventDispatcher::Of<ShortFusionNotificationsDisabledEvent>(), &Self::OnShortFusionDisabled);
  Listen(GlobalEventDispatcher::Of<WheelNotificationsDisabledEvent>(), &Self::OnWheelDisabled);
  Listen(GlobalEventDispatcher::Of<CoinNotificationsDisabledEvent>(), &Self::OnCoinsDisabled);
  Listen(GlobalEventDispatcher::Of<MysteryBoxNotificationsDisabledEvent>(), &Self::OnMysteryBoxDisabled);
  Listen(GlobalEventDispatcher::Of<ReminderToggledEvent>(), &Self::RemindOfKnownBox);
  Listen(GlobalEventDispatcher::Of<PushNotificationsReadEvent>(), &Self::OnSettingsRead);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &Self::OnUserChanged);
  Listen(Terms::LanguageChanged, &Self::OnLanguageChanged);

  // Loaded before anything is scheduled. A new reminder writes the whole map back, so starting
  // from an empty one would wipe the entries of earlier runs and give out their numbers again.
  pendingNotifications =
      ReadMap<OrderedMap<std::string, int>>(VenzoPlayerPrefs::pendingNotificationIds.GetValue());
  // Has to precede RemindOfKnownBox: if the user has changed, CancelAll would take the new box
  // reminder away together with the former user's.
  OnUserChanged();
  Notices::Register({NotificationKey, "Notification Channel", "Handles local app notifications"});
  RemindOfKnownBox();
  // The app may have been launched by a notice, before any listener was attached, so the first
  // look is made directly. The later calls may meet the same notice again, which the method itself
  // filters out.
  HandleNotificationDeeplink();
  Listen(Notices::Opened, &Self::HandleNotificationDeeplink);
  Listen(FrameEventSender::ApplicationFocus(), &Self::HandleNotificationDeeplink);
  Listen(FrameEventSender::ApplicationPause(), &Self::HandleNotificationDeeplink);
}

// ---- Those that are pending

void LocalNotificationManager::StorePending() const {
  VenzoPlayerPrefs::pendingNotificationIds.SetValue(ListExtensions::ToJsonString(pendingNotifications));
}

// A new id gets the highest number in use plus one: with 1 and 3 taken it becomes 4, and in an
// empty map 1. Zero is thus left for notices without an id. A known id keeps its number, since
// insert doesn't overwrite, and nothing is stored.
void LocalNotificationManager::AddPendingNotificationIdToList(const std::string& id) {
  int highest = 0;
  for (const auto& [other, number] : pendingNotifications) highest = std::max(highest, number);
  if (pendingNotifications.insert({id, highest + 1}).second) StorePending();
}

// Forgets the id without touching the notice itself; CancelPendingNotification does both.
void LocalNotificationManager::RemovePendingNotificationIdFromList(const std::string& id) {
  if (pendingNotifications.erase(id) > 0) StorePending();
}

void LocalNotificationManager::CancelPendingNotification(const std::string& id) {
  const auto pending = pendingNotifications.find(id);
  if (pending == pendingNotifications.end()) return;
  // The number is needed for cancelling and is lost with the entry, so the entry goes last.
  Notices::Cancel(pending->second);
  RemovePendingNotificationIdFromList(id);
}

void LocalNotificationManager::CancelWhere(const std::function<bool(const std::string& id)>& matches) {
  // Works on a copy, because each cancellation erases from the map and would invalidate the
  // iterator of a loop over it.
  const auto all = pendingNotifications;
  for (const auto& [id, number] : all)
    if (matches(id)) CancelPendingNotification(id);
}

void LocalNotificationManager::CancelNotificationType(const std::string& type) {
  // The type may stand anywhere in the id, as an edition's name can precede it. Reminders of all
  // editions are therefore cancelled.
  CancelWhere([&](const std::string& id) { return id.find(type) != id.npos; });
}

void LocalNotificationManager::CancelAll() {
  // Empties the map in one go; cancelling id by id would store it once for each.
  pendingNotifications.clear();
  StorePending();
  Notices::CancelAll();
}

// An account has a profile in each edition, and keeps its reminders when the app goes from one to another.
void LocalNotificationManager::OnUserChanged() {
  static const PlayerPrefRecord<std::string> remindedUser("Pending_Notification_User");
  // The last user is kept in the preferences, so a change between two runs is noticed as well.
  const std::string user = VenzoPlayerPrefs::venzoUserId.GetValue(), former = remindedUser.GetValue();
  if (user == former) return;
  remindedUser.SetValue(user);
  // With no former user on record the pending reminders stay. Going from user A to an empty id
  // cancels them and records the empty id; going from there to B only records B.
  if (!former.empty()) CancelAll();
}

// ---- Posting

std::string LocalNotificationManager::BuildIntentData(const std::string& key, const std::string& value,
                                                      std::string id) {
  // A fresh id keeps two pushes with the same link apart, so that opening the second isn't taken
  // for a repeated click on the first.
  if (id.empty()) id = NewGuid();
  return ListExtensions::ToJsonString(IntentData{{key, value}, {ID_KEY, std::move(id)}});
}

void LocalNotificationManager::HandleCreateNotification(DateTime time, const std::string& title,
                                                        const std::string& body,
                                                        const std::string& intentData, const std::string& id,
                                                        bool fromRemote) {
  IntentData data = ReadMap<IntentData>(intentData);
  // A notice made from a push isn't in the pending map. It is posted with number 0 and can't be
  // cancelled by id.
  const bool hasNumber = !fromRemote && !id.empty();
  // Text that can't be read as a map counts as empty too. An id must already be pending, as its
  // number is looked up there.
  if (data.empty() || (hasNumber && !pendingNotifications.contains(id)))
    return AppLog::LogError("A notice can't be posted: " + (id.empty() ? title : id));
  // This is the time of posting, not the time the notice is due. OnShortFusionDisabled measures a
  // fusion's length from it, and HandleNotificationDeeplink uses it to tell one posting from the
  // next.
  data[TIME_KEY] = FormatDate(UtcNow(), "yyyy-MM-ddTHH:mm:ssZ");
  Notices::Post({.Number = hasNumber ? pendingNotifications.at(id) : 0,
                 .Channel = NotificationKey,
                 .Title = title,
                 .Text = body,
                 .SmallIcon = SMALL_ICON,
                 .LargeIcon = LARGE_ICON,
                 .Data = ListExtensions::ToJsonString(data),
                 .Due = time});
}

// The latest time counts: the former reminder of the same thing gives way, whatever has become of that.
void LocalNotificationManager::Schedule(const std::string& id, DateTime time, const char* link,
                                        const char* bodyTerm) {
  // Must come before the posting, which refuses an unknown id. An id that is still pending keeps
  // its number, and so the new notice is posted under the same one.
  AddPendingNotificationIdToList(id);
  // The term travels with the notice, so that OnLanguageChanged can translate the text again
  // later, even in another run.
  const IntentData data = {{DEEPLINK_KEY, link}, {ID_KEY, id}, {TERM_KEY, TermLookup::FilterKey(bodyTerm)}};
  HandleCreateNotification(time, TermLookup::Get(TITLE_TERM), TermLookup::Get(bodyTerm),
                           ListExtensions::ToJsonString(data), id, false);
}

void LocalNotificationManager::OnLanguageChanged() {
  for (Notice& notice : Notices::GetScheduled()) {
    const IntentData data = ReadMap<IntentData>(notice.Data);
    // Notices made from pushes carry no term: their text came ready-made and stays as it is.
    if (!data.contains(TERM_KEY)) continue;
    notice.Title = TermLookup::Get(TITLE_TERM);
    notice.Text = TermLookup::Get(data.at(TERM_KEY));
    // Posted directly, with its data unchanged. HandleCreateNotification would stamp a new posting
    // time, and a long fusion close to its end would then look like a short one.
    Notices::Post(std::move(notice));
  }
}

void LocalNotificationManager::OnForegroundPush(const ForegroundPushEvent& event) {
  // Due at once. The link may be NOT_APPLICABLE, but is stored all the same: without a link entry
  // the opening would not be tracked.
  HandleCreateNotification(UtcNow(), event.Title, event.Body,
                           BuildIntentData(DEEPLINK_KEY, event.DeepLink, ""), "", true);
}

void LocalNotificationManager::HandleNotificationDeeplink() {
  const std::optional<Notice> notice = Notices::GetOpenedBy();
  if (!notice) return;
  IntentData data = ReadMap<IntentData>(notice->Data);
  if (!data.contains(DEEPLINK_KEY)) return;
  // The same opened notice can be reported at each change of focus. The id alone wouldn't do to
  // recognise it: the box reminder has the same id each time, and only the posting time shows that
  // it is a new one.
  if (data[ID_KEY] == lastClickedId && data[TIME_KEY] == lastClickedTime) return;
  const std::string link = data[DEEPLINK_KEY];
  // Without a real link the app stays where it is, but the click is still remembered and tracked.
  if (link != CloudMessagingManager::NOT_APPLICABLE)
    NavigationManager::Instance()->SetDeepLink(link, DeepLinkSource::NOTIFICATION);
  lastClickedId = data[ID_KEY];
  lastClickedTime = data[TIME_KEY];
  AnalyticsManager::TrackEvent(AnalyticsConstants::NOTIFICATION_CLICKED,
                               {"notification_type", LOCAL, "notification_title", notice->Title,
                                "notification_text", notice->Text, "notification_deeplink", link});
}

// ---- What there is to remind of

void LocalNotificationManager::OnCraftingStarted(const CraftingStartedEvent& event) {
  // A fusion that can be claimed already leaves nothing to wait for.
  if (!event.craftModelData || event.craftModelData->IsClaimable()) return;
  if (!IsAllowed(AppSettings::ALLOW_FUSION_NOTIFICATIONS)) return;
  // Short fusions need their own setting on top of the general one for fusions.
  if (IsShortFusion(UtcNow(), event.endTime) &&
      !AppSettings::GetValueForSetting(AppSettings::ALLOW_SHORT_FUSION_NOTIFICATIONS))
    return;
  // The type serves as the link as well, and OnShortFusionDisabled recognises fusions by that
  // link.
  Schedule(IdOf(TYPE_FUSION, event.craftModelData->GetId()), event.endTime, TYPE_FUSION,
           "Notifications/FUSION_NOTIFICATION_BODY");
}

void LocalNotificationManager::OnCraftingSkipped(const CraftingSkippedEvent& event) {
  // The fusion is over before its time, so the reminder must not come any more.
  if (event.craftModelData) CancelPendingNotification(IdOf(TYPE_FUSION, event.craftModelData->GetId()));
}

void LocalNotificationManager::OnCraftingCollected(const CraftingCollectedEvent& event) {
  // Only the entry is dropped here, unlike after a skip: the notice isn't cancelled.
  RemovePendingNotificationIdFromList(IdOf(TYPE_FUSION, event.craftModelId));
}

void LocalNotificationManager::OnWheelEnergyUpdated() {
  if (!IsAllowed(AppSettings::ALLOW_WHEEL_NOTIFICATIONS)) return;
  const std::optional<DateTime> next = ArcadeManager::Instance()->GetNextPlayTime();
  // An empty optional compares as less than any time, so nothing is scheduled when there is no
  // next play, and the value read below exists.
  if (next > UtcNow())  // the tickets may be those of long ago
    Schedule(IdOf(TYPE_WHEEL, WHEEL_NOTIFICATION), *next, TYPE_WHEEL,
             "Notifications/WHEEL_NOTIFICATION_BODY");
}

void LocalNotificationManager::OnCoinRewardReady(const CoinRewardReadyEvent& event) {
  if (IsAllowed(AppSettings::ALLOW_COIN_NOTIFICATIONS))
    Schedule(IdOf(TYPE_REWARD, event.claimableId), event.timeData, "home",
             "Notifications/COIN_NOTIFICATION_BODY");
}

// The next reward may have been announced while the claim was celebrated, and will be once more.
void LocalNotificationManager::OnCoinRewardClaimed(const CoinRewardClaimedEvent& event) {
  // Entry and notice both go, and the next announcement enters the id afresh.
  CancelPendingNotification(IdOf(TYPE_REWARD, event.claimableId));
}

void LocalNotificationManager::OnMysteryBoxReady(const MysteryBoxReadyEvent& event) {
  // A box that can be opened already has a time in the past, which would otherwise make a reminder
  // appear for no reason.
  if (event.timeData > UtcNow() && IsAllowed(AppSettings::ALLOW_MYSTERY_BOX_NOTIFICATIONS))
    Schedule(IdOf(TYPE_REWARD, BOX_NOTIFICATION), event.timeData, "home",
             "Notifications/MYSTERY_BOX_NOTIFICATION_BODY");
}

// The box is fetched at the start, before anybody listens here, and seldom again.
void LocalNotificationManager::RemindOfKnownBox() {
  // Passes through the event's handler, so the same checks of time and settings apply. All boxes
  // share one id, so repeated calls replace the reminder rather than add to it.
  if (const auto& box = MysteryBoxManager::Instance()->GetCurrentMysteryBox())
    OnMysteryBoxReady({*box->NextClaimableTime});
}

void LocalNotificationManager::OnMysteryBoxClaimed() {
  CancelPendingNotification(IdOf(TYPE_REWARD, BOX_NOTIFICATION));
}

// ---- The settings

void LocalNotificationManager::OnNotificationsDisabled(const NotificationsDisabledEvent& event) {
  // Switching on restores the box reminder alone, as its time can be asked for. The other kinds
  // return with their next events.
  if (event.Enabled)
    RemindOfKnownBox();
  else
    CancelAll();
}

// The server may have refused what the master switch had done here already.
void LocalNotificationManager::OnSettingsRead() {
  OnNotificationsDisabled({AppSettings::GetValueForSetting(AppSettings::IS_NOTIFICATION_SETTING_ENABLED)});
}

void LocalNotificationManager::OnShortFusionDisabled() {
  // The pending map holds only numbers, so the times must come from the scheduled notices
  // themselves.
  for (const Notice& notice : Notices::GetScheduled()) {
    IntentData data = ReadMap<IntentData>(notice.Data);
    const std::optional<DateTime> posted = ParseDate(data[TIME_KEY]);
    // Posting time and due time stand for the fusion's start and end, since OnCraftingStarted
    // posts as the fusion begins. A notice whose posting time can't be read is left alone.
    if (data[DEEPLINK_KEY] == TYPE_FUSION && posted && IsShortFusion(*posted, notice.Due))
      CancelPendingNotification(data[ID_KEY]);
  }
}

void LocalNotificationManager::OnWheelDisabled() {
  CancelNotificationType(TYPE_WHEEL);
}

void LocalNotificationManager::OnCoinsDisabled() {
  CancelWhere([](const std::string& id) {
    // Coin rewards and the mystery box share TYPE_REWARD, so the box has to be excluded by its own
    // part of the id, or switching off coins would silence it too.
    return id.find(TYPE_REWARD) != id.npos && id.find(BOX_NOTIFICATION) == id.npos;
  });
}
}  // namespace Corvid
