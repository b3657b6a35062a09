// Trades as a collector makes them: offered, answered, changed and given up, also when the servers are slow
// or refuse.
#include <gmock/gmock.h>

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeModel.h"
#include "app/trade/TradeService.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Owned.h"
#include "engine/base/Time.h"
#include "engine/ui/controls/Button.h"
#include "sandbox/Call.h"
#include "sandbox/Server.h"
#include "sandbox/services/trading/Offers.h"
#include "sandbox/world/Trades.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Notes which cards the app says have come or gone.
class Hearer : public Listener {
 public:
  Hearer() { Listen(GlobalEventDispatcher::Of<HoldingsChanged>(), &Hearer::Hear); }
  // Holds the cards of the latest event only, since each one replaces those before it.
  std::vector<std::string> Cards;

 private:
  void Hear(const HoldingsChanged& event) { Cards = event.CardIds; }
};

// Signs in before each test and offers two views of a trade: the app's, through screens and
// services, and the sandbox's, through its documents and tables. Tests compare the two to tell
// what the user was told from what really happened.
class TradeTest : public AppTest {
 protected:
  static constexpr const char *GIVEN = "card-7", *WANTED = "card-1166";

  void SetUp() override { StartSignedIn(); }

  static void OpenTrades() { Open(LayoutDefinitions::GetTradeScreen()); }
  static std::string GetScreen() { return NavigationManager::Instance()->GetMostRecentlyViewedSceneName(); }
  // False both for a disabled button and for a label that isn't on the screen, so a false result
  // alone doesn't prove that the button is there.
  static bool IsUsable(const std::string& button) {
    const Ref<Text> text = FindText(button);
    return text && text->GetObject()->GetAbove<Button>()->IsUsable();
  }
  // Books the cards in the sandbox directly, so a test can set up holdings without going through a
  // trade.
  void Give(const std::string& profile, const std::string& card, int count) const {
    GetSandbox().Do({profile, "tide", {}},
                    [&](Sandbox::Call& call) { call.Give({{"collectibles", {{card, count}}}}, "test"); });
  }
  std::string StateOf(const std::string& trade) const {
    std::string state;
    GetSandbox().Do({"profile-1", "tide", {}}, [&](Sandbox::Call& call) {
      state = call.Get(Sandbox::TRADES, trade).at("trade_state").as_string();
    });
    return state;
  }
  // Asks the sandbox's table, so a choice that is only marked on the screen and not yet saved
  // doesn't count.
  int CountTradeListed() const {
    int count = 0;
    GetSandbox().Do([&](Sandbox::Documents& documents) {
      auto rows =
          documents.Tables().Run("SELECT count(*) FROM holdings WHERE profile = 'profile-1' AND tradelisted");
      rows.Next();
      count = int(rows.Number(0));
    });
    return count;
  }
  // Expects exactly the one card asked for; a failed or empty answer ends the test here through
  // value() or at(0).
  static std::shared_ptr<CollectibleModel> Fetch(const std::string& card, const std::string& owner) {
    return Await(CollectibleManager::Instance()->GetCollectiblesByIdAndProfileAsync({card}, owner))
        .value()
        .at(0);
  }
};

