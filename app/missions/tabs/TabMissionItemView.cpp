/*
 * Builds a mission's item from the templates in its definition and fills it with the mission.
 * Initialize may be called again and again on the same item: it sets the mission's data each time,
 * but builds new parts only for another definition. BuildParts must come before the data, which go
 * into the fresh copies.
 */
#include "app/missions/tabs/TabMissionItemView.h"

#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/enhanceables/RectTransformEnhanceable.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TabMissionFooterView, FIELD(expansionButton), FIELD(rectTransformEnhanceable))
COMPONENT(TabMissionItemView, FIELD(baseAttach), FIELD(expansionAttach), FIELD(footerAttach),
          FIELD(backgroundImage), FIELD(outlineImage), FIELD(transitionEnhanceable),
          BASE(BaseMissionItemView))

template <class T>
static Ref<T> Replace(const Ref<SceneObject>& place, const Ref<T>& part) {
  // The former part goes first, or the old and the new copy would both lie in this place.
  place->DestroyChildren();
  const Ref<T> copy = Clone(part, place);
  copy.Show();
  return copy;
}

void TabMissionItemView::Initialize(const Mission& mission, const std::string& collectiblesCacheTag,
                                    const MissionHandler& viewCb, const MissionHandler& claimCb,
                                    const Definition& definition) {
  if (!definition) return;
  EnsureCreated();
  // This compares pointers, not contents. A reused item with the same definition keeps its parts,
  // while a definition that was changed in place would not be noticed.
  if (std::exchange(lastDefinition, definition) != definition) BuildParts(*definition);
  itemBaseView->Setup(mission, viewCb, claimCb);
  InitExpansionView(expansionView, mission, collectiblesCacheTag);
}

void TabMissionItemView::BuildParts(const TabMissionItemDefinitionSO& definition) {
  backgroundImage->SetColor(definition.backgroundTint);
  outlineImage->SetColor(definition.outlineTint);
  itemBaseView = Replace(baseAttach, definition.itemBaseView);
  expansionView = Replace(expansionAttach, definition.expansionView);
  ConnectFooterView(Replace(footerAttach, definition.footerView));
}

void TabMissionItemView::ConnectFooterView(const Ref<TabMissionFooterView>& footer) {
  // The footer is a new copy after each build, so its movement and its button have to be connected
  // anew.
  transitionEnhanceable->AddSynchrony(footer->GetRectTransformEnhanceable());
  enhanceablePanel->SetToggleButton(footer->GetExpansionButton());
}
}  // namespace Corvid
