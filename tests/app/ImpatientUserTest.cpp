// An impatient user: taps whatever can be tapped, often twice, drags, types, presses back and opens screens
// while others still load, closes the app in the midst of things and comes back as somebody else, and the
// servers answer badly. From wherever that leads there is a way home, nobody pays or deletes unasked, nothing
// is left behind, and nobody got or lost a thing that isn't in the books, or got it twice.
//
// A longer walk, the road of one that failed, and which scenes it came by:
//   CORVID_WALK="SEED STEPS" build/checked/corvid-tests --gtest_filter='ImpatientUserTest.*'
#include <SDL2/SDL_events.h>
#include <gmock/gmock.h>
#include <random>

#include "app/account/AuthorizationManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/SceneNames.h"
#include "app/core/startup/StartupManager.h"
#include "app/core/text/TermLookup.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/navigation/TransitionManager.h"
#include "app/ui/popups/InputBlock.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/PopupWindow.h"
#include "engine/device/Http.h"
#include "engine/device/Phone.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/input/Input.h"
#include "sandbox/Server.h"
#include "sandbox/Service.h"
#include "tests/app/AppTest.h"
#include "tests/app/BooksAudit.h"

namespace Corvid {
namespace {
constexpr const char* TYPED[] = {"",
                                 " ",
                                 "a\n",
                                 "{0} %s <b>",
                                 "'; --",
                                 "\xF0\x9F\x83\x8F\xE2\x80\x8F\n",
                                 "99999999999999",
                                 "Hello",
                                 "Hello\n",
                                 "juno",
                                 "new@mail.example",
                                 "Marlow123",
                                 "1990"};
constexpr const char* LINKS[] = {"home",
                                 "sets:set-2",
                                 "store",
                                 "trade",
                                 "missions",
                                 "threads",
                                 "product:product-1",
                                 "product:product-2",
                                 "product:product-3",
                                 "product:product-5",
                                 "article:article-1",
                                 "article:gone",
                                 "campaigns:campaign-1",
                                 "contests:lineup:contest-1",
                                 "curated_collections:details:collection-1",
                                 "timeline",
                                 "fusion",
                                 "prizewheel",
                                 "contests",
                                 "nowhere"};
constexpr const char* FAULTS[] = {"status 500", "code 10005", "late 1", "never", "cut off", "no json"};
constexpr const char* USERS[] = {"Marlow", "Marlow", "juno.west"};
constexpr const char* NEWCOMERS[] = {"guest", "new"};
constexpr const char* VARIETIES[] = {"", "", "summit", "launcher", "pushes"};

class ImpatientUserTest : public AppTest {
 protected:
  size_t Below(size_t count) { return size_t(chance() % count); }
  template <class T, size_t N>
  const T& OneOf(const T (&all)[N]) {
    return all[Below(N)];
  }
  Vector2 AnyPlace() { return {double(Below(540)), double(Below(1170))}; }

  // ---- The app ends and begins