TEST_F(TradeTest, AnOfferIsSentAndWhenItIsAcceptedItsCardsAreInTheCollection) {
  Give("profile-1", GIVEN, 3);
  Give("profile-2", WANTED, 1);
  // The count is taken beforehand and compared as before + 1, so the test doesn't depend on how
  // many copies the sandbox starts with.
  const int before = Fetch(WANTED, "profile-1")->GetOwnedCount();
  const auto draft = TradeModel::DraftFor(Await(ProfileManager::Instance()->FetchProfile("profile-2", false)),
                                          CardCounts::Of({Fetch(WANTED, "profile-2")}));
  Open(
      LayoutDefinitions::GetLocalUserTradeDetailScreen(TradeDetailInitializationData{draft, true, {}, true}));
  // The draft asks for the partner's card but offers nothing yet, and an offer needs both sides.
  EXPECT_FALSE(IsUsable("Send offer"));

  Tap("@Mine/Head/Edit");
  Settle();
  Tap("Name, team or set");
  Type("Marrin\n");
  Settle();
  Tap("@Cover/Add");
  Settle();
  Tap("Take these");
  Settle();
  ASSERT_TRUE(IsUsable("Send offer"));
  Tap("Send offer");
  Tap("@Box/Main");
  EXPECT_TRUE(Sees("Your offer is on its way"));
  Settle();
  EXPECT_EQ(GetScreen(), "Tide-Trade");

  // Made only after the offer is sent, so what it hears comes from the acceptance. The jump of 31
  // minutes is enough for the partner in the sandbox to answer.
  const auto listener = MakeOwned<Hearer>();
  SetUtcNow(UtcNow() + TimeSpan::FromMinutes(31));
  OpenTrades();
  EXPECT_TRUE(Sees("Accepted"));
  EXPECT_THAT(listener->Cards, testing::Contains(WANTED));
  EXPECT_EQ(Fetch(WANTED, "profile-1")->GetOwnedCount(), before + 1);
}

TEST_F(TradeTest, WhatWentThroughUnheardIsDoneOnce) {
  AllowErrors("Unable to ");
  AllowErrors("Can't connect");
  const auto service = TradeService::Instance();
  const auto fetchPending = [&] {
    return Await(service->GetTradesAsync(TradeService::CreateTradeInfoRequest({TradeState::Pending},
                                                                              SecondaryTradeFilter::Sent, 0)))
        .value();
  };
  // Sends the same offer each time, which makes a repeat look just like an earlier one. The
  // service has to tell them apart.
  const auto send = [&] {
    return Await(service->CreateTradeAsync({{WANTED, 1}}, {{GIVEN, 1}}, "profile-2", "Hello")).IsDone;
  };
  Give("profile-2", WANTED, 1);
  const size_t before = fetchPending().size();
  // With "answer lost" the sandbox carries out the request, but the app hears nothing. The service
  // must find the offer in the list and report success without creating a second one, hence before
  // + 1.
  Fault("trading://trades/create", "answer lost");
  EXPECT_TRUE(send());
  const TradeService::Trades pending = fetchPending();
  EXPECT_EQ(pending.size(), before + 1);
  Fault("trading://trades/comment", "answer lost");
  EXPECT_TRUE(Await(service->AddTradeCommentAsync("trade-1", "Deal?")));
  EXPECT_EQ(Await(service->GetTradeCommentsAsync("trade-1"))->TradeCommentData.back().Comment, "Deal?");

  // Of the first try the user hears nothing, the second one is refused.
  const auto listener = MakeOwned<Hearer>();
  // Each row holds the partner whose trade is opened, the endpoint that ends it and the taps from
  // the button to the list. Withdrawing has no closing question to put off with "Not now".
  const struct {
    const char *Partner, *Endpoint;
    std::vector<std::string> Taps;
  } ends[] = {{"juno.west", "accept", {"Accept", "@Box/Main", "Not now"}},
              {"ember.west", "decline", {"Decline", "@Box/Main", "Not now"}},
              {"ivy.west", "cancel", {"Withdraw", "@Box/Main"}}};
  for (const auto& [partner, endpoint, taps] : ends) {
    OpenTrades();
    Choose({partner});
    // The trade does end in the sandbox, but its answer is lost and the list fails too, so neither
    // the service nor the page can learn of it.
    Fault(std::string("trading://trades/") + endpoint, "answer lost");
    Fault("trading://trades", "status 500", 9);  // the page goes on looking by itself
    Choose({taps[0], taps[1]});
    EXPECT_TRUE(Shows("No answer")) << partner;
    ClearFaults();
    // On the second try the look at the list is lost as well. The app can't know how the trade
    // ended, so it has to speak of the connection.
    Fault("trading://trades", "answer lost", 9);
    Choose({"OK", taps[0], taps[1]});
    EXPECT_TRUE(Shows("No connection"))
        << partner << "'s may have ended this way, so it isn't called invalid";
    // The button is pressed while the list is still cut off, and the faults go before the
    // confirmation. For "accept" the loop then taps "@Box/Main" and "Not now". The app now sees
    // that the trade ended as wished and treats the repeat as done.
    Choose({"OK", taps[0]});
    ClearFaults();
    for (size_t i = 1; i < taps.size(); ++i) Choose({taps[i]});
    EXPECT_EQ(GetScreen(), "Tide-Trade") << partner;
  }
  EXPECT_FALSE(listener->Cards.empty());

  // The partner accepts the first offer between two sends. It has the same cards and partner as
  // the next one, which fails with status 500 and was never created, so the accepted one mustn't
  // be taken for its success.
  GetSandbox().Do({"profile-2", "tide", {}}, [&](Sandbox::Call& call) {
    auto trade = call.Get(Sandbox::TRADES, pending.front()->GetId());
    Sandbox::Accept(call, trade);
  });
  Fault("trading://trades/create", "status 500");
  EXPECT_FALSE(send()) << "an offer from before isn't this one, though it was accepted only now";
  Fault("trading://trades", "answer lost");
  EXPECT_FALSE(send()) << "without a look nothing is sent";
}

