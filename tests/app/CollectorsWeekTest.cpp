// A newcomer's first week, from the first page to the first prize, with nothing but taps, drags and typing.
// The clock moves on between the days, and the app starts anew on the same data. At the end purse and
// collection on the screen are what the ledger adds up to.
#include "engine/base/Time.h"
#include "sandbox/Call.h"
#include "sandbox/Server.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/contests/Contests.h"
#include "sandbox/world/Collectors.h"
#include "tests/app/AppTest.h"
#include "tests/app/Fortune.h"

namespace Corvid {
namespace {
// The methods are the legs of one long story, not separate checks. Each takes the app and the
// sandbox as the one before left them, so their order in the test at the end matters as much as
// what they do.
class CollectorsWeekTest : public AppTest {
 protected:
  // The week goes by the app's frames, not by the device's clock, however slow the machine is.
  void OpenTheAppAt(DateTime time) {
    // Setting and clock are changed between Restart and Start, so that the app finds both in place
    // when it boots.
    Restart({"tutorial"});
    SetSetting(ConfigSection::UI, "ServerTimeout", "600");
    SetUtcNow(time);
    Start();
  }
  // The argument is worked out before Restart runs, so the hours are added to the time that the
  // last session had reached. Calls with 24, 1 and 72 thus put the last day at least 97 hours
  // after the first opening.
  void ComeBackAfter(double hours) { OpenTheAppAt(UtcNow() + TimeSpan::FromHours(hours)); }

  // ---- What takes more than one tap

  static void OpenFromMenu(const std::string& feature) { Choose({"Menu", feature}); }
  static void Fill(const std::string& field, const std::string& text) {
    Tap(field);
    Type(text);
    Settle();  // what a search has found takes the place of what was there
  }
  // The button that stands next to these words.
  static void TapBeside(const std::string& words, const std::string& button) {
    ASSERT_TRUE(Sees(words)) << DescribeScreen();
    AimAt(words, Settle);  // scrolls to them
    Settle();
    // The place is read only after AimAt has scrolled and the screen has settled; taken earlier,
    // it would belong to where the words used to be.
    const Vector2 place = Rectangle::Of(*FindText(words)->GetObject())->GetOnScreen().Center();
    std::optional<Vector2> nearest;
    // Several buttons may bear the same label, so the nearest one wins: of two that say Claim, 40
    // and 300 pixels from the words, the first is tapped. LookAtScreen puts labels in quotes,
    // hence the quotes in the comparison.
    for (const auto& [pixel, what] : LookAtScreen())
      if (what == '"' + button + '"' && (!nearest || (pixel - place).Length() < (*nearest - place).Length()))
        nearest = pixel;
    ASSERT_TRUE(nearest) << "there is no '" << button << "' beside '" << words << "'\n" << DescribeScreen();
    Tap(*nearest);
  }
  static void SkipCelebration() {
    ASSERT_TRUE(Sees("Skip")) << DescribeScreen();
    // One celebration may take several taps. The limit of ten keeps one that won't end from
    // hanging the test.
    for (int steps = 0; steps < 10 && Shows("Skip"); ++steps) {
      Tap("Skip");
      Settle();
    }
  }

  // ---- Monday

  void LookThroughTheFirstPages() {
    OpenTheAppAt(UtcNow());
    for (int page = 0; page < 4; ++page) {
      // Each drag goes 360 pixels to the left in 0.2 seconds, and the second after it lets the
      // page come to rest before the next.
      Pointer::Drag({450, 600}, {90, 600}, 0.2);
      Pass(1);
    }
    EXPECT_TRUE(Sees("Start your collection")) << DescribeScreen();
  }
  static void FollowTheTutorialAsGuest() {
    Choose({"Continue as guest", "Reject all", "Show me"});
    EXPECT_TRUE(Sees("A gift for you"));
    Choose({"Claim", "Continue", "Tell me"});
    Tap(FindText("First steps")->GetObject());  // the tutorial lies over it, and passes the tap on
    Choose({"Continue", "Store", "Lucky Dip", "Free"});
    SkipCelebration();
    Choose({"Got it"});
  }
  static void SignUp() {
    Choose({"Sign up", "Sign up with e-mail"});
    Fill("User name (A to Z and digits)", "robin");
    Fill("E-mail", "robin@post.example");
    Fill("Password", "Lovely123");
    Fill("Password again", "Lovely123");
    Choose({"I accept the terms of use and meet their minimum age", "Create account", "Claim"});
    SkipCelebration();
    EXPECT_TRUE(Sees("ROBIN"));
  }
  static void ReadTheMail() { Choose({"@Mail/Button", "Mail", "Welcome", "Close", "Home"}); }

