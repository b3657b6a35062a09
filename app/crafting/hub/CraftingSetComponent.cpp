/*
 * Shows one crafting set with its title, the time left and a view for each craft. The craft views
 * are copies of a template and are reused when the component is given another set. Hide has to run
 * when the cell goes out of use, because the set and its crafts have countdowns of their own.
 */
#include "app/crafting/hub/CraftingSetComponent.h"

#include "app/core/text/TermLookup.h"
#include "app/crafting/hub/CraftingItemComponent.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/base/Time.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(CraftingSetComponent, FIELD(setTitle), FIELD(setTimer), FIELD(noCraftRoot),
          FIELD(craftingItemTemplate))

void CraftingSetComponent::OnCreated() {
  craftingItemTemplate.Show(false);
  itemViews = TemplateList(craftingItemTemplate);
}

void CraftingSetComponent::Show(const CraftingSetDefinitionModel& set, const std::string& cacheTag,
                                const CraftingHandler& handler) {
  EnsureCreated();
  setTitle->SetText(set.GetTitle());
  ToggleSetTimer(set.GetExpirationDate());
  const CraftingDefinitionModels& crafts = set.GetCraftingDefinitionModels();
  noCraftRoot.Show(crafts.empty());
  itemViews.Resize(int(crafts.size()), [&](const Ref<CraftingItemComponent>& view, int i) {
    // The first call makes the view visible, as its template is hidden; the second fills it with
    // the craft.
    view.Show();
    view->Show(crafts[size_t(i)], cacheTag, handler);
  });
}

// Sets end by the device's clock, the timer runs by the server's.
void CraftingSetComponent::ToggleSetTimer(std::optional<DateTime> end) {
  // A set without an end gets a span of zero, and one that ended 10 minutes ago gets minus 10
  // minutes. Neither is above zero, so the timer is hidden for both.
  const TimeSpan left = end ? *end - UtcNow() : TimeSpan();
  setTimer.Show(left > TimeSpan());
  if (left > TimeSpan())
    setTimer->StartTimer(left, TermLookup::Get("Common/Expires In"), {},
                         {this, &CraftingSetComponent::OnEnd});
}

// Its crafts can't be started any more. The next set takes its place as soon as it has come.
void CraftingSetComponent::OnEnd() {
  for (const Ref<CraftingItemComponent>& view : itemViews.Items()) view->RefreshState();
}

void CraftingSetComponent::Hide() {
  setTimer->StopCountdown();
  for (const Ref<CraftingItemComponent>& view : itemViews.Items()) view->Hide();
}
}  // namespace Corvid
