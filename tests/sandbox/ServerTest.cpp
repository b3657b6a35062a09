// What every request goes through before and after a service answers it.
#include <fstream>
#include <gmock/gmock.h>

#include "engine/base/Time.h"
#include "sandbox/Server.h"
#include "sandbox/Service.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {
using testing::HasSubstr;

// Puts two small services into the server and sends them signed requests, to see what happens
// around a handler: checks, envelopes, undoing, repeats, ownership, faults and switches. The
// handlers keep notes in a collection of their own, and the text of a note decides whether writing
// it succeeds, is refused or breaks. The fixture counts notes directly in the documents, past all
// request handling, so a test can compare what was answered with what was stored.
const Collection NOTES{"test_notes", {{"text"}, {"profile_id"}}, {.Owner = "profile_id"}};

void Notes(Service& service) {
  service.Find("notes/find", NOTES);
  service.Count("notes/count", NOTES);
  service.Post("notes/write", [](Call& call) -> json::value {
    const std::string text = call.Text("text");
    call.Put(NOTES, {{"id", text}, {"text", text}, {"profile_id", call.Profile()}});
    // Both throws come after the note was put, so there is something to undo. A Refusal is
    // answered with status 400 and its own code, any other exception here with 500.
    if (text == "refused") throw Refusal(12345, "Not this one.");
    if (text == "broken") throw std::runtime_error("broken");
    return {{"id", text}};
  });
  service.Post("notes/take", [](Call& call) -> json::value { return call.GetOwn(NOTES, call.Text("id")); });
  // Open to everybody: it still answers when the token has expired.
  service.Get(
      "open", [](Call& call) -> json::value { return {{"edition", call.Edition()}}; }, Access::Everybody);
}
const ServiceFile NOTES_FILE{"testing", Notes};
// The older kind of service: its answer is the bare object, without the envelope that the newer
// ones get.
const ServiceFile OLDER_FILE{std::string(LEGACY), [](Service& service) {
                               service.Post("profile/echo", [](Call& call) -> json::value {
                                 return {{"fan", call.Profile()}, {"lang", call.Text("lang", "")}};
                               });
                             }};

class ServerTest : public testing::Test {
 protected:
  int Notes(const std::string& text) {
    int count = 0;
    server.Do([&](Documents& documents) {
      // Looks in the edition "tide" only, which is the one ada and ben have by default.
      count = documents.Count(NOTES, "tide", {.Filter = {{"text", json::string(text)}}});
    });
    return count;
  }

  TestFolder folder;
  Server server{TEST_SETTINGS, folder.Path};
  Client ada{server, "ada"}, ben{server, "ben"};
};

TEST_F(ServerTest, ChecksComeInOrder) {
  // Everything is wrong at once, so each answer shows which check comes first. The steps below
  // then mend one thing at a time.
  server.Switch([](Switches& switches) {
    switches.Maintenance = true;
    // The client is too old for 19.10 but not for 19.3. That works only when the parts are
    // compared as numbers: read as decimals, 19.10 would be the smaller one.
    switches.LeastVersion = "19.10";
    switches.ClockOffset = Engine::TimeSpan::FromMinutes(3);
  });
  // Never mended, so it is what remains in the last step: the newer endpoint refuses with 10004,
  // while the older one answers.
  ada.Token = "unknown";
  const std::string clock = "received too long after its create";
  // Each step has the status and text of the newer endpoint and of the older one, then what to
  // mend. An empty text fits every body, so only the status counts there.
  const std::vector<std::tuple<int, int, std::string, std::string, std::function<void(Switches&)>>> steps = {
      {403, 403, clock, "Check your time.", [](Switches& s) { s.ClockOffset = {}; }},
      {401, 503, "10007", "", [](Switches& s) { s.Maintenance = false; }},
      {403, 403, "10013", "update", [](Switches& s) { s.LeastVersion = "19.3"; }},
      {401, 200, "10004", "ada", [](Switches&) {}},
  };

  Request forged = ada.Signed("POST", "testing://notes/find"),
          forgedOlder = ada.SignedOlder("POST", "profile/echo", "");
  // Changed after signing. The answer speaks of the signature although clock, maintenance and
  // version are wrong too, so this check precedes them.
  forged.Headers["X-VENZO-UID"] = forgedOlder.Headers["X-ZEB-UID"] = "another";
  EXPECT_THAT(server.Handle(forged).Body, HasSubstr("signature"));
  EXPECT_THAT(server.Handle(forgedOlder).Body, HasSubstr("signature"));
  for (const auto& [status, olderStatus, text, olderText, mend] : steps) {
    const Answer answer = server.Handle(ada.Signed("POST", "testing://notes/find"));
    EXPECT_EQ(answer.Status, status);
    EXPECT_THAT(answer.Body, HasSubstr(text));
    const Answer older = server.Handle(ada.SignedOlder("POST", "profile/echo", ""));
    EXPECT_EQ(older.Status, olderStatus);
    EXPECT_THAT(older.Body, HasSubstr(olderText));
    // Only after both requests, so that both meet the same state.
    server.Switch(mend);
  }
}

