/*
 * Lists the user's trades page by page and lets them narrow the list by state and by who proposed
 * a trade. The choice lives in popupData: LoadFilters reads it from the stored setting,
 * ApplyFilters turns it into the two filter fields, and FetchPage builds the request for page 1
 * from those fields. A new choice must therefore be applied before the list is reloaded. The view
 * turns clicks into events for the controller and shows the filter title it is handed.
 */
#include "app/trade/list/TradeScreenController.h"

#include <fmt/ranges.h>

#include "app/core/config/GameConfig.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/TermLookup.h"
#include "app/home/ActivityManager.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/list/TradeScreenItem.h"
#include "app/ui/input/HighlightToggle.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/widgets/CanvasSpamBlocker.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradeScreenView, FIELD(tradeButton), FIELD(sortButton), FIELD(filterTitle), FIELD(filterHighlight))
COMPONENT(TradeScreenController, FIELD(list), FIELD(view), FIELD(spamBlocker), BASE(ScreenControllerBase))

// ---- The view

void TradeScreenView::OnCreated() {
  Listen(tradeButton->Clicked, &TradeScreenView::OnTradeClicked);
  Listen(sortButton->Clicked, &TradeScreenView::OnSortClicked);
}

void TradeScreenView::SetFilter(const std::string& title, bool isInUse) {
  filterTitle->SetText(title);
  filterHighlight->SetHighlightState(isInUse);
}

// ---- The list

void TradeScreenController::OnScreenCreated() {
  Listen(view->OnTrade, &TradeScreenController::OnTrade);
  Listen(view->OnSortFilter, &TradeScreenController::OnSortFilter);
  LoadFilters();
}

void TradeScreenController::OnCanvasVisible() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADES_TRADE_TAB_SELECT);
  spamBlocker->PreventSpam(false);
  // The old value decides: false on the first showing, which opens the list, and true on later
  // ones, which refresh it without waiting for the result.
  if (std::exchange(isOpen, true))
    Forget(list->Refresh());
  else
    Open();
}

// With the first page the badge is brought up to date too.
TradeScreenController::PageTask TradeScreenController::FetchPage(PagedRequest page) {
  // Page 1 makes a new request and keeps it in listRequest. Pages 2, 3 and so on reuse it, so one
  // list doesn't mix trades of two different selections.
  if (page.Page == 1) {
    listRequest = TradeService::CreateTradeInfoRequest(currentTradeStateFilters, currentSecondaryTradeFilter,
                                                       page.PageCount);
    ActivityManager::Instance()->RefreshActivity(ActivityType::Trade);
  }
  // Works on a copy, so the page number and cancellation token of one fetch stay out of
  // listRequest, and a later page 1 can replace that field while this fetch is still waiting.
  TradeInfoRequest request = listRequest;
  request.Page = page.Page;
  request.CancellationToken = page.CancellationToken;
  auto trades = co_await TradeManager::Instance()->GetTradesAsync(request);
  if (!trades) co_return std::nullopt;
  co_return CountedPage<Trade>{std::move(*trades)};
}

void TradeScreenController::Fill(const Ref<ScrollCell>& cell, const Trade& trade, int) {
  const Ref<TradeScreenItem> item = cell->Find<TradeScreenItem>();
  item->Initialize(trade);
  item->onViewTrade = {this, &TradeScreenController::OpenTrade};
}

// ---- Which trades

static constexpr size_t STATES = 0, ORIGINS = 1;  // the groups of filters

// "[[true,true,true],[true,false]]". What doesn't fit the filters counts as none.
static std::optional<std::vector<std::vector<bool>>> ReadStates(const std::string& text) {
  const std::optional<Json> stored = ParseJson(text);
  if (!stored || !stored->is_array()) return {};
  std::vector<std::vector<bool>> states;
  for (const Json& group : stored->get_array()) {
    if (!group.is_array()) return {};
    states.emplace_back();
    for (const Json& isOn : group.get_array()) states.back().push_back(isOn == true);
  }
  // ApplyFilters indexes both groups without checks, so the sizes must be exact. The text
  // "[[true,false,true],[true]]" parses, but its second group has one entry instead of two, so the
  // result is nullopt. The outer size is tested first because the other tests index into states.
  const bool fits = states.size() == 2 && states[STATES].size() == 3 && states[ORIGINS].size() == 2;
  return fits ? std::optional(states) : std::nullopt;
}

// Each group is formatted with its own brackets, so the result looks like "[[true, false,
// true],[true, true]]", which ReadStates can parse again.
static std::string WriteStates(const std::vector<std::vector<bool>>& states) {
  return fmt::format("[{}]", fmt::join(states, ","));
}

