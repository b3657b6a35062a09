// TradeDetailController: the screen of one trade with one collector. It shows an offer and lets the user
// answer it; the same screen is where offers are put together and changed. What was edited is sent only when
// asked, and forgotten when the user leaves the editing. Before chosen cards are forgotten, the user is
// asked.
#pragma once
#include "app/net/Owed.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeRequests.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardCounts;
class PopupDropdown;
class ProfileModel;
class TradeCommentsPanel;
class TradeDetailView;
class TradeSideTableController;
struct PopupData;
struct TradeAnswer;
struct TradeCommentModel;

class TradeDetailController final : public Component,
                                    public ITypedInitializer<TradeDetailInitializationData>,
                                    public IEditableInitializer {
 public:
  void Initialize(const TradeDetailInitializationData& data) override;
  Task<bool> TryHaltAsync() override;

  void OnCreated() override;

 private:
  using Table = Ref<TradeSideTableController>;

  // ---- What is shown
  Task<> Open(TradeDetailInitializationData data);
  void Begin(const TradeModel& trade);  // all edits start from this trade
  void UpdateTradeModel(const TradeModel& trade);
  void OnTradeModelUpdated();
  void UpdateButtons();
  void SetExpirationTime();
  void OnEnded();
  void ShowComments();
  void UpdateTradeCommentModel(const TradeCommentModel& comments);
  void ViewComments();

  // ---- What can be done. The screen may be left before the answer comes: it counts all the same.
  Task<> OnAcceptTrade();
  Task<> OnDeclineTrade();
  Task<> OnCancelTrade();
  Task<> OnCreateTrade();
  Task<> OnUpdateTrade();
  Task<bool> Confirm(PopupData question, bool (TradeModel::*isStillPossible)() const);
  Task<bool> Send(Task<TradeAnswer> request, std::string event, const char* doneTerm = nullptr);
  void ShowChanged(TradeModel trade);
  Task<bool> ShowOutcome();
  void AskForRating();
  void LeaveSentTrade();
  void StartNewTrade();
  Task<> StartTradeAgain();
  bool IsOnScreen() const;
  void GoBack();

  // ---- Editing
  void UpdateTradeSideTables();
  void InitializeTradeSideTables(bool hidesRemoteCounts = false);
  void InitializeRemoteTradeSideTable(bool hidesCounts = false);
  void UpdateLocalCollectibles(const CardCounts& cards);
  void UpdateRemoteCollectibles(const CardCounts& cards);
  void SaveLocalCollectibles(const CardCounts& cards);
  void SaveRemoteCollectibles(const CardCounts& cards);
  void RevertToMostRecentlySavedTradeModel();
  void OnSelectionModeChanged(bool isSelecting);
  void OnLocalSlotModeChanged(const std::string& key);
  void OnRemoteSlotModeChanged(const std::string& key);

  Task<> EnterUpdateMode();
  void ChangeInto(const TradeModel& draft);
  Task<> ExitUpdateMode();
  Task<> LeaveUnsentTrade();
  bool IsEditable() const;
  bool HasUnsentCards() const;
  bool MayBeSent() const;
  Task<bool> AskToLeave() const;
  bool CheckIfCollectiblesChangedFromOriginalTrade() const;

  void UpdateMaxBulkCountInteractable();
  void OnLocalMaxBulkCountButtonClicked(int count);
  void OnRemoteMaxBulkCountButtonClicked(int count);
  void OnMaxBulkCountButtonClicked(int count, const Table& active, const Table& other);
  void UpdateTypeModeDropdown();
  Task<> OnTradingModeChanged(int index);
  void SwitchToOpen();
  Task<> SwitchToBulk();
  Task<bool> UpdateOthersCollectiblesAsync();

  Ref<PopupDropdown> tradingTypeDropdown;  // may be unset
  Ref<TradeDetailView> detailView;
  Table tradeTableLocal, tradeTableRemote;  // the user's own side, and the other collector's
  Ref<TradeCommentsPanel> tradeCommentsPanel;
  Ref<Canvas> canvas;

  std::shared_ptr<TradeModel> originalTradeModel;  // the trade as it was opened
  std::shared_ptr<TradeModel> activeTradeModel;    // the trade as it is shown and edited
  // The trade as it was before the cards that are being chosen.
  std::shared_ptr<TradeModel> mostRecentlySavedTradeModel;
  std::shared_ptr<const TradeModel> sentTradeModel;     // on its way to the server, or there
  std::shared_ptr<const TradeModel> unheardTradeModel;  // as it was sent, when nobody knows what became of it
  Owed outcome;                                         // of that
  std::optional<TradeCommentData> postComment;          // the post from which the trade was begun
  bool updating = false, isChoosing = false, navigateToTradeScreenWhenComplete = false,
       showsTradingMenu = false;
};
}  // namespace Corvid