TEST_F(ServerTest, TokensEndAndSomeEndpointsNeedNone) {
  EXPECT_EQ(CodeOf(server.Handle(ada.Signed("GET", "testing://notes/count"))), 0);
  // The token was good a moment ago and is too old 61 minutes later. The next requests are signed
  // after the jump, so their own time is right and only the token is late.
  Engine::SetUtcNow(Engine::UtcNow() + Engine::TimeSpan::FromMinutes(61));
  EXPECT_EQ(CodeOf(server.Handle(ada.Signed("GET", "testing://notes/count"))), JWT_EXPIRED);
  EXPECT_EQ(ada.Get("testing://open").at("data").at("edition"), "tide");
  // The clock belongs to the whole process, so later tests would otherwise run ahead.
  Engine::ResetClocks();
}

TEST_F(ServerTest, AnswersHaveTheirEnvelope) {
  const json::object count = ada.Get("testing://notes/count");
  // Compared as text, which also fixes the order of the keys and that the count stands both in
  // "data" and beside it.
  EXPECT_EQ(json::serialize(count), R"({"HttpStatusCode":200,"data":{"count":0},"count":0})");

  const Answer refused = server.Handle(ada.Signed("POST", "testing://notes/write", {{"text", "refused"}}));
  EXPECT_EQ(refused.Status, 400);
  const json::object envelope = json::parse(refused.Body).as_object();
  EXPECT_EQ(envelope.at("HttpStatusCode"), 400);
  EXPECT_FALSE(envelope.contains("data"));
  const json::object& error = envelope.at("Error").as_object();
  for (const char* key : {"custom_message", "reason", "fields", "custom_fields", "status_code", "venzo_code"})
    EXPECT_TRUE(error.contains(key)) << key;
  EXPECT_EQ(error.at("venzo_code"), 12345);
  EXPECT_EQ(error.at("reason"), "Not this one.");

  // Without "text" the handler stops at its first line, as it gives no default for it.
  EXPECT_EQ(CodeOf(server.Handle(ada.Signed("POST", "testing://notes/write"))), MISSING_FIELD);
  EXPECT_EQ(CodeOf(server.Handle(ada.Signed("POST", "testing://notes/nothing"))), NOT_FOUND);
  // The collection has no field "x", and a filter by it is refused rather than ignored.
  EXPECT_EQ(
      CodeOf(server.Handle(ada.Signed("POST", "testing://notes/find", {{"filter_fields", {{"x", 1}}}}))),
      MODEL_VALIDATION);
}

