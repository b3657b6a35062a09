// What the app keeps: stored records, the user's settings, snapshots and caches.
#include <gmock/gmock.h>

#include "app/core/device/SoundManager.h"
#include "app/core/device/VibrationManager.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/storage/Cache.h"
#include "app/core/storage/PlayerPrefSettingsCache.h"
#include "app/core/storage/PlayerPrefUtils.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/shelf/storage/LRUCache.h"
#include "app/shelf/storage/LRUDiskCache.h"
#include "app/shelf/storage/PlayerPrefRecordPassword.h"
#include "app/shelf/storage/SerializableEnum.h"
#include "app/shelf/storage/StorageShadow.h"
#include "app/shelf/storage/StringEncrypt.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/TimeZone.h"
#include "engine/device/Files.h"
#include "engine/device/Recording.h"
#include "tests/app/AppTest.h"

using namespace Corvid;
using testing::ElementsAre;

namespace {
// Checks what survives a restart and what is dropped to make room, from single stored records up
// to caches in memory and on disk. Records, passwords and settings are written through the app's
// classes and then looked up in the raw stores, or planted there raw and read through the classes.
// Damaged or outdated content has to lead to a default or to nothing, not to an exception. The
// cache tests set small limits, so that one more entry forces a choice.
class KeptTest : public AppTest {};

struct Choice {
  SerializableEnum<CacheMode> Mode;
  TEMPLATE_FIELDS(Choice, FIELD(Mode, "mode"))
};
const Choice HIGH{CacheMode::High};
}  // namespace

TEST_F(KeptTest, RecordsOutlastTheAppAndTokensLieApart) {
  // Fixes the time zone, because the number expected below depends on it.
  TimeZone::SetDevice(TimeZone::Named("America/New_York"));
  const DateTime noon = DateTime::Of(2026, 7, 1, 12, 0, 0, TimeKind::Local);
  EXPECT_EQ(VenzoPlayerPrefs::LastPercentileRefresh.GetValue(), DateTime::Least());
  VenzoPlayerPrefs::LastPercentileRefresh.SetValue(noon);
  VenzoPlayerPrefs::p_BrantleToken.SetValue("token");
  VenzoPlayerPrefs::p_Name.SetValue("Wren");
  Preferences.SetInt("ftue_shown", 2);
  Restart();

  EXPECT_EQ(VenzoPlayerPrefs::LastPercentileRefresh.GetValue(), noon);
  // Noon in New York is 16:00 UTC in July, which is 639185184000000000 ticks of 100 ns since the
  // year 1. Added to the lowest 64-bit number, -9223372036854775808, which marks a local time,
  // they give this text.
  EXPECT_EQ(Preferences.GetText("last_percentile_refresh"), "-8584186852854775808");
  EXPECT_EQ(Secrets.GetText("brantlejwt"), "token");
  // The token goes to the secret store only and must not turn up among the ordinary preferences.
  EXPECT_FALSE(Preferences.Has("brantlejwt"));
  // The stored 2 is read in two ways: the record doesn't take it for true, but GetBool does.
  EXPECT_FALSE(VenzoPlayerPrefs::FtueShown.GetValue());
  EXPECT_TRUE(ExtendedPlayerPrefs::GetBool("ftue_shown", false));
  VenzoPlayerPrefs::p_Name.Clear();
  EXPECT_EQ(VenzoPlayerPrefs::p_Name.GetValue(), "NOFAN");
  Preferences.SetText("last_percentile_refresh", "damaged");
  EXPECT_EQ(VenzoPlayerPrefs::LastPercentileRefresh.GetValue(), DateTime::Least());
  // Gives the device its own zone back, so that later tests don't run in New York.
  TimeZone::SetDevice(std::nullopt);
}

TEST_F(KeptTest, PasswordsFromBeforeTheCipherAreEncipheredWhenRead) {
  EXPECT_EQ(StringEncrypt::Encrypt("secret", "passphrase"), "wQWRGkTFZ1Y=");
  // A failure comes back as text in place of the result, not as an exception.
  EXPECT_THAT(StringEncrypt::Decrypt("no base 64"), testing::StartsWith("Wrong Input. "));
  EXPECT_EQ(PlayerPrefRecordPassword("unset").GetValue(), "");
  for (const char* key : {"first", "second"}) {
    Preferences.SetText(key, "Pässword1");
    // The first read finds plain text and replaces it with the cipher, the second finds the
    // cipher, and both must give the same password.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(PlayerPrefRecordPassword(key).GetValue(), "Pässword1");
    EXPECT_EQ(Preferences.GetText(key), StringEncrypt::Encrypt("Pässword1"));
  }
}