TEST_F(TradeTest, AnOfferOfWhichNothingWasHeardGoesOutTwiceOnlyWhenTheUserSaysSo) {
  AllowErrors();
  const auto countSent = [] {
    return Await(TradeService::Instance()->GetTradesAsync(
                     TradeService::CreateTradeInfoRequest({}, SecondaryTradeFilter::Sent, 99)))
        ->size();
  };
  // Faults on one address are used up in order: the look before sending gets through, the one
  // after it is lost. The offer exists, but the app can't say so.
  const auto sendUnheard = [&](const char* partner) {
    Choose({partner, "Same again", "Send offer"});
    Fault("trading://trades/create", "answer lost");
    Fault("trading://trades", "late 0");  // the look before sending succeeds
    Fault("trading://trades", "answer lost");
    Choose({"@Box/Main", "OK"});
  };
  const size_t before = countSent();
  OpenTrades();
  sendUnheard("dapple.field");
  PressBack();
  EXPECT_TRUE(Sees("This offer may have been sent already. If not, it is lost when you leave."));
  // Leaving is confirmed and the same offer made again. Now the look finds the first one, so the
  // app asks: "No" keeps the count at before + 1, "Yes" takes it to before + 2.
  Choose({"Yes", "dapple.field", "Same again", "Send offer", "@Box/Main"});
  EXPECT_TRUE(Shows("Send another one?")) << "the list that came back hides the first one above its top";
  Choose({"No"});
  EXPECT_EQ(countSent(), before + 1);
  Choose({"dapple.field", "Same again", "Send offer", "@Box/Main", "Yes"});
  EXPECT_EQ(countSent(), before + 2);

  sendUnheard("hazel.lane");
  EXPECT_TRUE(Sees("Withdraw")) << "the page finds out by itself";
}

TEST_F(TradeTest, WhoChangesAnOfferThatWentOutUnheardIsAskedBeforeThereAreTwo) {
  AllowErrors();
  const auto fetchSent = [] {
    return Await(TradeService::Instance()->GetTradesAsync(
                     TradeService::CreateTradeInfoRequest({}, SecondaryTradeFilter::Sent, 99)))
        .value();
  };
  const size_t before = fetchSent().size();
  OpenTrades();
  Choose({"hazel.lane", "Same again", "Send offer"});
  Fault("trading://trades/create", "answer lost");
  Fault("trading://trades", "late 0");
  // Nine lost lists outlast the first send, the page's own looks and the second send, so the
  // change is made while the fate of the first offer is still unknown.
  Fault("trading://trades", "answer lost", 9);
  Choose({"@Box/Main", "OK", "@Mine/Head/Edit", "@Cover/Add", "Take these", "Send offer", "@Box/Main"});
  EXPECT_TRUE(Shows("No connection")) << "without a look nothing is sent";
  Choose({"OK"});
  ClearFaults();
  Choose({"Send offer", "@Box/Main"});
  EXPECT_TRUE(Shows("This offer has already been sent, with the cards from before your change."));
  // "No" turns down a second offer. Sending again then updates the one already there, so the count
  // grows by one only and that offer carries both cards.
  Choose({"No", "Send offer", "@Box/Main"});  // which changes the first
  EXPECT_EQ(GetScreen(), "Tide-Trade");
  const TradeService::Trades sent = fetchSent();
  EXPECT_EQ(sent.size(), before + 1);
  EXPECT_EQ(sent.front()->GetMyCollectibles().size(), 2u);
}

