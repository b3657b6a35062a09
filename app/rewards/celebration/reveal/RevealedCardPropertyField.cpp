/*
 * Fills two texts from a card: the name of its parallel in a readable form of that colour, and the
 * number made.
 */
#include "app/rewards/celebration/reveal/RevealedCardPropertyField.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/ui/utilities/ColorUtil.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(RevealedCardPropertyField, FIELD(parallelName), FIELD(edition))

TaskResult RevealedCardPropertyField::Apply(const PropertyValue& value) {
  const auto card = value.As<CollectibleModel>();
  if (!card) return Refuse(value, "a card");
  const auto parallel = card->GetParallel();
  // A card without a parallel clears the name, or that of the card before would stay.
  parallelName->SetText(parallel ? parallel->GetName() : "");
  if (parallel) parallelName->SetColor(ColorUtil::ForText(parallel->GetColor()));
  edition->SetTerm("Celebration/MADE", card->GetTotalCardInstanceCount());
  // The line is hidden for a count of 0 and for cards that keep their count to themselves.
  edition.Show(card->GetTotalCardInstanceCount() > 0 && !card->HideCount());
  return {true};
}
}  // namespace Corvid
