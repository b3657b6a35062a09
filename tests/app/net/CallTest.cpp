// Server calls: what is sent, and that whatever comes back ends as a value.
#include <fmt/format.h>

#include "app/account/AuthorizationManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/net/Call.h"
#include "app/net/NetworkUtility.h"
#include "app/net/OldAnswers.h"
#include "app/net/Request.h"
#include "app/net/ServiceCache.h"
#include "app/net/older/AccountRecords.h"
#include "app/net/pictures/TextureManager.h"
#include "app/shelf/servers/CSVStringList.h"
#include "app/shelf/servers/FanService.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "engine/base/records/FieldList.h"
#include "engine/device/Recording.h"
#include "tests/app/AppTest.h"
#include "tests/engine/device/TinyServer.h"

namespace Corvid {
namespace {
// A record with a single text, used both as a request and as the data of an answer.
struct Named {
  std::string Name;
};
struct SetsData {
  std::vector<Named> All;
};
// Passes itself to its base, so that the copy made by ShallowCopy keeps the keyword and not just
// the paging fields.
struct SearchRequest : PagedRequestOf<SearchRequest> {
  std::string Keyword;
};
// One field of each kind that servers write loosely. The defaults matter: Flag begins as true, so
// a false can only have been read.
struct Lenient {
  bool Flag = true;
  int Number = 0;
  CSVStringList Tags;
};
}  // namespace
// The second argument is the name in JSON; without it the member's own name is used, as with
// Lenient's Flag. These lines stand outside the unnamed namespace, between its two halves.
RECORD(Named, FIELD(Name, "name"))
RECORD(SetsData, FIELD(All, "sets"))
RECORD(SearchRequest, FIELD(Keyword, "keyword"), BASE(PagedRequest))
RECORD(Lenient, FIELD(Flag), FIELD(Number), FIELD(Tags))

namespace {
using enum GeneralResponseCode;

// Makes server calls of every generation and checks the request that goes out and the value that
// comes back. Some tests use the sandbox, others replace the carrier by one that records, and
// others route the hosts to a function or to a small server that sends raw text. A replacement has
// to be in place before the call starts.
class CallTest : public AppTest {
 protected:
  // Gives each call from now on the same answer and records what was sent. The carrier is returned
  // so that a test can read Sent or change Reply afterwards.
  static std::shared_ptr<RecordingCarrier> Answer(int status, std::string body) {
    auto carrier = std::make_shared<RecordingCarrier>();
    carrier->Reply = Http::Answer::Of(status, std::move(body));
    Http::Use(carrier);
    return carrier;
  }
  // Waits on the real clock and then answers with an empty object, whatever was asked.
  static Task<Http::Answer> AnswerAfter(double seconds, int status) {
    co_await Delay(seconds, Clock::Real);
    co_return Http::Answer::Of(status, "{}");
  }
  // A missing header gives a text of its own, so that it differs from one that is present but
  // empty. The name is compared exactly, with upper and lower case.
  static std::string Header(const Http::Request& request, std::string_view name) {
    const auto found = std::ranges::find(request.Headers, name, [](auto& header) { return header.first; });
    return found == request.Headers.end() ? "(none)" : found->second;
  }
};

TEST_F(CallTest, AllThreeGenerationsAcceptItsSignature) {
  // The calls below are made for a signed-in profile, so the session and the profile's id must be
  // stored first.
  launch->StoreSampleSession();
  VenzoPlayerPrefs::p_ProfileId.SetValue("profile-1");
  const auto fan = Await(FanService::Instance()->GetFan());
  ASSERT_TRUE(fan);
  EXPECT_GT(fan->GetProfile().count_cards, 0);
  EXPECT_NE(Await(FanService::Instance()->GetFavoriteTeamColor()), CLEAR);
  EXPECT_TRUE(FanService::Instance()->GetFan("Marlow").IsDone());
  const auto taken = Await(Call<CheckEmailData::ResponseData>(
      Asks(CheckEmailData::Endpoint), CheckEmailData::RequestData{"marlow@corvid.example"}, {}, {},
      {.Server = Server::Legacy}));
  // The older server reports the taken address inside its data, so the call itself still yields a
  // value.
  EXPECT_EQ(taken.Data.value().status_code, 409);

  const auto ping = [] {
    return Await(Call(Asks("discovery://maintenance_mode"), {}, {}, {}, {.Verb = HttpVerb::Get}));
  };
  EXPECT_TRUE(ping());
  // Puts the server's clock ten minutes off, too far for the time in the signature; that gets a
  // code of its own instead of a general error.
  Switch([](Sandbox::Switches& switches) { switches.ClockOffset = TimeSpan::FromSeconds(600); });
  EXPECT_EQ(ping().Code, CLOCK_ERROR);
  SetSetting(ConfigSection::Application, "RequestSigningKey", "another");
  EXPECT_EQ(ping().Info.ResponseCode, 403);
}

TEST_F(CallTest, EachGenerationHasItsAddressBodyAndHeaders) {
  const auto carrier = Answer(200, "{}");
  Await(Call(Adds("store://purchase"), Named{"a b"}));
  // Set between the first two calls: the first must go without the token and the second with it.
  AuthorizationManager::SetJwt("token");
  Await(Call(Adds("store://purchase"), {}, {}, {}, {.Verb = HttpVerb::Delete, .Timeout = 4}));
  Await(Call(Keeps("profile/update"), UpdateSettingsData::RequestData(true, false), {}, {},
             {.Server = Server::Legacy}));
  Await(Call(Asks("cards/team"), Named{"a b"}, {}, {}, {.Server = Server::Qev}));
  const auto& sent = carrier->Sent;
  ASSERT_EQ(sent.size(), 4u);

  EXPECT_TRUE(sent[0].Address.starts_with("https://store-dev.") && sent[0].Address.ends_with("/purchase"));
  // Fifteen seconds is the timeout of a call that names none; the next one sets four and sends no
  // body, as it has no request.
  EXPECT_EQ(std::tuple(sent[0].Verb, sent[0].Body, sent[0].Timeout),
            std::tuple("POST", R"({"name":"a b"})", 15.));
  EXPECT_EQ(std::tuple(sent[1].Verb, sent[1].Body, sent[1].Timeout), std::tuple("DELETE", "", 4.));
  EXPECT_EQ(Header(sent[0], "X-VENZO-AUTH"), "(none)");
  EXPECT_EQ(Header(sent[1], "X-VENZO-AUTH"), "token");
  // Number, nonce and signature are made anew for each request, even to the same address.
  for (const char* fresh : {"X-VENZO-REQUEST", "X-VENZO-NONCE", "X-VENZO-SIG"})
    EXPECT_NE(Header(sent[0], fresh), Header(sent[1], fresh));
  // The legacy server gets a form instead of JSON, with yes and no for the two flags, and no token
  // although one is set by now.
  EXPECT_EQ(sent[2].Body, "email_on=yes&sound_on=no");
  EXPECT_EQ(Header(sent[2], "X-VENZO-AUTH"), "(none)");
  EXPECT_EQ(sent[3].Body, sent[0].Body);

  AllowErrors("A Get cannot take a request!");
  // Refused before anything is sent, which is why the count stays at four.
  EXPECT_FALSE(Await(Call(Adds("store://purchase"), Named(), {}, {}, {.Verb = HttpVerb::Get})));
  EXPECT_EQ(sent.size(), 4u);
}

TEST_F(CallTest, AnAnswerIsCondensedToACode) {
  // Status and body are what the server sends, Code what the app makes of them. Own holds the
  // server's number when the app has no code for it: "10011" is kept, even as text, while 10007 is
  // turned into UNDER_MAINTENANCE and leaves Own empty. An error in the body counts even with
  // status 200, and 401 means maintenance from the legacy server only.
  const struct {
    int Status;
    const char* Body;
    Server From;
    GeneralResponseCode Code;
    std::optional<int> Own = {};
  } CASES[] = {{200, R"({"data":{"name":"x"}})", Server::Brantle, SUCCESS},
               {200, R"({"name":"x"})", Server::Qev, SUCCESS},
               {200, R"({"Error":{"venzo_code":10007}})", Server::Brantle, UNDER_MAINTENANCE},
               {400, R"({"Error":{"venzo_code":"10011"},"data":{}})", Server::Brantle, UNKNOWN_ERROR, 10011},
               {401, "", Server::Legacy, UNDER_MAINTENANCE},
               {401, "", Server::Brantle, UNKNOWN_ERROR},
               {200, "", Server::Brantle, UNKNOWN_ERROR},
               {200, R"({"data":null})", Server::Brantle, UNKNOWN_ERROR},
               {200, R"({"data":[{"name":"x"}]})", Server::Brantle, UNKNOWN_ERROR}};
  for (const auto& each : CASES) {
    Answer(each.Status, each.Body);
    // The type that is asked for matters: null, a list or an empty body cannot give a Named, so
    // those end as UNKNOWN_ERROR.
    const auto reply = Await(Call<Named>(Asks("a://b"), {}, {}, {}, {.Server = each.From}));
    EXPECT_EQ(std::tuple(reply.Code, reply.ErrorCode, reply.Data.has_value()),
              std::tuple(each.Code, each.Own, each.Code == SUCCESS))
        << each.Body;
  }
  // Without a type there is no data to miss, and the same empty body is a success.
  Answer(200, "");
  EXPECT_TRUE(Await(Call(Asks("a://b"), {})));
  SetOnline(false);
  EXPECT_EQ(Await(Call(Asks("a://b"), {})).Code, NO_INTERNET);
}

// By what a call does: how often it is sent when no answer comes, and what the user reads then.
TEST_F(CallTest, OnlyWhatSetsIsSentAgainAndOnlyWhatAddsMayHaveGoneThrough) {
  using enum ServerErrorType;
  // Only what sets a value may be sent again, since doing it twice changes nothing more; it goes
  // out three times. What adds goes out once, and the user is told that it is unknown whether it
  // went through.
  const struct {
    Endpoint To;
    std::size_t Sendings;
    ServerErrorType Told;
  } CASES[] = {{Asks("a://b"), 1, NO_INTERNET},
               {Sets("a://b"), 3, NO_INTERNET},
               {Adds("a://b"), 1, UNANSWERED},
               {Keeps("a://b"), 1, NO_INTERNET}};
  for (const auto& each : CASES) {
    const auto carrier = Answer(0, "");
    carrier->Reply = Http::Answer::Failed(Http::Result::NoConnection, "the connection was lost");
    const Reply<> lost = Await(Call(each.To, Named()));
    EXPECT_EQ(std::tuple(carrier->Sent.size(), GetErrorMessage(lost).Type),
              std::tuple(each.Sendings, each.Told));
    // The look says yes, and for an unanswered call that decides: the deed counts as done.
    const bool isFound = Await(WasDone(lost, []() -> Task<bool> { co_return true; }));
    EXPECT_TRUE(lost.IsUnanswered() && isFound);

    const auto refusing = Answer(400, R"({"Error":{"venzo_code":10011}})");
    const Reply<> refused = Await(Call(each.To, Named()));
    EXPECT_TRUE(refusing->Sent.size() == 1 && !refused.IsUnanswered());
    // A refusal is an answer, so the same look cannot turn it into a success.
    EXPECT_FALSE(Await(WasDone(refused, []() -> Task<bool> { co_return true; })));
  }
  // When the device is known to be offline nothing can have gone out, so even a call that adds
  // reports the missing connection and leaves no doubt.
  SetOnline(false);
  EXPECT_EQ(GetErrorMessage(Await(Call(Adds("a://b"), {}))).Type, NO_INTERNET);
}

TEST_F(CallTest, AnswersFromBeforeADeedAreAskedForAgainAndWhatSetsTheSameGoesInTurn) {
  std::vector<std::string> asked;
  // The setting may hold a path after the host; routing needs just the part before the slash.
  const std::string suffix = ConfigManager::Get(ConfigSection::API, "ServicesHostSuffix", "");
  Http::Route(suffix.substr(0, suffix.find('/')), [&asked](Http::Request request) {
    const std::string path = Http::ReadAddress(request.Address).value().Target;
    asked.push_back(path.substr(path.rfind('/') + 1));
    // The first slow request succeeds after one second and each later one fails with 500. The
    // lasting one takes six seconds and the others a tenth.
    const bool isSlow = asked.back() == "slow", isAgain = std::ranges::count(asked, "slow") > 1;
    const bool isLasting = asked.back() == "lasting";
    return AnswerAfter(isLasting ? 6 : isSlow ? 1 : 0.1, isSlow && isAgain ? 500 : 200);
  });
  // The deed that is done while the slow question is under way, and how often that question is
  // then sent. Setting something matters to questions of the same service, a but not b; adding
  // something matters to those of the other service too; keeping or asking matters to none.
  const std::pair<Endpoint, int> CASES[] = {{Sets("a://deed"), 2},
                                            {Sets("b://deed"), 1},
                                            {Adds("b://deed"), 2},
                                            {Keeps("a://deed"), 1},
                                            {Asks("a://deed"), 1}};
  for (const auto& [deed, sendings] : CASES) {
    asked.clear();
    const auto slow = Call(Asks("a://slow"), {});
    // After 0.2 seconds the question has left and its answer is still 0.8 away, so the deed, which
    // takes 0.1, falls in between.
    Pass(0.2);
    EXPECT_TRUE(Await(Call(deed, {})));
    const auto answer = Await(slow);
    EXPECT_TRUE(answer) << "an older answer is better than none";
    // The repeated question fails by design, so the first answer is handed out after all, marked
    // as old.
    EXPECT_EQ(answer.IsOld, sendings > 1) << "the repetition failed";
    EXPECT_EQ(std::ranges::count(asked, "slow"), sendings);
  }

  const auto lasting = Call(Sets("a://lasting"), {});
  EXPECT_TRUE(Await(Call(Asks("a://other"), {})).IsOld) << "nobody waits for a deed as long as that";
  // Asked while the deed still runs but read after its end, so a repetition can bring a fresh
  // answer.
  const auto later = Call(Asks("a://other"), {});
  EXPECT_TRUE(Await(lasting));
  EXPECT_FALSE(Await(later).IsOld) << "the repetition has succeeded";

  asked.clear();
  // Two of them share the key "x". The second of these waits the whole second until the slow one
  // is done, while the one with "y" leaves at once, which gives the order slow, other, second.
  const std::vector<Task<Reply<>>> all{Call(Sets("a://slow", "x"), {}), Call(Sets("a://second", "x"), {}),
                                       Call(Sets("a://other", "y"), {})};
  for (const auto& each : all) EXPECT_TRUE(Await(each));
  EXPECT_EQ(asked, (std::vector<std::string>{"slow", "other", "second"}));
}

TEST_F(CallTest, WhoeverLooksForADeedAndSeesOnlyTheTimeBeforeLooksAgain) {
  // Static so that the look needs no capture, and set to zero in the next line because a static
  // keeps its value when the test is repeated.
  static int looks;
  looks = 0;
  const auto look = []() -> Task<bool> {
    // Reports during the first look that an old answer was seen. That makes WasDone look a second
    // time, and then the deed is found.
    if (++looks == 1) OldAnswers::Count();
    co_return looks == 2;
  };
  EXPECT_TRUE(Await(WasDone(ResponseInfo(), look)));
  EXPECT_FALSE(Await(WasDone(ResponseInfo(), look)));
  // Two looks for the first question and one for the second, where no old answer was counted and
  // the no is final.
  EXPECT_EQ(looks, 3);
}

TEST_F(CallTest, APageKnowsItsTotalAndEndsWithEitherToken) {
  launch->StoreSampleSession();
  PagedRequest request;
  request.Page = 2;
  request.PageCount = 30;
  const auto page = Await(CallPage<SetsData>(Asks("collections://sets/index"), request));
  // Forty sets in pages of thirty leave ten for page two.
  EXPECT_EQ(std::tuple(page.Data.value().All.size(), page.Page, page.Total), std::tuple(10u, 2, 40));

  Fault("*", "never");
  std::stop_source stop;
  // This token travels in the request and not in the options of the call, and it has to end the
  // call just the same.
  request.CancellationToken = stop.get_token();
  const auto waiting =
      CallPage<SetsData>(Asks("collections://sets/index"), request, {}, "A cancelled call logs nothing");
  Pass(0.2);
  stop.request_stop();
  EXPECT_TRUE(Await(waiting).IsCancelled());
  // A cancelled call must also close its connection, though the server would not have answered.
  EXPECT_EQ(Http::CountOpen(), 0);
}

TEST_F(CallTest, NoBadAnswerHangsLeaksOrReachesTheLog) {
  // With more above zero the header promises bytes that do not follow, so the reader is left
  // waiting or is cut off.
  const auto whole = [](int status, const std::string& body, std::size_t more = 0) {
    return fmt::format("HTTP/1.1 {} X\r\nContent-Length: {}\r\n\r\n{}", status, body.size() + more, body);
  };
  const std::string good = R"({"data":{"name":"SECRET"}})";
  // Nearly all of them carry the word SECRET, so that any piece of a body in the log can be found.
  // Half JSON is cut after 24 characters, right behind the name, and lacks both closing braces.
  const std::pair<const char*, std::string> CASES[] = {
      {"no HTTP", "SECRET\r\n\r\nCLOSE"},
      {"closed at once", "CLOSE"},
      {"no JSON", whole(200, "<html>SECRET</html>")},
      {"no UTF-8", whole(200, "{\"data\":{\"name\":\"SECRET\xff\xfe\"}}")},
      {"half JSON", whole(200, good.substr(0, 24))},
      {"cut", whole(200, good, 50) + "CLOSE"},
      {"stalled", whole(200, good, 50)},
      {"silent", ""},
      {"huge", whole(200, good + std::string(Http::LARGEST_ANSWER, ' '))},
      {"deep", whole(200, std::string(100'000, '['))},
      {"a list", whole(200, "[" + good + "]")},
      {"a text", whole(200, R"("SECRET")")},
      {"an error of another type", whole(200, R"({"Error":"SECRET","data":{}})")},
      {"a failure with data", whole(500, good)}};
  // Points to the answer of the current case. It is atomic because the server's function may read
  // it on another thread while the test sets it.
  std::atomic<const std::string*> next = nullptr;
  TinyServer server([&](const std::string&) { return *next.load(); });
  const std::string suffix = ConfigManager::Get(ConfigSection::API, "ServicesHostSuffix", "");
  // The services and the hosts below the root domain are routed separately, as the older servers
  // and the picture are reached through the latter.
  Http::Route(suffix.substr(0, suffix.find('/')), server.Port);
  Http::Route("." + GameConfig::GetRootDomain(), server.Port);
  AllowErrors("Asking: ");
  const std::size_t waitingBefore = WhoWaits().size();

  for (const auto& [name, answer] : CASES) {
    SCOPED_TRACE(name);
    next = &answer;
    const auto begun = std::chrono::steady_clock::now();
    // All five calls and the picture start before the first is awaited, so their timeouts of one
    // second run side by side and not one after another.
    const auto post = Call<Named>(Asks("a://b"), Named(), {}, "Asking", {.Timeout = 1});
    const auto get = Call(Asks("a://b"), {}, {}, "Asking", {.Verb = HttpVerb::Get, .Timeout = 1});
    const auto page = CallPage<SetsData>(Asks("a://b"), PagedRequest(), {}, "Asking", {.Timeout = 1});
    const auto form = Call<Named>(Asks("b"), Named(), {}, "Asking", {.Server = Server::Legacy, .Timeout = 1});
    const auto gateway = Call<Named>(Asks("b"), Named(), {}, "Asking", {.Server = Server::Qev, .Timeout = 1});
    std::stop_source patience;  // a picture's own lasts longer
    const auto picture = TextureManager::Create()->FetchTextureAsync(
        "https://tide." + GameConfig::GetRootDomain() + "/a.png", patience.get_token());

    EXPECT_FALSE(Await(post) || Await(get) || Await(page) || Await(form) || Await(gateway));
    EXPECT_FALSE(Await(post).Data || Await(page).Data || Await(form).Data);
    // Measured on the real clock: the bad answer may not hold anything up much beyond the timeout.
    EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(10));
    // These two answers do not end, and the picture has no short timeout, so the test has to call
    // it off itself.
    if (std::string_view(name) == "stalled" || answer.empty()) patience.request_stop();
    EXPECT_FALSE(Await(picture).Texture);
    EXPECT_EQ(Http::CountOpen(), 0);
  }
  // Each of the five calls logs one line for each case, no more and no less; the picture is not
  // among them.
  EXPECT_EQ(CountLogged("Asking: "), 5 * int(std::size(CASES)));
  EXPECT_EQ(CountLogged("SECRET"), 0);
  // No coroutine may be left waiting for an answer that is not coming.
  EXPECT_EQ(WhoWaits().size(), waitingBefore);
}

TEST_F(CallTest, FiltersAddUpAndTheFirstValueStays) {
  SearchRequest request;
  request.Keyword = "raven";
  // The first plain value for a field stays, so the 2 and the pattern after it are dropped.
  // Comparisons of one field are joined, as b shows with "==" and "lt", the alternatives gather in
  // one list under "or", and for f the list of has_any takes the place of the single value.
  request.AddFilter("a", 1);
  request.AddFilter("a", 2);
  request.AddLikeFilter("a", "x");
  request.AddEqualFilter("b", true);
  request.AddLessThanFilter("b", DateTime::FromUnixSeconds(0));
  request.AddOrFilter("c", nullptr);
  request.AddOrFilter("d", std::string("e"));
  request.AddEqualFilter("f", 1);
  request.HasAny("f", std::vector<std::string>{"g", "h"});
  request.AddSort("z", false);
  request.AddSort("y", true);

  // The copy gets its own page number, and the original must not change with it.
  const std::shared_ptr<IPagedRequest> copy = request.ShallowCopy();
  copy->SetPage(3);
  EXPECT_EQ(request.Page, 1);
  // Both sides are parsed before they are compared, so spaces and line breaks in the expected text
  // play no part.
  EXPECT_EQ(*ParseJson(RequestBody(*copy).AsJson()), *ParseJson(R"({
    "keyword": "raven", "page": 3, "page_count": 150, "update_fields": {}, "select_fields": [],
    "sorts": [{"z": false}, {"y": true}],
    "filter_fields": {"a": 1, "b": {"==": true, "lt": "1970-01-01T00:00:00Z"}, "or": [{"c": null}, {"d": "e"}],
                      "f": {"has_any": ["g", "h"]}}})"));
}

TEST_F(CallTest, ServersMayBeLooseAboutTypes) {
  // The field comes twice and the later value wins: the leading false makes sure that the true was
  // read and is not just the default.
  for (const char* yes : {R"("YES")", R"("tRue")", R"("1")", "2"})
    EXPECT_TRUE(ReadJson<Lenient>(fmt::format(R"({{"Flag":false,"Flag":{}}})", yes))->Flag) << yes;
  for (const char* no : {R"("Y")", R"("no")", "0"})
    EXPECT_FALSE(ReadJson<Lenient>(fmt::format(R"({{"Flag":{}}})", no))->Flag) << no;
  const Lenient read = *ReadJson<Lenient>(R"({"Number":-3.9,"Tags":"a,,b"})");
  // The empty piece between the commas counts, and it is written back too. The number -3.9 loses
  // its fraction and becomes -3, not -4.
  EXPECT_EQ(read.Tags.size(), 3u);
  EXPECT_EQ(WriteJson(read), R"({"Flag":true,"Number":-3,"Tags":"a,,b"})");
  EXPECT_FALSE(ReadJson<LegacyProfile>(R"({"level":7})")->level);
}

TEST_F(CallTest, RequestsOfOneFrameGoTogether) {
  using Ids = std::vector<std::string>;
  NetworkUtility::RequestStack<Ids, int> stack;
  std::vector<std::size_t> groups;
  // Records the size of each group when it is sent, which is the number of requests in it.
  const auto ask = [&](Ids ids) {
    NetworkUtility::GroupAndExecuteAtEndOfFrame<Ids, int>(
        FanService::Instance(), std::move(ids), stack, NetworkUtility::CheckIdListIncluded,
        [&](const auto& group) { groups.push_back(group.size()); }, {});
  };
  ask({"a"});
  ask({"b"});
  // Moves the time on without ending the frame, so the groups are still waiting when the next two
  // requests come.
  AdvanceClocks(0.01);
  ask({"b", "a"});  // the waiting group covers it
  ask({"a", "c"});
  Step();
  // The first three requests share a group: b joins a at the same moment, and the later pair asks
  // for nothing that the group lacks. The last one needs c, which is not in it, and so goes alone.
  EXPECT_EQ(groups, (std::vector<std::size_t>{3, 1}));
  EXPECT_TRUE(stack.empty());
}

TEST_F(CallTest, ACacheIsCleanOnlyWhenToldSoAndOnlyForItsTime) {
  struct : TimedServiceCache<int, std::string> {
    float GetExpirationTimeInSeconds() const override { return 10; }
  } cache;
  cache.SetData(1, "one");
  // Storing data does not make a key clean; that takes a separate call.
  EXPECT_TRUE(cache.IsDirty(1));
  cache.SetDirty(1, false);
  cache.SetDirty(2, false);
  EXPECT_FALSE(cache.IsDirty(1));
  // Key 2 was called clean without ever having had data, so it stays dirty.
  EXPECT_TRUE(cache.IsDirty(2));
  // Just past the ten seconds that this cache allows.
  Loop::Step(10.01);
  EXPECT_TRUE(cache.IsDirty(1));
}
}  // namespace
}  // namespace Corvid
