/*
 * Shows one stored search as a row whose buttons call back to the row's owner, and offers a
 * separate button that stores a term as pinned. The row's buttons are wired once, on creation,
 * while Init hands over the search and its callbacks and may do so again later. The copy button
 * keeps the term from SetTerm until a tap sends it to the history of its source.
 */
#include "app/collectibles/searchhistory/SearchHistoryItem.h"

#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SearchHistoryItem, FIELD(termText), FIELD(selectButton), FIELD(pinButton), FIELD(removeButton),
          FIELD(pinnedObjects), FIELD(unpinnedObjects))
COMPONENT(SearchHistoryCopyButton, FIELD(source), FIELD(copyButton))

// A copy of the callback is called, since what it changes may give the row another.
void SearchHistoryItem::OnCreated() {
  const auto wire = [this](const Ref<Button>& button, std::function<void()> Callbacks::* callback) {
    // The member pointer is followed at the tap, not while wiring, so the callbacks of the latest
    // Init are the ones that run.
    button->Clicked.Add(this, [this, callback] { std::function(callbacks.*callback)(); });
  };
  wire(selectButton, &Callbacks::Select);
  wire(pinButton, &Callbacks::Pin);
  wire(removeButton, &Callbacks::Remove);
}

void SearchHistoryItem::Init(const SearchData& data, Callbacks whenTapped) {
  callbacks = std::move(whenTapped);
  termText->SetText(data.DisplayTerm);
  for (const Ref<SceneObject>& object : pinnedObjects) object.Show(data.Pinned);
  for (const Ref<SceneObject>& object : unpinnedObjects) object.Show(!data.Pinned);
}

void SearchHistoryCopyButton::OnCreated() {
  Listen(copyButton->Clicked, &SearchHistoryCopyButton::OnClicked);
}

void SearchHistoryCopyButton::SetTerm(std::string term) {
  displayTerm = std::move(term);
  copyButton->SetInteractable(!displayTerm.empty());
}

void SearchHistoryCopyButton::OnClicked() {
  SearchHistory& history = SearchHistory::Get(source);
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::SEARCH_SAVE_FROM_INFO_CLICKED,
      {AnalyticsConstants::FEED_SOURCE_META, history.GetSourceId(), AnalyticsConstants::TERM, displayTerm});
  // Stored as pinned, whereas the panel adds terms from its search bar unpinned.
  history.AddTerm(displayTerm, true);
  PopupManager::Instance()->ShowConfigurablePopup(
      PopupWindowData::GetConfirm({}, TermLookup::Get("Common/SEARCH_SAVED")));
}
}  // namespace Corvid