  // ---- Tuesday

  static void ClaimTheDailyCoins() {
    TapBeside("250 coins", "Claim");
    SkipCelebration();
  }
  static void BuyAPack() {
    Choose({"Store", "1,500", "1,500", "OK"});
    SkipCelebration();
  }
  static void ClaimAMission() {
    OpenFromMenu("Missions");
    TapBeside("First foil", "Claim");
    SkipCelebration();
  }
  static void FinishATierOfACampaign() {
    OpenFromMenu("Campaigns");
    Choose({"Rookie week", "Join the campaign", "Free", "@Items/Price"});
    SkipCelebration();
    Choose({"Claim"});
    SkipCelebration();
    EXPECT_TRUE(Sees("Say hello")) << "the next tier";
  }
  static void SpinTheWheel() {
    OpenFromMenu("Prize wheel");
    Tap("Spin");
    Settle();
    // Waits up to twenty seconds for the wheel and leaves the loop as soon as there is something
    // to skip. Running out of time is no failure, because some prizes bring no celebration.
    for (int second = 0; second < 20 && !Shows("Skip"); ++second) Pass(1);
    if (Shows("Skip")) SkipCelebration();  // tickets aren't celebrated
  }

  // ---- Wednesday

  // Gives what takes weeks of play: a variant that lacks one card, and doubles. The contest pays every place,
  // since the games decide who gets which.
  void PlayForWeeks() {
    GetSandbox().Do([&](Sandbox::Documents& documents) {
      const Sandbox::Accounts accounts(documents);
      // From here on the session names the newcomer's profile. The gift below and
      // CompareWithTheBooks both need it, so neither can come before this, and the account must
      // have been made by SignUp.
      who = {accounts.ProfileIn("tide", accounts.ByName("robin").value()).value(), "tide"};
      auto contest = documents.Get(Sandbox::CONTESTS, "tide", "contest-5").value();
      contest["display_name"] = "Newcomers' Cup";
      // Only the last bucket is stretched, down to place 1,000,000. The better places keep the
      // prizes they had.
      contest["prize_buckets"].as_array().back().as_object()["high_place"] = 1'000'000;
      documents.Put(Sandbox::CONTESTS, "tide", contest);
    });
    GetSandbox().Do(who, [](Sandbox::Call& call) {
      // This gift has to show up in the ledger too, since CompareWithTheBooks accepts nothing but
      // the first coins as unexplained.
      call.Give({{"collectibles", {{"card-835", 2}, {"card-135", 2}, {"card-145", 2}}}}, "weeks of play");
    });
  }
  static void EnterAContest() {
    OpenFromMenu("Contests");
    Choose({"Newcomers' Cup", "Enter", "OK", "@View/Flat", "Save lineup"});
    EXPECT_TRUE(Sees("Edit lineup"));
  }
  static void OfferADoubleForTheMissingCard() {
    OpenFromMenu("Awards");
    Fill("Name of an award", "Full House\n");
    Choose({"Full House Gold", "Thea Winslow", "Find a trade", "Got it", "@Copies", "@Mine/Head/Edit"});
    Fill("Name, team or set", "Alcroft\n");
    Choose({"GD", "@Cover/Add", "Take these", "Send offer"});  // a pack may have held a lesser one
    Tap("@Box/Main");
    EXPECT_TRUE(Sees("Your offer is on its way"));
    Pass(3);
  }
  static void CraftSomething() {
    OpenFromMenu("Crafting");
    Fill("Search recipes", "quick\n");
    Choose({"Craft", "Choose for me", "Take these", "Craft"});
    ASSERT_TRUE(Sees("Claim"));
    Choose({"Claim"});
    SkipCelebration();
  }

  // ---- Thursday

