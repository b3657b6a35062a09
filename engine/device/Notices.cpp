/*
 * Keeps the schedule as one JSON text in the preferences, with no copy in memory. Post, Cancel and
 * TakeDue read the whole list, change it and write it back. Only the notice opened last is held
 * here, until the managers have ended.
 */
#include "engine/device/Notices.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/base/records/FieldList.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Loop.h"

namespace Engine {
struct ScheduledNotices {
  std::vector<Notice> All;
};

RECORD(Notice, FIELD(Number, "number"), FIELD(Channel, "channel"), FIELD(Title, "title"), FIELD(Text, "text"),
       FIELD(SmallIcon, "smallIcon"), FIELD(LargeIcon, "largeIcon"), FIELD(Data, "data"), FIELD(Due, "due"))
RECORD(ScheduledNotices, FIELD(All, "notices"))

namespace Notices {
namespace {
constexpr char KEPT_UNDER[] = "scheduled notices";
std::optional<Notice> openedBy;
const bool noticesJoined = Loop::AfterManagers([] { openedBy.reset(); });

void Keep(ScheduledNotices scheduled) {
  Preferences.SetText(KEPT_UNDER, WriteJson(scheduled));
}
}  // namespace

void Register(NoticeChannel /*channel*/) {}

// A text that can't be read counts as an empty schedule.
std::vector<Notice> GetScheduled() {
  const auto kept = ReadJson<ScheduledNotices>(Preferences.GetText(KEPT_UNDER, "{}"));
  return kept ? kept->All : std::vector<Notice>();
}

void Post(Notice notice) {
  std::vector<Notice> all = GetScheduled();
  // Goes one below the lowest number in use, if that is negative: 5 and -2 give -3. With 5 alone
  // it stays 0 and becomes -1 below.
  if (notice.Number == 0)
    for (const Notice& other : all) notice.Number = std::min(notice.Number, other.Number - 1);
  if (notice.Number == 0) notice.Number = -1;
  std::erase_if(all, [&](const Notice& other) { return other.Number == notice.Number; });
  all.push_back(std::move(notice));
  Keep({std::move(all)});
}

void Cancel(int number) {
  std::vector<Notice> all = GetScheduled();
  if (std::erase_if(all, [number](const Notice& notice) { return notice.Number == number; }) > 0)
    Keep({std::move(all)});
}

void CancelAll() {
  Keep({});
}

// Takes one notice per call, so several due ones need several calls. Among equal times the one
// listed first wins.
std::optional<Notice> TakeDue() {
  std::vector<Notice> all = GetScheduled();
  const auto first = std::ranges::min_element(all, {}, &Notice::Due);
  if (first == all.end() || first->Due > UtcNow()) return std::nullopt;
  const Notice due = *first;
  all.erase(first);
  Keep({std::move(all)});
  return due;
}

void Open(Notice notice) {
  // Set before the event, so that listeners can already ask GetOpenedBy.
  openedBy = std::move(notice);
  Opened.Raise();
}

std::optional<Notice> GetOpenedBy() {
  return openedBy;
}
}  // namespace Notices
}  // namespace Engine
