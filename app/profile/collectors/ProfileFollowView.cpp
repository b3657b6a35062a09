/*
 * Passes input from the search bar, the toggle and the filter button on as events, and puts
 * titles, hints and the loading screen on view. It keeps no state about the list: whoever listens
 * decides what to search for, and calls back to switch the texts. Titles and the words for an
 * empty list are looked up in ListTraits by list type.
 */
#include "app/profile/collectors/ProfileFollowView.h"

#include "app/core/config/GameConfig.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/collectors/ListTraits.h"
#include "app/ui/input/HighlightToggle.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(ProfileFollowView, FIELD(searchBar), FIELD(searchBarPlaceHolderText), FIELD(followText),
          FIELD(notFollowingText), FIELD(noUsersFoundText), FIELD(moreCharsNeededText),
          FIELD(followLoadingScreen), FIELD(onlineOnlyToggle), FIELD(sortFilterButton),
          FIELD(filterHighlight))

void ProfileFollowView::OnCreated() {
  searchBar->OnValueChanged.Add(this,
                                [this](const std::string& text) { OnSearchBarValueChanged.Raise(text); });
  searchBar->OnValueSet.Add(this, [this](const std::string& text) { SendSearch.Raise(text); });
  onlineOnlyToggle->Changed.Add(this, [this](bool isOn) { OnOnlineToggle.Raise(isOn); });
  if (sortFilterButton) sortFilterButton->Clicked.Add(this, [this] { SortFilterEvent.Raise(); });
}

void ProfileFollowView::SetFollowText(ListType listType) {
  followText->SetTerm(ListTraits::Of(listType).Title);
}

void ProfileFollowView::ShowSearchBar(const std::string& placeholderTerm) {
  searchBar.Show();
  searchBarPlaceHolderText->SetTerm(placeholderTerm);
  OnSearchBarStateChanged.Raise(true);
}

void ProfileFollowView::HideSearchBar() {
  searchBar.Show(false);
  // This text belongs to a search, so it must not outlast the search bar.
  SetNoUsersFoundText(false);
  OnSearchBarStateChanged.Raise(false);
}

void ProfileFollowView::ClearSearchBar() {
  searchBar->Clear(true);
}

void ProfileFollowView::SetOnlineOnlyToggleActive(bool active) {
  onlineOnlyToggle.Show(active);
  // For bundles with these improvements the title is left-aligned while the toggle shows and
  // centred otherwise. For other bundles its alignment isn't touched.
  if (GameConfig::HasTradeImprovementsFor(GameConfig::GetBundle()))
    followText->SetAlign(active ? Align::Left : Align::Center);
}

void ProfileFollowView::SetFilterHighlightState(bool interactable, bool highlight) {
  // Each part is checked by itself, since a layout may have the button without the highlight or
  // the other way round.
  if (filterHighlight) filterHighlight->SetHighlightState(highlight);
  if (sortFilterButton) sortFilterButton->SetInteractable(interactable);
}

void ProfileFollowView::SetLoadingScreen(bool active) {
  active ? followLoadingScreen->ShowDefault() : followLoadingScreen->Hide();
}

void ProfileFollowView::SetNotFollowingText(bool active, ListType listType) {
  notFollowingText.Show(active);
  // The term is set only for showing, so a caller that hides the text may pass whichever list type
  // it has.
  if (active) notFollowingText->SetTerm(ListTraits::Of(listType).Nobody);
}

void ProfileFollowView::SetMoreCharactersNeededText(bool active, int count) {
  moreCharsNeededText.Show(active);
  // The count is used twice: to pick the plural form and to fill it in. With 3, the form for 3 is
  // looked up and then formatted with 3.
  if (active)
    moreCharsNeededText->SetText(Format(TermLookup::GetPlural("Social/MORE_CHARACTERS", count), count));
}
}  // namespace Corvid
