/*
 * Colours and weights the label on its own object by the state of a tab, once when it is enabled
 * and again at each change while it stays so.
 */
#include "app/ui/widgets/tabs/TabLook.h"

#include "app/ui/widgets/tabs/BaseTabItem.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(TabLook, FIELD(tab))

void TabLook::OnEnabled() {
  ListenWhileEnabled(tab->OnStateChange, &TabLook::Follow);
  // Changes made before the listening began were not heard, so the label catches up here.
  Follow();
}

void TabLook::Follow() {
  using enum BaseTabItem::TabState;
  static constexpr int WEIGHT = 600, WEIGHT_CHOSEN = 700;
  const BaseTabItem::TabState state = tab->GetState();
  const Ref<Text> label = GetObject()->Get<Text>();
  label->SetColor(Theme::GetColor(state == Highlighted || state == Depressed ? "text"
                                  : state == Interactable                    ? "text-2"
                                                                             : "text-off"));
  // Under the finger the label keeps its weight, and so its width.
  if (state != Depressed) label->SetWeight(state == Highlighted ? WEIGHT_CHOSEN : WEIGHT);
}
}  // namespace Corvid