TEST_F(KeptTest, SettingsOfOlderVersionsAreTakenOver) {
  Preferences.SetInt("SOUND_ON_KEY", 2);
  Preferences.SetInt("CacheMode", 1);
  Preferences.SetText("ASPP_TOOL_TIPS_KEY", "{damaged");
  EXPECT_TRUE(Await(AppSettings::Create()->StartupAsync()));
  // The old 2 becomes a saved value of false, while the setting itself stays enabled. The old keys
  // are removed, so the takeover happens once.
  EXPECT_EQ(Preferences.GetText("ASPP_SOUND_EFFECT_KEY"), R"({"mySaveSavedValue":false,"isEnabled":true})");
  EXPECT_FALSE(Preferences.Has("SOUND_ON_KEY") || Preferences.Has("CacheMode"));
  EXPECT_TRUE(AppSettings::GetValueForSetting(AppSettings::TOOL_TIP_EFFECT_ENABLED));

  AllowErrors();
  // This setting holds a CacheMode, so a bool is refused and the value stays as it was.
  EXPECT_FALSE(AppSettings::SetValueForSetting(AppSettings::CACHE_MODE_KEY, false));
  EXPECT_FALSE(AppSettings::SetValueForSetting("unknown", true));
  AppSettings::SetEnabledForSetting(AppSettings::IS_NOTIFICATION_SETTING_ENABLED, false);
  Restart();
  // The 1 stored under the old key stands for High, and it is still there after the restart.
  EXPECT_EQ(AppSettings::GetValueForSetting<CacheMode>(AppSettings::CACHE_MODE_KEY), CacheMode::High);
  // Only the general notification setting was switched off, and this one follows it.
  EXPECT_FALSE(AppSettings::GetEnabledForSetting(AppSettings::ALLOW_TRADE_INCOMING_NOTIFICATIONS));
}

TEST_F(KeptTest, SoundAndVibrationFollowTheUsersSettings) {
  const auto phone = std::make_shared<RecordingPhone>();
  const auto loudspeaker = std::make_shared<RecordingLoudspeaker>();
  Phone::Use(phone);
  Sound::Use(loudspeaker);
  for (const bool on : {true, false}) {
    SoundManager::SetSoundOn(on);
    AppSettings::SetValueForSetting(AppSettings::VIBRATION_EFFECT_ENABLED, on);
    SoundManager::Play(SoundClip::Load("theme.json"));  // any file will do for this loudspeaker
    SoundManager::Play(std::shared_ptr<SoundClip>());
    VibrationManager::Vibrate();
  }
  EXPECT_EQ(loudspeaker->All.size(), 1u);
  EXPECT_EQ(phone->Buzzes, 1);
  // The missing clip is reported in both rounds, even with the sound off, while sound and
  // vibration happen only in the first.
  EXPECT_EQ(CountLogged("Audio clip is null"), 2);
}

TEST_F(KeptTest, OnlyTheSettingsUsedLastAreKept) {
  const PlayerPrefRecord<std::string> record("choices");
  PlayerPrefSettingsCache<Choice> cache(record, 2, 1);
  cache.SaveSettings("a", HIGH);
  cache.SaveSettings("b", HIGH);
  // Loading counts as use, so a is now newer than b, and b is the one to go when c arrives.
  EXPECT_TRUE(cache.LoadSettings("a"));
  cache.SaveSettings("c", HIGH);
  // Two entries are kept in memory, but only the newest is written to the record, as the last two
  // arguments, 2 and 1, demand.
  EXPECT_EQ(record.GetValue(), R"({"c":{"mode":"high"}})");
  EXPECT_FALSE(cache.LoadSettings("b"));
  // When the condition answers true, the entry is returned this once and then dropped, as the next
  // line shows.
  EXPECT_TRUE(cache.LoadSettings("a", [](const Choice&) { return true; }));
  EXPECT_FALSE(cache.LoadSettings("a"));

  PlayerPrefSettingsCache<Choice> later(record, 2, 2);
  later.SaveSettings("d", HIGH);
  EXPECT_EQ(later.LoadSettings("c").value().Mode, CacheMode::High);

  AllowErrors("Failure to deserialize value 'huge'");
  record.SetValue(R"({"e":{"mode":"huge"}})");
  // An unknown mode costs only the field its value, which becomes Medium. The entry itself is
  // still found.
  EXPECT_EQ(PlayerPrefSettingsCache<Choice>(record, 2, 2).LoadSettings("e").value().Mode, CacheMode::Medium);
  record.SetValue("{damaged");
  EXPECT_FALSE(PlayerPrefSettingsCache<Choice>(record, 2, 2).LoadSettings("e"));
}