  static void CommentOnAnArticle() {
    OpenFromMenu("News");
    Choose({"The new season is here", "Comments", "Add a comment", "Agree", "Add a comment"});
    Type("Lovely cards");
    Choose({"Post"});
    EXPECT_TRUE(Sees("Lovely cards"));
  }
  static void PostOnTheTimeline() {
    OpenFromMenu("Timeline");
    Choose({"New post", "A post of your own"});
    Fill("Say something about it", "My first finds");
    Choose({"Add items", "@Cover/Add", "Take these", "Post"});
    EXPECT_TRUE(Sees("My first finds"));
  }
  static void MakeAShowcase() {
    OpenFromMenu("Awards");
    Choose({"Showcases", "New showcase"});
    Type("Shelf of dreams");
    Choose({"Create", "Add cards", "@Cover/Add", "See your choice", "Take these"});
    Choose({"@Feature/Own", "@Cover/Add", "Take these", "Save"});
    EXPECT_TRUE(Sees("Shelf of dreams"));
  }

  // ---- Sunday

  static void ClaimTheAwardOfTheVariant() {
    OpenFromMenu("Awards");
    // Leans on two earlier steps: PlayForWeeks gave the variant but for one card, and
    // OfferADoubleForTheMissingCard asked for that one. The days between leave time for an answer
    // to the offer.
    TapBeside("Full House Gold", "Claim");
    SkipCelebration();
  }
  static void ClaimThePrizeOfTheContest() {
    OpenFromMenu("Contests");
    // There is a prize to claim whatever the rank, because PlayForWeeks widened the last bucket.
    Choose({"My contests", "Claim"});
    SkipCelebration();
  }
  void CompareWithTheBooks() {
    static const Fortune FIRST_COINS{{"coins", 1000}};
    // The 1,000 coins a newcomer begins with have no line in the ledger. Any other difference
    // between holdings and ledger, in a balance or a card, fails here.
    EXPECT_EQ(GetUnaccounted(GetSandbox(), who), FIRST_COINS);
    Fortune sum = AddUpLedger(GetSandbox(), who);
    // If the ledger adds up to -250 coins, the screen has to show 750. A balance missing from the
    // sum is read as 0, but reading it with [] also puts it into the map.
    const std::int64_t coins = FIRST_COINS.at("coins") + sum["coins"], gems = sum["gems"];
    // Must come after the balances are read and before the cards are counted: otherwise coins and
    // gems would count as cards in both numbers below.
    std::erase_if(sum, [](const auto& each) { return !each.first.starts_with("card-"); });
    std::int64_t copies = 0;
    // Copies and different cards are two numbers: two of card-835 and one of card-135 make 3
    // copies, while sum.size() is 2.
    for (const auto& [card, count] : sum) copies += count;

    OpenFromMenu("Profile");
    for (const std::int64_t number : {coins, gems, copies})
      EXPECT_TRUE(Sees(Format("{0:N0}", number))) << number << "\n" << DescribeScreen();
    Choose({"Collection"});
    EXPECT_TRUE(Sees(std::to_string(sum.size()))) << "so many different cards\n" << DescribeScreen();
  }

  // Empty until PlayForWeeks fills it in.
  Sandbox::Session who;
};

TEST_F(CollectorsWeekTest, EndsWithWhatTheBooksSay) {
  // Steps that touch the fixture's own state are wrapped in lambdas; the static ones are passed as
  // they are.
  const std::function<void()> steps[] = {[&] { LookThroughTheFirstPages(); },
                                         FollowTheTutorialAsGuest,
                                         SignUp,
                                         ReadTheMail,
                                         [&] { ComeBackAfter(24); },
                                         ClaimTheDailyCoins,
                                         BuyAPack,
                                         ClaimAMission,
                                         FinishATierOfACampaign,
                                         SpinTheWheel,
                                         [&] { PlayForWeeks(); },
                                         EnterAContest,
                                         OfferADoubleForTheMissingCard,
                                         CraftSomething,
                                         [&] { ComeBackAfter(1); },
                                         CommentOnAnArticle,
                                         PostOnTheTimeline,
                                         MakeAShowcase,
                                         [&] { ComeBackAfter(72); },
                                         ClaimTheAwardOfTheVariant,
                                         ClaimThePrizeOfTheContest,
                                         [&] { CompareWithTheBooks(); }};
  for (const auto& step : steps) {
    step();
    // A failed ASSERT leaves just the helper it stands in, and the step that called it runs on.
    // This check is what ends the story.
    if (HasFailure()) return;  // the later ones build on it
  }
}
}  // namespace
}  // namespace Corvid
