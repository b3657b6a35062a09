/*
 * Shows a section as a foldable panel with a row for each open mission, and remembers whether it
 * is folded. Initialize restores the state from the shared dictionary before the base class fills
 * in title and rows through PopulateMissions. OnFolded takes the opposite way, from the panel to
 * the dictionary and the stored preference.
 */
#include "app/missions/screen/MissionsView.h"

#include <boost/json.hpp>

#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/missions/items/MissionItemView.h"
#include "app/ui/widgets/panels/ExpandablePanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(MissionsView, FIELD(expandablePanel), FIELD(missionViewTemplate), BASE(BaseMissionsView))

void MissionsView::OnCreated() {
  missionViews = TemplateList(missionViewTemplate, {}, TemplateList<MissionItemView>::Surplus::Destroy);
  Listen(expandablePanel->OnMaximize, &MissionsView::OnFolded);
  Listen(expandablePanel->OnMinimize, &MissionsView::OnFolded);
}

void MissionsView::Initialize(const MissionSection& section) {
  // The rows' list and the panel's listeners are set up in OnCreated, which may not have run yet
  // for a section that was never active.
  EnsureCreated();
  sectionTitleKey = section.Title;
  const auto& states = VenzoPlayerPrefs::MissionIdToCollapsedStateDictionary;
  if (const auto state = states.find(sectionTitleKey); state != states.end())
    expandablePanel->SetExpandedState(state->second);
  BaseMissionsView::Initialize(section);
}

void MissionsView::PopulateMissions(const std::vector<Mission>& missions, const MissionSection& section) {
  missionViews.Resize(int(missions.size()), [&](const Ref<MissionItemView>& view, int i) {
    view->Initialize(missions[size_t(i)], section.CollectiblesCacheTag, section.ViewCb, section.ClaimCb);
  });
}

void MissionsView::OnFolded() {
  auto& states = VenzoPlayerPrefs::MissionIdToCollapsedStateDictionary;
  // True means expanded, despite the dictionary's name. The title is the key, so sections with
  // equal titles share one state.
  states[sectionTitleKey] = expandablePanel->IsExpanded();
  // The preference holds the states of all sections in one text, so the whole dictionary is
  // written each time.
  VenzoPlayerPrefs::missionIdToCollapsedState.SetValue(
      boost::json::serialize(boost::json::value_from(states)));
}
}  // namespace Corvid
