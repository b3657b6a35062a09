/*
 * Keeps one group of attach points active and answers index queries from it. Configure picks the
 * group by key and stores its index; the panel's lookups go through GetActiveGroup, which yields
 * an empty pair when that index is outside the list, as with no groups at all. Before Configure is
 * called, the index set in the scene decides.
 */
#include "app/ui/widgets/panels/ConfigurableAttachPanel.h"

#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(ConfigurableAttachGroup, FIELD(attachPoints))
RECORD(ConfigurableAttachGroupPair, FIELD(Key, "key"), FIELD(Group, "group"))
COMPONENT(ConfigurableAttachPanel, FIELD(attachGroups), FIELD(activeGroupIndex), METHOD(Configure))

Ref<Rectangle> ConfigurableAttachGroup::GetAttachPoint(int index) const {
  return index >= 0 && index < GetNumAttachPoints() ? attachPoints[index] : nullptr;
}

void ConfigurableAttachPanel::Configure(const std::string& key) {
  const auto found = std::ranges::find(attachGroups, key, &ConfigurableAttachGroupPair::Key);
  if (found == attachGroups.end())
    Log(LogLevel::Warning, Format("Attempting to configure panel with an unsupported key: {0}", key), this);
  activeGroupIndex = found == attachGroups.end() ? 0 : int(found - attachGroups.begin());
  for (int i = 0; i < int(attachGroups.size()); ++i)
    if (i != activeGroupIndex) attachGroups[i].Group.Show(false);
  // Shown after the rest are hidden, so a group listed under two keys still ends up visible.
  GetActiveGroup().Group.Show();
}

ConfigurableAttachGroupPair ConfigurableAttachPanel::GetActiveGroup() const {
  if (activeGroupIndex < 0 || activeGroupIndex >= int(attachGroups.size())) return {};
  return attachGroups[activeGroupIndex];
}

int ConfigurableAttachPanel::GetNumAttachPoints() const {
  const Ref<ConfigurableAttachGroup> group = GetActiveGroup().Group;
  return group ? group->GetNumAttachPoints() : 0;
}

Ref<Rectangle> ConfigurableAttachPanel::GetAttachPoint(int index) const {
  const ConfigurableAttachGroupPair active = GetActiveGroup();
  // The count is 0 without a group, so passing this check also means that active.Group is set.
  if (index >= 0 && index < GetNumAttachPoints()) return active.Group->GetAttachPoint(index);
  Log(LogLevel::Warning,
      Format("Attempting to get invalid attach point: {0} in {1} group", index, active.Key), this);
  return {};
}
}  // namespace Corvid
