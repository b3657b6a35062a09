// ConfigurableAttachPanel: several arrangements of places for widgets, of which one is shown.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ConfigurableAttachGroup : public Component {
 public:
  int GetNumAttachPoints() const { return int(attachPoints.size()); }
  Ref<Rectangle> GetAttachPoint(int index) const;

 private:
  std::vector<Ref<Rectangle>> attachPoints;
};

struct ConfigurableAttachGroupPair {
  std::string Key;
  Ref<ConfigurableAttachGroup> Group;
};

class ConfigurableAttachPanel : public Component {
 public:
  // Shows the group with this key, or the first group if none has it.
  void Configure(const std::string& key);
  // Both answer for the group that is shown.
  int GetNumAttachPoints() const;
  Ref<Rectangle> GetAttachPoint(int index) const;

 private:
  ConfigurableAttachGroupPair GetActiveGroup() const;

  std::vector<ConfigurableAttachGroupPair> attachGroups;
  int activeGroupIndex = 0;
};
}  // namespace Corvid