  void Reopen(std::vector<std::string> qualifiers = {}) {
    const DateTime now = UtcNow();
    Restart(std::move(qualifiers));
    // Frames take less than a sixtieth of a second here, so without this a lost answer would be awaited for
    // ages.
    if (IsTold()) SetSetting(ConfigSection::UI, "ServerTimeout", "3");
    if (hasClockMoved) SetUtcNow(now);
  }
  void Enter() {
    EndFaults();
    Reopen();
    StartSignedIn();
  }
  void ForgetDevice() {
    launch.reset();
    for (const auto& file : std::filesystem::directory_iterator(data.Path))
      if (const std::string name = file.path().filename(); name.ends_with(".json")) remove(file.path());
  }
  // Every other user is a newcomer, who is led through the app. What the servers do meanwhile is left to
  // luck.
  void ReopenAsAnybody() {
    const bool isNewDevice = Below(6) == 0, isNewcomer = Below(2) == 0;
    const std::string user = isNewcomer ? OneOf(NEWCOMERS) : OneOf(USERS), variety = OneOf(VARIETIES);
    Note("reopen " + (isNewDevice ? "on a new device " : "as " + user + " ") + variety);
    if (isNewDevice) ForgetDevice();
    std::vector<std::string> qualifiers;
    if (!variety.empty()) qualifiers.push_back(variety);
    if (isNewcomer) qualifiers.emplace_back("tutorial");
    Reopen(qualifiers);
    if (isNewcomer) ForgetName(user);
    if (!isNewDevice) launch->StoreSampleSession(user);
    Launch::Boot();
    Pass(double(Below(5)));
  }
  // Renames the account, so that the next newcomer of this name begins anew.
  void ForgetName(const std::string& user) {
    GetSandbox().Do([&](Sandbox::Documents& documents) {
      documents.Tables().Run("UPDATE accounts SET name = name || id WHERE name = ?", user);
    });
  }
  void LoseSession() {
    Note("the session ends");
    GetSandbox().Do([](Sandbox::Documents& documents) { documents.Tables().Run("DELETE FROM tokens"); });
  }
  void LetTimePass() {
    const auto hours = double(Below(2) ? 1 : 1 + Below(60));
    Note(fmt::format("{} hours later", hours));
    hasClockMoved = true;
    SetUtcNow(UtcNow() + TimeSpan::FromHours(hours));
  }

  // ---- What the user does

