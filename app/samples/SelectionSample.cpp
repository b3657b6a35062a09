/*
 * Lets the user choose cards in a panel and shows the accepted ones in a row. Accepting stores the
 * choice and cancelling leaves the store alone; both end in ShowAccepted, which sets up the panel
 * and the row from the store.
 */
#include "app/samples/SelectionSample.h"

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/slots/CollectiblePanel.h"
#include "app/collectibles/slots/CollectibleSelectionPanel.h"
#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(SelectionSample, FIELD(panel), FIELD(row), FIELD(layouts), FIELD(most))

void SelectionSample::OnStarted() {
  Listen(panel->OnAcceptSelection, &SelectionSample::Accept);
  // Cancelling shows the stored cards again, which drops a choice that wasn't accepted.
  Listen(panel->OnCancelSelection, &SelectionSample::ShowAccepted);
  // The first layout is the one to start with, so layouts needs at least one entry: at(0) throws
  // on an empty list.
  panel->Configure(layouts.at(0), CollectibleSlotPanel::SortMode::Parallel, layouts);
  ShowAccepted();
}

void SelectionSample::Accept(const CardCounts& chosen) {
  accepted = chosen.Flatten();
  ShowAccepted();
}

void SelectionSample::ShowAccepted() {
  using enum CollectibleLayerType;
  panel->Init({.type = ScreenTypes::CARDSGIVE_BLIND,
               .collectibleCreationData = {.AllowRotation = true, .LayerTypes = {Count, Type, Selection}},
               .collectibleDetailMode = CollectibleDetailModeData::DefaultTrade},
              most, accepted, false, true);  // not choosing now; the collection keeps its pages
  // The row is hidden as long as nothing has been accepted.
  row.Show(!accepted.empty());
  row->SetCollectibles(accepted, TermLookup::Get("Cards/CHOSEN"));
}
}  // namespace Corvid
