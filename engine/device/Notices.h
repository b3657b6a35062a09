// Notices: what the device shows of the app at a given time, also while the app is closed. This machine has
// no such place of its own, so the app takes what is due and shows it itself.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/text/DateTime.h"

namespace Engine {
struct NoticeChannel {
  std::string Id, Name, Description;
};

struct Notice {
  int Number = 0;  // 0: one that nobody else gives
  std::string Channel, Title, Text;
  std::string SmallIcon, LargeIcon;
  std::string Data;  // comes back with the notice when the user opens it
  DateTime Due;      // in UTC
};

namespace Notices {
void Register(NoticeChannel channel);
// Takes the place of a notice with the same number.
void Post(Notice notice);
void Cancel(int number);
void CancelAll();
std::vector<Notice> GetScheduled();

// Answers the first notice whose time has come, and takes it off the schedule.
std::optional<Notice> TakeDue();
// To be called when the user has tapped a notice.
void Open(Notice notice);
// The notice that was opened last since the app began.
std::optional<Notice> GetOpenedBy();
inline Event<> Opened;
}  // namespace Notices
}  // namespace Engine
