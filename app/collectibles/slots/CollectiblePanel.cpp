/*
 * Shows a row of cards whose models outlast the cards themselves. SetCollectibles keeps the models
 * and builds cards if the panel is active; otherwise OnEnabled builds them later, and OnDisabled
 * gives them back to the factory. A tap on a card opens the detail screen with the whole row.
 */
#include "app/collectibles/slots/CollectiblePanel.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectiblePanel, FIELD(collectibleAttach), FIELD(titleText))

void CollectiblePanel::OnCreated() {
  // The original serves as the template and stays hidden, which is why GenerateCollectibles shows
  // each place it fills.
  collectibleAttach.Show(false);
  places = TemplateList<Rectangle>(collectibleAttach);
}

void CollectiblePanel::SetCollectibles(CollectibleModels collectibles, std::string title) {
  if (titleText) titleText->SetText(std::move(title));
  collectibleModels = std::move(collectibles);
  if (IsActive()) GenerateCollectibles();
}

void CollectiblePanel::GenerateCollectibles() {
  // The places are used again, so the former cards have to leave them first.
  DestroyCollectibles();
  places.Resize(int(collectibleModels.size()), [this](const Ref<Rectangle>& place, int index) {
    place.Show();
    const Ref<CollectibleController> card = CollectibleFactory::Instance()->Create(
        collectibleModels[size_t(index)], CollectibleCreationData::DefaultTypeLayer(), place->GetObject());
    // A missing card leaves its place empty. The others still match their models, since they go by
    // index and not by their position in collectibleControllers.
    if (!card) return;  // the factory has logged why
    // The index stays right because new models on an active panel also bring new cards.
    card->OnTap.Add(
        this, [this, index](const Ref<CollectibleController>&) { OpenCardDetail(collectibleModels, index); });
    collectibleControllers.push_back(card);
  });
}

void CollectiblePanel::DestroyCollectibles() {
  const Ref<CollectibleFactory> factory = CollectibleFactory::Instance();
  // The member is emptied before the first card is destroyed, so a call that comes back here finds
  // nothing to destroy twice. Without a factory the references are just dropped.
  for (const Ref<CollectibleController>& card : std::exchange(collectibleControllers, {}))
    if (factory) factory->Destroy(card);
}

void CollectiblePanel::OpenCardDetail(CollectibleModels collectibles, int index) {
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
      CollectibleDetailInitializationData{.Mode = CollectibleDetailModeData::DefaultTrade,
                                          .CollectibleList = std::move(collectibles),
                                          .startIndex = index}));
}
}  // namespace Corvid
