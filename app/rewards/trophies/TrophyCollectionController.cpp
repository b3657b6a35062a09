/*
 * Shows a collector's trophies page by page and, when picking is on, keeps the buttons of the
 * cells in step with the picks. A screen enters through Initialize and a tab through Init, where
 * the former also ends up; Init sets the owner and the mode and then opens the list. From there
 * FetchPage supplies the pages, while Fill and EmptyCell keep visibleItems to the filled cells,
 * which RefreshCells goes over.
 */
#include "app/rewards/trophies/TrophyCollectionController.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/trophies/TrophyCellController.h"
#include "app/rewards/trophies/TrophyDetailInitializationData.h"
#include "app/rewards/trophies/TrophyManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(TrophyCollectionController, FIELD(list), FIELD(searchbar))

void TrophyCollectionController::OnCreated() {
  Listen(list->Searched, &TrophyCollectionController::OnSearched);
  // With curated collections the trophies are a tab of the sets.
  if (!GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle()) ||
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_CURATED_COLLECTIONS,
                                            FeatureState::On) == FeatureState::Off)
    AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_TROPHIES_TAB_CLICKED);
}

void TrophyCollectionController::OnDestroyed() {
  TrophyManager::Instance().Try(&TrophyManager::ClearCache);
}

void TrophyCollectionController::Initialize(const std::any& initializerData) {
  // An opening without a profile shows the user's own trophies; a screen opened this way doesn't
  // offer picking.
  const auto* user = OpeningRecord<ProfileViewModel>(initializerData);
  Init(user ? std::optional(*user) : std::nullopt, false);
}

void TrophyCollectionController::Init(std::optional<ProfileViewModel> user, bool isForSelection) {
  EnsureCreated();
  enableSelection = isForSelection;
  // The signed-in user's id is stored as empty too, so FetchPage and the analytics have a single
  // test for the user's own trophies.
  profileId = user && user->Id != ProfileManager::GetCurrentId() ? user->Id : "";
  searchbar->Clear();
  ResetPicks();
  // Opening comes last, because fetching reads the profile and the search, and filling a cell
  // reads the mode and the picks.
  Open();
}

// ---- Loading

TrophyCollectionController::PageTask TrophyCollectionController::FetchPage(PagedRequest page) {
  TrophyInstanceRequest request(profileId.empty() ? ProfileManager::GetCurrentId() : profileId, false,
                                list->GetSearch());
  request.Page = page.Page;
  request.PageCount = page.PageCount;
  request.CancellationToken = page.CancellationToken;
  auto trophies = co_await TrophyManager::Instance()->GetEarnedTrophyInstancesAsync(request);
  // A failed request is passed on as no page at all, which differs from a page without trophies.
  if (!trophies) co_return std::nullopt;
  co_return CountedPage<Item>{std::move(*trophies), {}};
}

void TrophyCollectionController::OnSearched() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::TROPHIES_SELECTION_SEARCH,
                               {AnalyticsConstants::SEARCH_TERM, list->GetSearch()});
}

// ---- Cells

SelectableItemViewMode TrophyCollectionController::GetViewModeFor(const Item& trophy) const {
  return enableSelection ? GetPickMode(trophy) : SelectableItemViewMode::Unselectable;
}

// Initialize has to precede Init, which reads the model. The mode is worked out anew here, so a
// trophy that was picked and scrolled away comes back as picked.
void TrophyCollectionController::Fill(const Ref<ScrollCell>& cell, const Item& trophy, int index) {
  const auto item = visibleItems[index] = cell->Find<TrophyCellController>();
  item->Initialize(trophy);
  item->Init({TrophySizes::Thumbnail, true}, GetViewModeFor(trophy),
             {this, [this, index] { NavigateToTrophyDetail(index); }});
  Listen(item->AddClicked, &TrophyCollectionController::OnAdd);
  Listen(item->RemoveClicked, &TrophyCollectionController::OnRemove);
}

void TrophyCollectionController::EmptyCell(const Ref<ScrollCell>& cell, int index) {
  // Without this RefreshCells would go on setting the mode of a cell that no longer shows this
  // place.
  visibleItems.erase(index);
  cell->Find<TrophyCellController>().Try(&TrophyCellController::DestroyTrophy);
}

// Cells out of view need no update, as they get their mode in Fill.
void TrophyCollectionController::RefreshCells() {
  for (const auto& [index, item] : visibleItems) item->SetMode(GetViewModeFor(item->GetModel()));
}

// Hands the detail screen all trophies loaded so far and where to start. That start is a position
// among the loaded ones, not the place in the list: if places 0, 1, 4 and 5 are loaded, a tap on 4
// gives StartIndex 2.
void TrophyCollectionController::NavigateToTrophyDetail(int index) {
  TrophyDetailInitializationData data{
      .EnableSharing = !enableSelection, .FetchData = true, .ProfileId = profileId};
  std::string id;
  for (const auto& [place, trophy] : list->GetData()->GetModels()) {
    // Read before the push, when the size is the position this trophy is about to take.
    if (place == index) data.StartIndex = int(data.Trophies.size());
    data.Trophies.push_back(std::any_cast<const Item&>(trophy));
    if (place == index) id = data.Trophies.back()->GetId();
  }
  // The data is moved away here, which is why the id was copied out for the event below.
  Navigator::Open(LayoutDefinitions::GetTrophyDetailScreen(std::move(data)));
  if (profileId.empty())
    AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_TROPHIES_TAB_TROPHY_CLICKED,
                                 {AnalyticsConstants::AWARD_ID, id});
  else
    AnalyticsManager::TrackEvent(
        AnalyticsConstants::OPP_TROPHIY_CLICKED,
        {AnalyticsConstants::OTHER_USER_PROFILE_ID, profileId, AnalyticsConstants::AWARD_ID, id});
}
}  // namespace Corvid