void TradeScreenController::LoadFilters() {
  const auto texts = [](std::initializer_list<const char*> terms) {
    std::vector<std::string> translated;
    for (const char* term : terms) translated.push_back(TermLookup::Get(term));
    return translated;
  };
  // The order matters: flags and labels of the states are indexed by the value of TradeState, and
  // of the origins, sent comes before received. Another toggle also needs the sizes in ReadStates
  // changed, or the stored choice would be dropped in favour of these defaults.
  popupData = {.ActiveStates = {{true, true, true}, {true, true}},
               .ToggleGroupTitles = texts({"Trades/TRADE_STATUS", "Common/Filter"}),
               .ToggleGroupElements = {texts({"Trades/PENDING", "Trades/ACCEPTED", "Trades/INACTIVE"}),
                                       texts({"Trades/PENDING_SENT", "Trades/PENDING_RECEIVED"})},
               .MasterAllToggle = true};
  if (auto stored = ReadStates(VenzoPlayerPrefs::TradeFilterSettingsRecord.GetValue()))
    popupData.ActiveStates = std::move(*stored);
  ApplyFilters();
}

// When neither sent nor received trades are chosen, the former choice stays.
void TradeScreenController::ApplyFilters() {
  currentTradeStateFilters.clear();
  for (const TradeState state : {TradeState::Pending, TradeState::Accepted, TradeState::Inactive})
    if (popupData.ActiveStates[STATES][size_t(state)]) currentTradeStateFilters.insert(state);
  const bool sent = popupData.ActiveStates[ORIGINS][0], received = popupData.ActiveStates[ORIGINS][1];
  if (sent || received)
    currentSecondaryTradeFilter = sent && received ? SecondaryTradeFilter::All
                                  : sent           ? SecondaryTradeFilter::Sent
                                                   : SecondaryTradeFilter::Received;
  ShowFilters();
}

void TradeScreenController::ShowFilters() {
  const std::vector<std::string>& labels = popupData.ToggleGroupElements[STATES];
  std::vector<std::string> on;
  for (const TradeState state : currentTradeStateFilters) on.push_back(labels[size_t(state)]);
  // No state and all three states are both titled as "all". With Pending and Inactive on, the
  // title is their two labels joined by a comma, in the order of the enum values, since the set is
  // sorted.
  const bool showsAllStates = on.empty() || on.size() == labels.size();
  // The highlight also takes in the origin, which the title leaves out: all states with sent
  // trades alone is titled "all" and still highlighted.
  view->SetFilter(showsAllStates ? TermLookup::Get("Common/ALL") : fmt::to_string(fmt::join(on, ", ")),
                  !showsAllStates || currentSecondaryTradeFilter != SecondaryTradeFilter::All);
}

void TradeScreenController::OnSortFilter() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADES_SORT_VIEWED);
  // The callback tests its Ref first, because the screen may be gone by the time the popup is
  // answered.
  PopupManager::Instance()->InstantiateToggleGroupListPopup(
      popupData,
      [self = Ref(this)](const ToggleGroupListPopupData& chosen, bool unchanged) {
        if (self) self->OnFiltersAccepted(chosen, unchanged);
      },
      {});
}

// Takes over the flags alone, so titles and labels stay as LoadFilters made them. ApplyFilters has
// to run before Reload, as page 1 reads the fields that it sets.
void TradeScreenController::OnFiltersAccepted(const ToggleGroupListPopupData& chosen, bool unchanged) {
  if (unchanged) return;
  popupData.ActiveStates = chosen.ActiveStates;
  VenzoPlayerPrefs::TradeFilterSettingsRecord.SetValue(WriteStates(popupData.ActiveStates));
  ApplyFilters();
  list->Reload();
}

// ---- Ways on

void TradeScreenController::OnTrade() {
  if (GameConfig::HasTradeImprovementsFor(GameConfig::GetBundle())) {
    Navigator::Open(LayoutDefinitions::GetTradesMenuScreen({}));
  } else {
    const auto draft = std::make_shared<TradeModel>(
        ModifiableTradeInfo{.Type = TradeTargetType::Blind, .FromId = ProfileManager::GetCurrentId()});
    Navigator::Open(LayoutDefinitions::GetTradeScreen(TradeMode::Blind, BlindTradeInitializationData{draft},
                                                      DisplayMode::Small, {}, false));
  }
  AnalyticsManager::TrackEvent(AnalyticsConstants::TRADES_BLINDTRADE_BUTTON_SELECT);
}

void TradeScreenController::OpenTrade(const Trade& trade) {
  // Set before the other screen is opened, against a second tap on the way out. OnCanvasVisible
  // takes it back when the list is shown again.
  spamBlocker->PreventSpam(true);
  Navigator::Open(LayoutDefinitions::GetLocalUserTradeDetailScreen(
      TradeDetailInitializationData{.TradeModel = trade, .ShowTradingMenu = true}));
  AnalyticsManager::TrackEvent(trade->IsFromMe() ? AnalyticsConstants::TRADES_OUTGOING_TRADE_SELECT
                                                 : AnalyticsConstants::TRADES_INCOMING_TRADE_SELECT);
}
}  // namespace Corvid
