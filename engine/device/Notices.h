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
// One of the same number goes.
void Post(Notice notice);
void Cancel(int number);
void CancelAll();
std::vector<Notice> GetScheduled();

// Of those whose time has come the first, and no longer scheduled.
std::optional<Notice> TakeDue();
// The user has tapped it.
void Open(Notice notice);
// The last that was, since the app began.
std::optional<Notice> GetOpenedBy();
inline Event<> Opened;
}  // namespace Notices
}  // namespace Engine
