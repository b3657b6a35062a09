// CollectibleDetailInfoView: the info page in one cell of the carousel: a card's facts, and the link to its
// set.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleModel;
class SearchHistoryCopyButton;

class CollectibleDetailInfoView final : public Component {
 public:
  Engine::Event<> Close;

  void ShowInfo();
  void ShowCollectible();

  // Shows the card's facts, from the top of the page. Before this, and after Reset, the page is blank.
  void UpdateInfoView(const CollectibleModel& card, bool showsSetName);
  void Reset();
  // Where the small card stands.
  const Ref<SceneObject>& GetInfoCollectibleWindow() const { return infoViewWindow; }

  void OnCreated() override;

 private:
  void SetAvailability(const CollectibleModel& card);
  void SetCollectibleSetData(const CollectibleSetDTO& set);
  void OnSetButton();
  void OnClose() { Close.Raise(); }

  Ref<SceneObject> infoRoot, infoAttach, infoViewWindow;
  Ref<ScrollArea> scrollView;
  Ref<Text> cardName, collectibleID, releaseYear, instanceCount, limitedEditionCount, collectionScoreValue;
  Ref<Text> setName, waveAndVariant, searchTerms, affiliation, availabilityText;
  Ref<Picture> availabilityImage;
  Color forSaleColor, soldOutColor, comingSoonColor;
  Ref<SceneObject> limitedEditionCountObject, setNameObject, affiliationObject, awardsBadge;
  Ref<Button> setButton, xButton;
  Ref<SearchHistoryCopyButton> searchHistoryCopyButton;

  CollectibleSetDTO collectibleSetDto;
  std::string id;
};
}  // namespace Corvid
