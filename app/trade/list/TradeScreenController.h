// TradeScreenController: the signed-in user's trades, page by page, limited to some states or to those that
// they, or others, have proposed. That choice is kept.
#pragma once
#include "app/trade/TradeRequests.h"
#include "app/trade/TradeState.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/popups/choosers/ChoiceData.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class CanvasSpamBlocker;
class HighlightToggle;
class TradeModel;

// The buttons above the trades, and which trades are shown.
class TradeScreenView final : public Component {
 public:
  Engine::Event<> OnTrade, OnSortFilter;

  void SetFilter(const std::string& title, bool isInUse);

  void OnCreated() override;

 private:
  void OnTradeClicked() { OnTrade.Raise(); }
  void OnSortClicked() { OnSortFilter.Raise(); }

  Ref<Button> tradeButton, sortButton;
  Ref<Text> filterTitle;
  Ref<HighlightToggle> filterHighlight;
};

class TradeScreenController final
    : public PagedListScreen<std::shared_ptr<TradeModel>, int, ScreenControllerBase> {
 public:
  using Trade = std::shared_ptr<TradeModel>;

 private:
  void OnScreenCreated() override;
  void OnCanvasVisible() override;
  void ShowDataLoading() override {}

  PageTask FetchPage(PagedRequest page) override;
  void Fill(const Ref<ScrollCell>& cell, const Trade& trade, int index) override;

  void LoadFilters();
  void ApplyFilters();
  void ShowFilters();
  void OnSortFilter();
  void OnFiltersAccepted(const ToggleGroupListPopupData& chosen, bool unchanged);

  void OnTrade();
  void OpenTrade(const Trade& trade);

  Ref<TradeScreenView> view;
  Ref<CanvasSpamBlocker> spamBlocker;

  ToggleGroupListPopupData popupData;  // the filters of the list, and which of them are on
  std::set<TradeState> currentTradeStateFilters;
  SecondaryTradeFilter currentSecondaryTradeFilter = SecondaryTradeFilter::All;
  TradeInfoRequest listRequest;  // all pages show the trades up to the same moment
  bool isOpen = false;
};
}  // namespace Corvid
