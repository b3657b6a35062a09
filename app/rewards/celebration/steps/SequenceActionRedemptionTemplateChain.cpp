/*
 * Plays template actions one after another, leaving out those without records. Preload settles the
 * list once and readies the first action. From then on OnLastExecute of the playing action readies
 * its successor, while ExecuteInternal moves activeIndex along.
 */
#include "app/rewards/celebration/steps/SequenceActionRedemptionTemplateChain.h"

#include "app/rewards/celebration/steps/SequenceActionRedemptionTemplate.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionRedemptionTemplateChain, FIELD(actions), BASE(SequenceAction))

Ref<SequenceActionRedemptionTemplate> SequenceActionRedemptionTemplateChain::GetAction(size_t index) const {
  return templateGenerators && index < templateGenerators->size() ? (*templateGenerators)[index] : nullptr;
}

void SequenceActionRedemptionTemplateChain::Preload() {
  // The optional is also the mark that this has run: even an empty list counts, so a second call
  // doesn't listen twice.
  if (templateGenerators) return;
  templateGenerators.emplace();
  for (const Ref<SequenceActionRedemptionTemplate>& action : actions) {
    if (!action->HasData()) continue;
    templateGenerators->push_back(action);
    Listen(action->OnLastExecute, &SequenceActionRedemptionTemplateChain::PreloadNext);
  }
  GetAction(0).Try(&SequenceActionRedemptionTemplate::Preload);
}

void SequenceActionRedemptionTemplateChain::PreloadNext() {
  // activeIndex still points at the playing action when its last step begins. After the last
  // action GetAction answers null.
  GetAction(activeIndex + 1).Try(&SequenceActionRedemptionTemplate::Preload);
}

Task<bool> SequenceActionRedemptionTemplateChain::ExecuteInternal() {
  Preload();
  bool played = true;
  // An action that fails doesn't stop the chain, but makes its answer false.
  for (; !IsCancelled() && GetAction(activeIndex); ++activeIndex)
    if (!co_await ExecuteMember(GetAction(activeIndex))) played = false;
  co_return played;
}

bool SequenceActionRedemptionTemplateChain::Iterate() {
  const Ref<SequenceActionRedemptionTemplate> activeAction = GetAction(activeIndex);
  if (!activeAction) return SequenceAction::Iterate();
  activeAction->Iterate();
  return true;
}

void SequenceActionRedemptionTemplateChain::Cleanup() {
  SequenceAction::Cleanup();
  CleanupMembers({actions.begin(), actions.end()});
}
}  // namespace Corvid
