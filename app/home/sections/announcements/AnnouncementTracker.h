// AnnouncementTracker: remembers on this device which page of each announcement the user has reached, and
// which ones are done with. Before Init it knows nothing and keeps nothing.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class AnnouncementTracker final : public Singleton<AnnouncementTracker> {
 public:
  void Init();

  int GetState(const std::string& id) const;
  void SaveState(const std::string& id, int page);
  // True for a dismissed announcement.
  bool GetVisibleState(const std::string& id) const;
  void SaveVisibleState(const std::string& id, bool isDismissed);

 private:
  bool isReady = false;
  std::map<std::string, int> pageStateDictionary;
  std::map<std::string, bool> visibleStateDictionary;
};
}  // namespace Corvid
