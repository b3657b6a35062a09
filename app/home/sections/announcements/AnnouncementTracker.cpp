/*
 * Keeps two maps by announcement id, one of pages and one of dismissed flags, and mirrors each as
 * a JSON object in its own AppSettings record. Init reads both into memory. Lookups then use
 * memory alone, while a save changes one entry and writes its whole map out again.
 */
#include "app/home/sections/announcements/AnnouncementTracker.h"

#include <boost/json.hpp>

#include "app/core/settings/AppSettings.h"
#include "engine/base/records/Record.h"

namespace Corvid {
// A state that can't be read is as good as never stored.
template <class T>
static std::map<std::string, T> LoadStates(const PlayerPrefRecord<std::string>& record) {
  std::map<std::string, T> states;
  const std::optional<Json> stored = ParseJson(record.GetValue());
  if (!stored || !stored->is_object()) return states;
  // Entries are converted one by one, so a value of the wrong type is dropped while the rest of
  // the map survives.
  for (const auto& [id, value] : stored->get_object())
    if (const auto state = boost::json::try_value_to<T>(value)) states[id] = *state;
  return states;
}

template <class T>
static void SaveStates(const PlayerPrefRecord<std::string>& record, const std::map<std::string, T>& states) {
  record.SetValue(boost::json::serialize(boost::json::value_from(states)));
}

void AnnouncementTracker::Init() {
  pageStateDictionary = LoadStates<int>(AppSettings::announcementSaveStates);
  visibleStateDictionary = LoadStates<bool>(AppSettings::announcementVisibleStates);
  isReady = true;
}

int AnnouncementTracker::GetState(const std::string& id) const {
  const auto found = pageStateDictionary.find(id);
  // An id without an entry gives 0, which is Page::Front in the panels.
  return found == pageStateDictionary.end() ? 0 : found->second;
}

void AnnouncementTracker::SaveState(const std::string& id, int page) {
  // Before Init the map is still empty, and writing it out would wipe the pages stored earlier.
  if (!isReady) return;
  pageStateDictionary[id] = page;
  SaveStates(AppSettings::announcementSaveStates, pageStateDictionary);
}

bool AnnouncementTracker::GetVisibleState(const std::string& id) const {
  const auto found = visibleStateDictionary.find(id);
  return found != visibleStateDictionary.end() && found->second;
}

void AnnouncementTracker::SaveVisibleState(const std::string& id, bool isDismissed) {
  if (!isReady) return;
  visibleStateDictionary[id] = isDismissed;
  SaveStates(AppSettings::announcementVisibleStates, visibleStateDictionary);
}
}  // namespace Corvid