  // Picks the target that was tapped least of a few, so that the same dead end isn't met again and again.
  Sighting PickTarget(const std::vector<Sighting>& seen) {
    static constexpr int CHOICE = 4;
    const auto timesTapped = [&](const Sighting& each) -> int& { return taps[WhereAmI() + each.What]; };
    const Sighting* least = &seen[Below(seen.size())];
    for (int i = 1; i < CHOICE; ++i)
      if (const Sighting& other = seen[Below(seen.size())]; timesTapped(other) < timesTapped(*least))
        least = &other;
    ++timesTapped(*least);
    return *least;
  }
  void TapSomething() {
    std::vector<Sighting> seen = LookAtScreen();
    if (Below(10) > 0)
      std::erase_if(seen, [](const Sighting& each) {
        return each.What.ends_with("(covered)") || !AimAt(each.Pixel).Pixel;
      });
    // Buttons that lead elsewhere lie at the edges, and who always leaves never buys.
    if (Below(3) > 0)
      std::erase_if(seen, [](const Sighting& each) { return each.Pixel.Y < 110 || each.Pixel.Y > 1040; });
    if (seen.empty()) return Tap(AnyPlace());
    const Sighting aim = PickTarget(seen);
    if (Below(5) > 0) return Note("tap " + aim.What), Tap(aim.Pixel);
    TapTwice(aim);
  }
  // Whoever taps twice wants the thing once.
  void TapTwice(const Sighting& aim) {
    Note("tap twice " + aim.What);
    const auto before = BooksAudit::CountGifts(GetSandbox());
    Tap(aim.Pixel);
    Pass(0.1 + 0.05 * double(Below(11)));
    Tap(aim.Pixel);
    Pass(0.5);
    for (const auto& [gift, times] : BooksAudit::CountGifts(GetSandbox())) {
      const auto earlier = before.find(gift);
      EXPECT_LE(times - (earlier == before.end() ? 0 : earlier->second), 1)
          << gift << ", by two taps on " << aim.What;
    }
  }
  void OpenSomething() {
    if (!StartupManager::IsFinished() || NavigationManager::Instance()->IsNavigationLocked()) return;
    const std::vector<std::string> names = ScreenCatalogue::GetNames();
    const std::string& name = names[Below(names.size())];
    Note("open " + name);
    Navigator::Open(*ScreenCatalogue::Find(name), {.clearStack = Below(10) == 0});
  }
  void FollowSomething() {
    const char* link = OneOf(LINKS);
    Note(std::string("follow ") + link);
    if (Below(2))
      Forget(Launch::OpenLink(link));
    else
      NavigationManager::Instance().Try(&NavigationManager::SetDeepLink, link, DeepLinkSource::LINK_WIDGET);
  }
  void SpoilSomething() {
    const bool isClosed = Below(40) == 0;
    Switch([&](Sandbox::Switches& switches) { switches.Maintenance = isClosed; });
    if (isClosed) return Note("maintenance");
    const std::string kind = Below(2)   ? "answer lost"
                             : Below(2) ? fmt::format("mangled {}", Below(100'000))
                                        : OneOf(FAULTS);
    Note("fault " + kind);
    Fault("*", kind, int(1 + Below(3)));
  }
  // As in a tunnel: for longer than one call.
  void LoseLine() {
    const auto seconds = double(5 + Below(86));
    Note(fmt::format("no line for {} s", seconds));
    SetOnline(false);
    lineComesBackAt = RealTime() + seconds;
  }
  void FindLine() {
    lineComesBackAt = NEVER;
    SetOnline(true);
  }
  void EndFaults() {
    FindLine();
    ClearFaults();
    Switch([](Sandbox::Switches& switches) { switches.Maintenance = false; });
  }
  // A held back key is one press, however long it lasts.
  static void HoldBack() {
    Note("hold back");
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_ESCAPE;
    const bool isFirst = IsAt("HomeMenu") || IsAt("FTUE") || WhereAmI().ends_with("BundleLauncher");
    for (int frames = 40; frames > 0; --frames, event.key.repeat = 1) {
      Input::Play([event] { Input::Hear(event); });
      Step();
    }
    EXPECT_TRUE(isFirst || !Phone::IsQuitting()) << "one press of the back key left the app";
  }
  // Most of what moves does so up and down.
  void DragSomewhere() {
    const Vector2 from = AnyPlace();
    Vector2 to = AnyPlace();
    if (Below(3) > 0) to.X = from.X;
    Note(fmt::format("drag {},{} to {},{}", from.X, from.Y, to.X, to.Y));
    Pointer::Drag(from, to, 0.1 * double(Below(5)));
    Pass(0.1 * double(Below(6)));
  }

  void DoAnything() {
    const size_t deed = Below(1000);
    if (deed < 520) return TapSomething();
    if (deed < 590) return DragSomewhere();
    if (deed < 650) return Type(OneOf(TYPED));
    if (deed < 740) return Note("back"), PressBack();
    if (deed < 750) return HoldBack();
    if (deed < 780) return OpenSomething();
    if (deed < 825) return FollowSomething();
    if (deed < 880) return SpoilSomething();
    if (deed < 886 && IsTold()) return ReopenAsAnybody();  // only on a long walk
    if (deed < 892) return LetTimePass();
    if (deed < 896) return LoseSession();
    if (deed < 904) return LoseLine();
    for (size_t frames = 1 + Below(20); frames > 0; --frames) Loop::Step(0.1);
  }

  // Nobody pays or deletes without having been asked before. The answer may still be on its way some deeds
  // later.
  void DoSomething() {
    static constexpr int LATEST = 3;
    const std::string user = ProfileManager::GetCurrentId();
    const auto before = BooksAudit::CountKept(GetSandbox(), user);
    if (IsAsked() || (answered > 0 && Http::CountOpen() > 0)) answered = LATEST;
    const bool isAnswered = answered > 0;
    if (isAnswered) --answered;
    if (RealTime() > lineComesBackAt) FindLine();
    DoAnything();
    for (const auto& [what, count] : BooksAudit::CountKept(GetSandbox(), user)) {
      if (count >= before.at(what)) continue;
      Note("less: " + what);
      EXPECT_TRUE(isAnswered) << what << ", unasked\n" << DescribeScreen();
    }
  }
  static bool IsAsked() {
    const Ref<PopupManager> popups = PopupManager::Instance();
    if (!popups) return false;
    return popups->GetObject()->GetBelow<PopupPanel>() || popups->GetObject()->GetBelow<PopupWindow>() ||
           FindText(TermLookup::Get("Crafting/CONFIRM_CARDS"));
  }

  // ---- Where that leads

  static std::string WhereAmI() {
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    return navigation ? navigation->GetMostRecentlyViewedSceneName() : "";
  }
  // Goes back, and where that leads nowhere taps what is offered there. A screen that can't load says so
  // again and again to whoever waits.
  static bool GetHome() {
    const std::string age = TermLookup::Get("Profiles/GDPR_NOTICE_AGE");
    for (int presses = 0; presses < 60; ++presses) {
      if (IsHome() && IsInside()) return true;
      // Back leads nowhere from the launcher, where an edition is to be chosen, and from the questions of age
      // and privacy.
      const std::string edition = GameConfig::GetAppString();
      if (WhereAmI().ends_with("BundleLauncher") && IsWithinReach(edition))
        Tap(edition);
      else if (IsWithinReach(age))
        Choose({age, TermLookup::Get("Profiles/GDPR_NOTICE_CONFIRM")});
      else if (!TapFirst({"Settings/PRIVACY_REJECT_ALL"}) && !TapOnward() && !ConfirmLeaving(presses))
        PressBack();
      Pass(1);
    }
    return IsHome() && IsInside();
  }
  // The back key says no when a screen asks whether its changes may be lost, so now and then this says yes.
  static bool ConfirmLeaving(int presses) {
    return presses % 7 == 6 && TapFirst({"Common/Confirm", "Common/Yes", "Common/Ok"});
  }
  // Taps what leads on at the login, and while a tutorial holds the back key.
  static bool TapOnward() {
    if (AuthorizationManager::IsAdmitted() && BackButtonManager::Instance()->IsListening()) return false;
    return TapFirst({"Common/Cancel", "Common/Ok", "Common/Yes", "FTUE/SKIP", "Guide/LETS_GO", "Help/GOT_IT",
                     "FTUE/CONTINUE_AS_GUEST"});
  }
  static bool TapFirst(std::initializer_list<const char*> terms) {
    for (const char* term : terms)
      if (const std::string words = TermLookup::Get(term); IsWithinReach(words)) return Tap(words), true;
    return false;
  }
  static bool IsWithinReach(const std::string& words) {
    return FindText(words) && AimAt(words, Settle).Pixel;
  }
  // Asks the server first, since a session may have ended without the app having met it yet.
  static bool IsInside() {
    if (!StartupManager::IsFinished()) return false;
    ProfileManager::Instance()->SetProfileStatusAsActive();
    Settle();
    return AuthorizationManager::IsAdmitted();
  }
  static bool IsAt(std::string_view scene) { return WhereAmI() == SceneNames::GetAppSceneName(scene); }
  static bool IsHome() { return IsAt("HomeMenu") && AimAt("@Collection/Touch", Settle).Pixel; }

  void ExpectWayHome() {
    Note("home");
    EndFaults();
    EXPECT_TRUE(Reach([] { return !PopupManager::IsAppCovered(); })) << "the maintenance never ends";
    Settle();
    if (GetHome()) return;
    ADD_FAILURE() << "no way home from " << WhereAmI()
                  << ", where these wait: " << testing::PrintToString(WhoWaits()) << "\n"
                  << DescribeScreen();
    Enter();
  }

  // The scenes' names leave out their edition, since the walk may end in another.
  static std::set<std::string> NameScenes() {
    std::set<std::string> names;
    for (const Ref<Scene>& scene : Scenes::GetAll()) {
      const std::string name = scene->GetName().substr(scene->GetName().find('-') + 1);
      names.insert(name.substr(0, name.find_last_not_of("0123456789") + 1));  // containers have a number
    }
    return names;
  }

  // Finds tasks that wait beyond those of a fresh home. Some are meant to last: they count down to the next
  // craft that ends, and the like, or move with a card that home shows.
  static std::vector<std::string> FindTasksLeft(const std::vector<std::string>& atHome) {
    static constexpr const char* LASTING[] = {"CraftingManager", "MissionManager", "Countdown",
                                              "ParticleSplineFollower", "GyroscopeManager"};
    std::vector<std::string> left = WhoWaits();
    for (const std::string& usual : atHome)
      if (const auto found = std::ranges::find(left, usual); found != left.end()) left.erase(found);
    std::erase_if(left, [](const std::string& who) {
      return std::ranges::any_of(LASTING, [&](const char* lasting) { return who.find(lasting) != who.npos; });
    });
    return left;
  }

  static bool IsTold() {
    static const bool isWanted = std::getenv("CORVID_WALK");
    return isWanted;
  }
  static void Note(const std::string& deed) {
    if (IsTold()) fmt::print("{}: {}\n", WhereAmI(), deed), std::fflush(stdout);
  }
  void NoteScenes() {
    for (const std::string& name : NameScenes()) ++scenes[name];
  }
  void TellScenes() const {
    if (IsTold())
      for (const auto& [name, times] : scenes) fmt::print("scene {} {}\n", name, times);
  }

  // The purse may have changed while the line was away.
  void ExpectPurse() const {
    const std::string user = ProfileManager::GetCurrentId();
    std::int64_t coins = 0;
    GetSandbox().Do({user, GameConfig::GetAppStringLower()}, [&](Sandbox::Call& call) {
      coins = call.Get(Sandbox::PROFILES, user).at("coins").as_int64();
    });
    EXPECT_TRUE(Reach([&] { return ProfileManager::GetCurrent()->GetCoins() == coins; }))
        << "the purse shows " << ProfileManager::GetCurrent()->GetCoins() << " of " << coins << " coins";
  }

  static constexpr double NEVER = 1e9;
  double lineComesBackAt = NEVER;
  std::mt19937 chance;
  bool hasClockMoved = false;
  int answered = 0;  // above 0 for some deeds after a question
  std::map<std::string, int> taps, scenes;
};

TEST_F(ImpatientUserTest, GetsHomeAfterAnyWalkAndTheBooksAddUp) {
  unsigned seed = 6;
  int steps = 100;
  if (const char* wanted = std::getenv("CORVID_WALK")) std::istringstream(wanted) >> seed >> steps;
  chance.seed(seed);
  AllowErrors();
  Enter();
  const BooksAudit audit(GetSandbox());
  const std::set<std::string> scenesAtHome = NameScenes();
  const std::vector<std::string> tasksAtHome = WhoWaits();

  for (int step = 0; step < steps; ++step) {
    DoSomething();
    NoteScenes();
    if (Phone::IsQuitting()) IsTold() ? ReopenAsAnybody() : Enter();
    if (step % 100 == 99) ExpectWayHome();
  }
  TellScenes();

  ExpectWayHome();
  ExpectPurse();
  EXPECT_FALSE(NavigationManager::Instance()->IsNavigationLocked());
  EXPECT_FALSE(NavigationManager::Instance()->IsNavigating());
  EXPECT_FALSE(TransitionManager::Instance()->IsCovering());
  EXPECT_FALSE(LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed());
  EXPECT_TRUE(BackButtonManager::Instance()->IsListening());
  EXPECT_FALSE(InputBlock::IsBlocking());
  EXPECT_THAT(NameScenes(), testing::IsSubsetOf(scenesAtHome));
  EXPECT_TRUE(Reach([&] { return FindTasksLeft(tasksAtHome).empty(); }))
      << "tasks are left: " << testing::PrintToString(FindTasksLeft(tasksAtHome));
  Tap("@Collection/Touch");
  EXPECT_TRUE(Reach([] { return IsAt("UserCollection"); })) << DescribeScreen();

  EXPECT_THAT(audit.FindMistakes(GetSandbox()), testing::IsEmpty());
}
}  // namespace
}  // namespace Corvid