TEST_F(TradeTest, AChangedOfferThatWentThroughUnheardIsSent) {
  AllowErrors();
  // The first partner's trade is an offer to the user and is countered, the second one is the
  // user's own and is changed. Both go through the same update.
  for (const auto& [partner, change] : {std::pair{"juno.west", "Counter"}, {"cedar.west", "Change"}}) {
    OpenTrades();
    Choose({partner, change, "@Mine/Head/Edit", "@Cover/Add", "Take these"});
    // Three tries are made without an answer, yet the offer counts as sent, because the list can
    // still be read and shows the change.
    Fault("trading://trades/update", "answer lost", 3);
    Choose({"Send offer", "@Box/Main"});
    EXPECT_EQ(GetScreen(), "Tide-Trade") << partner;

    // After the counter the trade with juno.west is the user's own offer, so here its button reads
    // "Change" as well.
    Choose({partner, "Change", "@Mine/Head/Edit", "@Cover/Add", "Take these"});
    Fault("trading://*", "answer lost", 4);  // and so is that of the look
    Choose({"Send offer", "@Box/Main", "OK"});
    EXPECT_TRUE(Sees("Withdraw")) << "the page finds out by itself";
  }

  OpenTrades();
  Choose({"cedar.west", "Change", "@Mine/Head/Edit", "@Cover/Add", "Take these"});
  // The star covers each trading address, so the update and the look after it share the four
  // faults. The user then leaves the edit before the page has learned that the change went
  // through, and the trade must still appear as changed.
  Fault("trading://*", "answer lost", 4);
  Choose({"Send offer", "@Box/Main", "OK"});
  for (const char* button : {"Cancel", "Yes"}) Tap(button);  // before the page has found out
  EXPECT_TRUE(Reach([] { return bool(FindText("6/9")); })) << DescribeScreen();
}

TEST_F(TradeTest, WhatBecameOfATradeShowsOnceTheLineIsBack) {
  AllowErrors();
  OpenTrades();
  Choose({"ember.west"});
  // One fault takes the answer to the decline, the other the look that follows. The page keeps its
  // old buttons at first, then replaces them by itself.
  Fault("trading://*", "answer lost", 2);
  Choose({"Decline", "@Box/Main", "OK"});
  EXPECT_TRUE(FindText("Counter"));
  EXPECT_TRUE(Sees("Same again"));
}

TEST_F(TradeTest, ACounterOfferIsSentOnlyWhenChangedAndLeavingItRestoresTheTrade) {
  OpenTrades();
  Tap("juno.west");
  Settle();
  Tap("Counter");
  Settle();
  EXPECT_FALSE(FindText("Accept"));
  // A counter starts with the cards of the offer received, and sending those back unchanged would
  // counter nothing.
  EXPECT_FALSE(IsUsable("Send offer"));
  Tap("Cancel");
  Settle();
  EXPECT_TRUE(IsUsable("Accept"));
  EXPECT_TRUE(FindText("3/9"));

  Tap("Accept");
  // Set after the tap on "Accept" because the request leaves only with the confirmation. The fault
  // is spent on it, so the second try below reaches the sandbox and the state becomes "accepted".
  Fault("trading://trades/accept", "code 12006");
  AllowErrors("Unable to accept trade!");
  Tap("@Box/Main");
  EXPECT_TRUE(Sees("This trade has expired."));
  Tap("OK");
  Settle();
  EXPECT_EQ(PopupManager::Instance()->GetObject()->Child("Shown")->CountChildren(), 0)
      << "one popup a failure";
  EXPECT_TRUE(IsUsable("Accept"));
  Tap("Accept");
  Tap("@Box/Main");
  Tap("Not now");
  Settle();
  EXPECT_EQ(GetScreen(), "Tide-Trade");
  EXPECT_EQ(StateOf("trade-1"), "accepted");
}