TEST_F(KeptTest, ASnapshotCountsOnlyForItsOwnVersion) {
  SetUtcNow(DateTime::FromUnixSeconds(1000.9));
  const StorageShadow<Choice> shadow("shadows/choice", 1);
  shadow.Put(HIGH);
  // Another version finds nothing, but that isn't logged as a failed read: the count below covers
  // just the two damaged files.
  EXPECT_FALSE(StorageShadow<Choice>("shadows/choice", 2).Get());
  EXPECT_EQ(shadow.Get().value().Obj.Mode, CacheMode::High);
  // The time is kept in whole seconds, with the fraction of 1000.9 cut off and not rounded.
  EXPECT_EQ(shadow.Get().value().Timestamp, 1000);
  for (const char* damaged : {"damaged", R"({"Version": 1, "Obj": [5]})"}) {
    data.Write("shadows/choice", damaged);
    EXPECT_FALSE(shadow.Get());
  }
  EXPECT_EQ(CountLogged("Failed reading shadow from"), 2);
  // The second call finds no file any more and still reports success.
  EXPECT_TRUE(shadow.Delete() && shadow.Delete());
}

TEST_F(KeptTest, TheDiskCacheDropsWhatIsOldAndThenWhatIsTooMuch) {
  using namespace std::chrono_literals;
  for (const auto& [name, age] : {std::pair("stale", 25h), {"older", 3h}, {"newer", 2h}}) {
    data.Write(std::string("files/") + name, "1234");
    last_write_time(data.Path / "files" / name, std::filesystem::file_time_type::clock::now() - age);
  }
  // The limits are 10 bytes and one day. The 25 hours of stale are too many, and older and newer
  // hold 8 bytes together, so 4 more make 12 and older has to go.
  LRUDiskCache cache("files", 10, TimeSpan::FromDays(1));
  cache.Add("refused", "1234", false);
  // The slash is escaped in the file name, which keeps the entry inside the cache's folder.
  cache.Add("../out", "1234", true);
  std::vector<std::string> names;
  for (const Files::Entry& file : Files::List("files")) names.push_back(file.Name);
  EXPECT_THAT(names, ElementsAre("..%2Fout", "newer"));
  EXPECT_TRUE(cache.Remove("newer"));
  EXPECT_FALSE(cache.Remove("..") || cache.GetPath("newer"));
}

TEST(CacheTest, EntriesExpireAndTheLeastWorthGoFirst) {
  Cache<int, int> cache(600, 4, 3);
  cache.Add(0, 0);
  AdvanceClocks(600);
  EXPECT_TRUE(cache.ContainsKey(0));
  // The second argument sets a shorter age for this question only, so the same entry counts as too
  // old.
  EXPECT_FALSE(cache.ContainsKey(0, 1));
  AdvanceClocks(1);
  // Key 5 is added with false and so counts as never used.
  for (int key = 1; key <= 5; ++key) cache.Add(key, key, key != 5);
  EXPECT_EQ(cache.Get(1), 1);
  EXPECT_FALSE(cache.TryGetValue(0));
  // Entry 0 has expired and can't be read any more, but it still takes up room until something is
  // added.
  EXPECT_EQ(cache.GetCount(), 6);

  cache.Add(6, 6);  // the expired one goes, the one never used, and the one used longest ago
  // Of seven entries 0, 5 and 2 go. Key 2 is the one used longest ago because reading 1 above has
  // renewed that one.
  EXPECT_EQ(cache.GetCount(), 4);
  for (const int key : {1, 3, 4, 6}) EXPECT_TRUE(cache.ContainsKey(key)) << key;
  ResetClocks();
}

TEST_F(KeptTest, LockedEntriesNeverMakeRoom) {
  LRUCache<std::string, int> cache(3, true);
  std::string removed;
  cache.m_RemovedCallback.Add(SceneObject::Make("Listener"),
                              [&](const std::string& key, int) { removed += key; });
  for (const char* key : {"a", "b", "c"}) cache.Insert(key, *key - 'a', 1);
  cache.Lock("a");
  // Inserting a key that is already there keeps its value, so b stays 1 and not 77, but it makes b
  // newer than c.
  EXPECT_TRUE(cache.Insert("b", 77, 1));
  // Room is needed for d: a is the oldest but locked, so c goes.
  EXPECT_TRUE(cache.Insert("d", 3, 1));
  EXPECT_THAT(cache.GetAll(), ElementsAre(0, 1, 3));
  cache.Lock("d");
  cache.Lock("b");
  // All three entries are locked now, so nothing can make room and the insertion is refused.
  EXPECT_FALSE(cache.Insert("e", 4, 1));
  cache.Unlock("b");
  cache.Clear();
  // The c went for d. Clear removes locked entries as well, but b, the only unlocked one, goes
  // first.
  EXPECT_EQ(removed, "cbad");
}
