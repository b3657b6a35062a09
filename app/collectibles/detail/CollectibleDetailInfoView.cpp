/*
 * Fills the panel of facts from a card and opens the card's set on request. UpdateInfoView writes
 * all labels in one pass and keeps the card's id and set data, which OnSetButton uses later
 * without the card. Two objects govern visibility separately: infoRoot switches between facts and
 * card, while infoAttach is hidden by Reset and shown again once a card has been filled in.
 */
#include "app/collectibles/detail/CollectibleDetailInfoView.h"

#include "app/collectibles/detail/CollectibleFacts.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/collectibles/searchhistory/SearchHistoryItem.h"
#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(CollectibleDetailInfoView, FIELD(infoRoot), FIELD(infoAttach), FIELD(infoViewWindow),
          FIELD(scrollView), FIELD(cardName), FIELD(collectibleID), FIELD(releaseYear), FIELD(instanceCount),
          FIELD(limitedEditionCount), FIELD(collectionScoreValue), FIELD(setName), FIELD(waveAndVariant),
          FIELD(searchTerms), FIELD(searchHistoryCopyButton), FIELD(affiliation), FIELD(availabilityText),
          FIELD(availabilityImage), FIELD(forSaleColor), FIELD(soldOutColor), FIELD(comingSoonColor),
          FIELD(limitedEditionCountObject), FIELD(setNameObject), FIELD(affiliationObject),
          FIELD(awardsBadge), FIELD(setButton), FIELD(xButton))

static void SetFact(const Ref<Text>& label, const std::string& text) {
  // An empty value is replaced by the placeholder, so a label never keeps the text of the card
  // before.
  label->SetText(text.empty() ? CollectibleFacts::NoValueText : text);
}

void CollectibleDetailInfoView::OnCreated() {
  Listen(setButton->Clicked, &CollectibleDetailInfoView::OnSetButton);
  Listen(xButton->Clicked, &CollectibleDetailInfoView::OnClose);
}

void CollectibleDetailInfoView::ShowInfo() {
  infoRoot.Show();
}

void CollectibleDetailInfoView::ShowCollectible() {
  // Touches only infoRoot; the labels stay filled, so ShowInfo can bring them back without another
  // update.
  infoRoot.Show(false);
}

void CollectibleDetailInfoView::Reset() {
  infoAttach.Show(false);
}

void CollectibleDetailInfoView::UpdateInfoView(const CollectibleModel& card, bool showsSetName) {
  id = card.GetId();
  SetFact(cardName, card.GetFullName());
  SetFact(collectibleID, std::to_string(card.GetCheckListNum()));
  SetFact(releaseYear, std::to_string(card.GetYear()));
  SetAvailability(card);
  awardsBadge.Show(card.IsAward());

  // A card without a set gets an empty one, which overwrites the data of the card before and makes
  // OnSetButton take its "not part of a set" branch.
  SetCollectibleSetData(card.GetSet().value_or(CollectibleSetDTO()));
  setNameObject.Show(showsSetName);
  SetFact(affiliation, card.GetCollectibleAffiliation());
  affiliationObject.Show(card.ShowAffiliation());
  const std::vector<std::string>& terms = card.GetSearchFields();
  // Only the first search field is used. The label shows the term for "none" when it is empty, but
  // the copy button gets the bare term, so the placeholder cannot be copied.
  const std::string term = terms.empty() ? "" : terms.front();
  SetFact(searchTerms, term.empty() ? TermLookup::Get("Common/None") : term);
  searchHistoryCopyButton->SetTerm(term);

  SetFact(instanceCount, CollectibleFacts::InstanceCount(card));
  SetFact(limitedEditionCount, Format("{0:N0}", card.GetLimitedCount()));
  limitedEditionCountObject.Show(card.IsLimitedEdition());
  const auto parallel = card.GetParallel();
  // Without a parallel the text is empty and SetFact puts in the placeholder; a bonus of 0 is
  // still shown as a number.
  SetFact(collectionScoreValue, parallel ? Format("{0}", parallel->GetCollectionValueBonus()) : "");

  infoAttach.Show();
  // The scroll is halted before the content goes back to its origin, so that movement left from
  // the last card does not carry the new facts along.
  scrollView->Halt();
  scrollView->Content->SetPosition({});
}

void CollectibleDetailInfoView::SetAvailability(const CollectibleModel& card) {
  const std::string& state = card.GetAvailability();
  availabilityText->SetText(CollectibleFacts::SaleState(card));
  // Each state other than for sale and coming soon takes the sold-out colour, so a new state needs
  // its own branch here. The wording comes separately from SaleState.
  availabilityImage->SetColor(state == AvailabilityState::ForSale      ? forSaleColor
                              : state == AvailabilityState::ComingSoon ? comingSoonColor
                                                                       : soldOutColor);
}

void CollectibleDetailInfoView::SetCollectibleSetData(const CollectibleSetDTO& set) {
  collectibleSetDto = set;
  SetFact(setName, set.SetName);
  // One of the two names is enough for the joined text; only when both are empty does the
  // placeholder appear.
  const bool isNamed = !set.WaveName.empty() || !set.VariantName.empty();
  SetFact(waveAndVariant, isNamed ? Format("{0} - {1}", set.WaveName, set.VariantName) : "");
}

void CollectibleDetailInfoView::OnSetButton() {
  const CollectibleSetDTO set = collectibleSetDto;
  // Both ids are needed to open the set. If either is empty, a popup says so instead, and the
  // press is still tracked, with "N/A" as the set id.
  const bool hasTarget = !set.WaveId.empty() && !set.VariantId.empty();
  if (hasTarget)
    Forget(
        SetCollectionManager::OpenSetDetails({.WaveId = set.WaveId, .VariantId = set.VariantId}, set.SetId));
  else
    PopupManager::Instance()->Instantiate(TermLookup::Get("Sets/NOT_PART_OF_SET"));
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::COLLECTIBLE_CLICKED_SET_LINK,
      {AnalyticsConstants::SET_ID, hasTarget ? set.SetId : "N/A", AnalyticsConstants::COLLECTIBLE_ID, id});
}
}  // namespace Corvid