TEST_F(TradeTest, AnAnswerThatComesAfterTheUserHasLeftCountsAndSendsNobodyBack) {
  OpenTrades();
  Tap("juno.west");
  Settle();
  // The answer is still on its way when the store opens after .5, and Pass(6) outlasts it. The
  // decline must count, but neither change the screen nor ask for a rating.
  Fault("trading://trades/decline", "late 3");
  Tap("Decline");
  Tap("@Box/Main");
  Pass(.5);
  Navigator::Open(LayoutDefinitions::GetStoreScreen());
  Pass(6);
  Settle();
  EXPECT_EQ(StateOf("trade-1"), "declined");
  EXPECT_EQ(GetScreen(), "Tide-Store");
  EXPECT_FALSE(FindText("Rate"));
}

TEST_F(TradeTest, AnAnswerThatComesWhenAnotherTradeIsOpenLeavesThatOneAlone) {
  OpenTrades();
  Tap("juno.west");
  Settle();
  // About 3.5 have passed when ember.west is checked for the first time, so the answer is still
  // out; the next 6 bring it in. It belongs to juno.west and must leave the buttons of the open
  // trade as they are.
  Fault("trading://trades/decline", "late 6");
  Tap("Decline");
  Tap("@Box/Main");
  Pass(.5);
  Navigator::Open(LayoutDefinitions::GetTradeScreen());
  Pass(1.5);
  Tap("ember.west");
  Pass(1.5);
  EXPECT_TRUE(IsUsable("Accept"));
  Pass(6);
  Settle();
  EXPECT_FALSE(FindText("Rate"));
  EXPECT_TRUE(IsUsable("Accept"));
}

TEST_F(TradeTest, AListThatFailedSaysSoAndItsFilterIsKept) {
  Fault("trading://trades", "status 500");
  AllowErrors();
  OpenTrades();
  // A list that failed must not look like an empty one.
  EXPECT_FALSE(FindText("No trades here yet"));
  Tap("Try again");
  EXPECT_TRUE(Sees("juno.west"));

  Tap("@Which/Filter");
  for (const char* option : {"Open", "Accepted"}) Tap(option);
  Tap("Apply");
  Settle();
  EXPECT_FALSE(FindText("juno.west"));
  EXPECT_TRUE(FindText("Not completed"));
  EXPECT_TRUE(FindText("Ended")) << "an offer that nobody answered says so";
  // The filter has to survive a new start of the app, so it can't live in the screen alone.
  Restart();
  StartSignedIn();
  OpenTrades();
  EXPECT_TRUE(Sees("Not completed"));
}

TEST_F(TradeTest, AnOfferMayBeginWithACardAndThenWhoeverHasIt) {
  Restart({"summit"});
  StartSignedIn();
  OpenTrades();
  Tap("New offer");
  Settle();
  EXPECT_FALSE(IsUsable("Next"));
  Tap("@Cover/Add");
  Tap("Next");
  Settle();
  for (int partner = 0; partner < 2; ++partner) {  // back from the trade, another one can be chosen
    Tap("@Copies");
    Settle();
    EXPECT_TRUE(FindText("Send offer"));
    PressBack();
    Settle();
    EXPECT_TRUE(FindText("Who has it"));
  }
  PressBack();
  EXPECT_TRUE(Sees("Which card do you want?"));
}