// Whatever comes, it is the asker's mistake, not the server's.
TEST_F(ServerTest, RefusesWhatMakesNoSense) {
  // Joins copies of a part into a JSON list: "{}" three times gives [{},{},{}].
  const auto repeat = [](const std::string& part, int times) {
    std::string list = "[" + part;
    for (int i = 1; i < times; ++i) list += "," + part;
    return list + "]";
  };
  // In turn: no JSON, no object, nesting 100,000 deep, a byte that is no UTF-8, a number too large
  // for any integer, wrong types, and lists too long. The last has only 400 entries, but three
  // comparisons in each make 1,200 conditions.
  const std::string bodies[] = {
      "no json",
      "[]",
      R"({"search": )" + std::string(100'000, '['),
      "{\"search\": \"\xff\"}",
      R"({"page": 1e300})",
      R"({"page": "many"})",
      R"({"filter_fields": []})",
      R"({"sorts": )" + repeat(R"({"text": true})", 5000) + "}",
      R"({"filter_fields": {"or": )" + repeat("{}", 100'000) + "}}",
      R"({"filter_fields": {"or": )" + repeat(R"({"text": {"gt": "a", "lt": "b", "ge": "c"}})", 400) + "}}",
  };
  for (const std::string& body : bodies) {
    Request request = ada.Signed("POST", "testing://notes/find");
    // So many digits fit no integer type, so reading the version must cope with overflow as well.
    request.Headers["X-VENZO-VER"] = std::string(400, '9');
    request.Body = body;
    // Only the start is shown on failure, as the longest body has over 300,000 characters.
    EXPECT_EQ(server.Handle(request).Status, 400) << body.substr(0, 80);
  }
  EXPECT_EQ(server.Handle(ada.SignedOlder("POST", "profile/echo", "lang=%ff")).Status, 400);
  // "%-1" and "%+1" are no escapes, though a lenient number parser would accept the signs. They
  // stay as they are, except that "+" becomes a space as everywhere in a form.
  EXPECT_EQ(server.Handle(ada.SignedOlder("POST", "profile/echo", "lang=%-1%+1%")).Body,
            R"({"fan":"ada","lang":"%-1% 1%"})");
}

TEST_F(ServerTest, NothingStaysOfWhatFails) {
  ada.Post("testing://notes/write", {{"text", "kept"}});
  EXPECT_EQ(ada.Post("testing://notes/write", {{"text", "refused"}}).at("HttpStatusCode"), 400);
  EXPECT_EQ(ada.Post("testing://notes/write", {{"text", "broken"}}).at("HttpStatusCode"), 500);
  EXPECT_EQ(Notes("kept"), 1);
  EXPECT_EQ(Notes("refused"), 0);
  EXPECT_EQ(Notes("broken"), 0);
}

TEST_F(ServerTest, TheSameRequestIsDoneOnce) {
  const Request request = ada.Signed("POST", "testing://notes/write", {{"text", "once"}});
  const Answer first = server.Handle(request);
  // Removed behind the server's back: if the repeat ran the handler again, the note would be back.
  // The count of 0 shows that the first answer was merely given again.
  server.Do([](Documents& documents) { documents.Delete(NOTES, "tide", "once"); });
  EXPECT_EQ(server.Handle(request).Body, first.Body);
  EXPECT_EQ(Notes("once"), 0);
  // The same content signed anew is a new request, so this one is carried out.
  ada.Post("testing://notes/write", {{"text", "once"}});
  EXPECT_EQ(Notes("once"), 1);
}

TEST_F(ServerTest, WhatIsOnesOwnIsFoundByItsOwner) {
  ada.Post("testing://notes/write", {{"text", "mine"}});
  EXPECT_EQ(ada.Post("testing://notes/find").at("data").at("notes").as_array().size(), 1u);
  EXPECT_EQ(ben.Post("testing://notes/find").at("data").at("notes").as_array().size(), 0u);
  // The owner is only the default of a search: naming another profile finds that one's notes.
  // GetOwn, used by "take", is what keeps others out.
  EXPECT_EQ(ben.Post("testing://notes/find", {{"profile_id", "ada"}}).at("data").at("total_count"), 1);
  EXPECT_EQ(ada.Post("testing://notes/take", {{"id", "mine"}}).at("data").at("text"), "mine");
  EXPECT_EQ(CodeOf(server.Handle(ben.Signed("POST", "testing://notes/take", {{"id", "mine"}}))), NOT_FOUND);
  // The same profile in another edition has no notes, since documents are kept by edition.
  EXPECT_EQ(Client(server, "ada", "ember").Get("testing://notes/count").at("count"), 0);
}

TEST_F(ServerTest, OlderServersTakeFormsAndKnowProfilesByTheirDevice) {
  // A form: "%65" is "e" and "+" is a space, so "d%65+x" becomes "de x". The next request shows
  // that JSON is taken too.
  EXPECT_EQ(server.Handle(ada.SignedOlder("POST", "profile/echo", "lang=d%65+x")).Body,
            R"({"fan":"ada","lang":"de x"})");
  EXPECT_EQ(server.Handle(ada.SignedOlder("POST", "profile/echo", R"({"lang":"de"})")).Body,
            R"({"fan":"ada","lang":"de"})");
  Request other = ada.SignedOlder("POST", "profile/echo", "");
  other.Headers["profile_id"] = "cyd";
  EXPECT_EQ(server.Handle(other).Status, 403);
}

TEST_F(ServerTest, FaultsComeAsOftenAsAskedFor) {
  const auto write = [&](const char* text) {
    return server.Handle(ada.Signed("POST", "testing://notes/write", {{"text", text}}));
  };
  // The 2 is how often it strikes: both writes below get it, and the third meets the next fault.
  // Without a number a fault comes once.
  server.Fault("testing://*", {Trouble::Code, 10007}, 2);
  EXPECT_EQ(write("a").Status, 401);
  EXPECT_EQ(CodeOf(write("a")), 10007);
  server.Fault("*", {Trouble::Status, 502});
  EXPECT_EQ(write("a").Status, 502);
  server.Fault("testing://notes/write", {Trouble::Never});
  EXPECT_EQ(write("a").Way, Delivery::Never);
  // None of the four writes so far reached the handler.
  EXPECT_EQ(Notes("a"), 0);

  server.Fault("testing://notes/write", {Trouble::AnswerLost});
  EXPECT_EQ(write("b").Way, Delivery::Lost);
  // A lost answer differs from Never: the work was done and stays, only the client doesn't hear of
  // it.
  EXPECT_EQ(Notes("b"), 1);
  server.Fault("testing://notes/write", {Trouble::Late, 1.5});
  EXPECT_EQ(write("c").Delay, 1.5);
  server.Fault("other://*", {Trouble::NoJson});
  // The pattern names another service, and all earlier faults are used up.
  EXPECT_EQ(write("d").Status, 200);
}

TEST_F(ServerTest, SwitchesStandInAFileToo) {
  const auto put = [&](const std::string& text) {
    std::ofstream(folder.Path / "faults.json") << text;
    static int age = 0;
    // Gives each writing a time of its own, one hour back, then two, and so on. Writes in quick
    // succession could otherwise share a time and the change go unnoticed. As the times run
    // backwards, the server has to look for a different time, not a later one.
    std::filesystem::last_write_time(
        folder.Path / "faults.json",
        std::filesystem::file_time_type::clock::now() - std::chrono::hours(++age));
    return server.Handle(ada.Signed("GET", "testing://notes/count")).Status;
  };
  EXPECT_EQ(put(R"({"faults": [{"endpoint": "testing://*", "kind": "status 418"}]})"), 418);
  // A file with an unknown kind changes nothing: the fault of the file before stays in force, and
  // isn't used up by one request either.
  EXPECT_EQ(put(R"({"faults": [{"endpoint": "testing://*", "kind": "typo"}]})"), 418);
  EXPECT_EQ(put(R"({"least_version": "20.0"})"), 403);
  // What a file leaves out is switched off again, so an empty object ends the version limit.
  EXPECT_EQ(put(R"({})"), 200);
}

}  // namespace
}  // namespace Sandbox