TEST_F(TradeTest, AfterThePartnerOnesOwnCardsMayBeAskedFor) {
  Restart({"summit"});
  // Switches on a further step after the choice of a partner, in which a card of one's own is
  // picked.
  SetSetting(ConfigSection::Config, "ShowCollectibleToTradeBlindTradeStep", "true");
  StartSignedIn();
  OpenTrades();
  Choose({"New offer", "@Cover/Add", "Next", "@Copies"});
  EXPECT_FALSE(IsUsable("Next"));
  // Goes back to the partners and through the step again, this time with a card. Both sides are
  // then filled, so the offer can be sent at once.
  Choose({"Back", "@Copies", "@Cover/Add", "Next"});
  EXPECT_TRUE(IsUsable("Send offer")) << DescribeScreen();
}

TEST_F(TradeTest, ATradeThatComesWithoutItsPartnersProfileShowsTheirCards) {
  const auto received = Await(TradeService::Instance()->GetTradesAsync(
      TradeService::CreateTradeInfoRequest({TradeState::Pending}, SecondaryTradeFilter::Received, 0)));
  // A copy, so that the model the service handed out keeps its profile and cards.
  TradeData record = *received->front()->tradeData;
  record.OtherUserProfile.reset();
  // Cuts each side down to its first card, twice. Two copies are enough to make the trade a bulk
  // one, which the check below makes sure of before the page is opened.
  for (auto* side : {&record.ToTradeData, &record.FromTradeData})
    (*side)->CollectibleDefinitionCounts = {{(*side)->CollectibleDefinitionCounts.begin()->first, 2}};
  const auto trade = std::make_shared<TradeModel>(std::move(record));
  ASSERT_TRUE(trade->TradeInfo.IsBulk);
  Open(LayoutDefinitions::GetLocalUserTradeDetailScreen(TradeDetailInitializationData{trade}));
  Tap("@View/Flat");
  Settle();
  EXPECT_TRUE(GetScreen().ends_with("CollectibleDetail")) << GetScreen();
}

// Ends on purpose with the choice of a partner still open, so that the app is torn down in that
// state.
TEST_F(TradeTest, TheAppMayEndWhileAPartnerIsChosen) {
  OpenTrades();
  Choose({"New offer", "Start with a card", "@Cover/Add", "Take these"});
  EXPECT_TRUE(Shows("Select a Trade Partner"));
}

TEST_F(TradeTest, WhatSomebodyWroteLeadsToTheirListAndToAnOffer) {
  OpenTrades();
  Choose({"Feed", "@Avatar", "Trade list"});
  EXPECT_TRUE(Shows("Their trade list") && !Shows("Wish list")) << DescribeScreen();
  // Controls for editing and sharing sit under "@Head/" on one's own list, so no such path may
  // turn up here.
  EXPECT_EQ(DescribeScreen().find("@Head/"), std::string::npos) << "it isn't theirs to change or to share";
  PressBack();
  Settle();
  PressBack();
  Choose({"@Trade"});
  EXPECT_TRUE(Shows("No comments") && Shows("Cancel")) << DescribeScreen();
  EXPECT_FALSE(IsUsable("Send offer"));
}

TEST_F(TradeTest, AFlaggedCommentGoesWithTheNextPull) {
  OpenTrades();
  Choose({"juno.west", "1 comment"});
  // Flags the comment behind the app's back. The trade is edited as a copy and takes effect with
  // Put; the open page shows it only after the drag has fetched again.
  GetSandbox().Do([](Sandbox::Documents& documents) {
    auto trade = documents.Get(Sandbox::TRADES, "tide", "trade-1").value();
    trade["comments"].at(0).as_object()["flagged"] = true;
    documents.Put(Sandbox::TRADES, "tide", trade);
  });
  Pointer::Drag({270, 900}, {270, 300}, 0.3, 0.2);
  Settle();
  EXPECT_TRUE(Shows("No comments")) << DescribeScreen();
}

TEST_F(TradeTest, AListIsPostedFromWhereItIsKept) {
  Navigator::Open(LayoutDefinitions::GetTradeListScreen());
  Settle();
  // Sharing asks for agreement first, and only then for the list to post.
  Choose({"@Trade/Head/Share", "Agree", "My trade list"});
  EXPECT_TRUE(GetScreen().ends_with("TradeWishList")) << GetScreen();
  PressBack();
  Settle();
  Tap("Post");
  EXPECT_TRUE(Sees("Trade list is now on your timeline.")) << DescribeScreen();
}

TEST_F(TradeTest, ATapTakesACardOffOnesOwnList) {
  const int before = CountTradeListed();
  Open(LayoutDefinitions::GetTradeListScreen());
  Tap("@Trade/Head/Edit");
  Settle();
  EXPECT_FALSE(IsUsable("Save"));
  Tap("Cancel");
  Settle();
  // Outside of editing a tap on a chosen card removes it at once, without "Save", so the sandbox
  // already counts one less.
  Tap("@Cover/Chosen");
  Settle();
  EXPECT_EQ(CountTradeListed(), before - 1);
}

TEST_F(TradeTest, WhatIsPickedForAListOutlastsALookElsewhere) {
  const int before = CountTradeListed();
  Open(LayoutDefinitions::GetTradeListScreen());
  Choose({"@Trade/Head/Edit", "@Cover/Add"});
  // Clearing the stack drops the list's screen, so the picked card can only come back if it is
  // kept outside of it.
  Navigator::Open(LayoutDefinitions::GetStoreScreen(), {.clearStack = true});
  Settle();
  Open(LayoutDefinitions::GetTradeListScreen());
  EXPECT_TRUE(IsUsable("Save"));

  const char* question = "Leave without these changes? Your choice will be lost.";
  Choose({"@Wish/Head/Open"});
  EXPECT_TRUE(Shows(question)) << DescribeScreen();
  // "No" stays on the list and keeps the pick, which "Save" needs below.
  Choose({"No"});
  // Holds the save back long enough to see the buttons locked and to leave meanwhile. It must
  // still arrive, giving before + 1, and with nothing left unsaved the question no longer comes.
  Fault("collectibles://collectible_binder/tradelist", "late 3");
  Tap("Save");
  Pass(.5);
  EXPECT_FALSE(IsUsable("Cancel")) << "the cards are on their way";
  Navigator::Open(LayoutDefinitions::GetStoreScreen(), {.clearStack = true});
  Open(LayoutDefinitions::GetTradeListScreen());
  Settle();
  EXPECT_EQ(CountTradeListed(), before + 1);
  Choose({"@Wish/Head/Open"});
  EXPECT_FALSE(Shows(question));
}

TEST_F(TradeTest, AnUnsentOfferIsGivenUpOnlyWhenTheUserSaysSo) {
  const char* question = "This offer hasn't been sent. If you leave, it is lost.";
  OpenTrades();
  Choose({"juno.west", "Counter", "@Mine/Head/Edit", "@Cover/Add", "Take these"});
  PressBack();
  EXPECT_TRUE(Sees(question));
  // The quiet button closes the question and keeps the offer, as the same question after "Cancel"
  // shows.
  Choose({"@Box/Quiet", "Cancel"});
  EXPECT_TRUE(Shows(question));
  // Discarding leads back to the trade as received, so the next step back leaves without asking.
  Choose({"Discard offer"});
  PressBack();
  Settle();
  EXPECT_EQ(GetScreen(), "Tide-Trade") << "the offer to the user isn't theirs to lose";

  Choose({"juno.west", "Counter", "@Mine/Head/Edit", "@Cover/Add", "Take these", "Send offer", "@Box/Main"});
  EXPECT_EQ(GetScreen(), "Tide-Trade") << "what was sent isn't lost";
  EXPECT_FALSE(Shows(question));

  // Here an offer already stands, and giving up the change loses the change alone, so the question
  // is worded differently.
  Choose({"cedar.west", "Change", "@Mine/Head/Edit", "@Cover/Add", "Take these"});
  PressBack();
  EXPECT_TRUE(
      Sees("Your change hasn't been sent. If you leave, it is lost, and the offer stands as it was."));
}
}  // namespace
}  // namespace Corvid
