// Requests to servers of our own, good and bad, and what becomes of their answers.
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/device/Files.h"
#include "engine/device/Http.h"
#include "engine/scene/Loop.h"
#include "tests/TestFolder.h"
#include "tests/engine/device/TinyServer.h"

using namespace Engine;
using Http::Answer;
using Http::Request;
using Http::Result;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
std::string Reply(std::string_view body, int status = 200) {
  return fmt::format("HTTP/1.1 {} Any\r\nContent-Length: {}\r\n\r\n{}", status, body.size(), body);
}

class HttpTest : public testing::Test {
 protected:
  ~HttpTest() override { Loop::End(); }

  static Answer Wait(const Task<Answer>& task) {
    while (!task.IsDone()) {
      Loop::Step(0.001);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return *static_cast<TaskValue<Answer>*>(task.Core())->value;
  }
  static Answer Ask(Request request) { return Wait(Http::Send(std::move(request))); }
  static Answer Ask(const std::string& address) { return Ask({.Address = address}); }
};
}  // namespace

TEST_F(HttpTest, SendsAsTold) {
  TinyServer server([](const std::string& request) {
    return request.starts_with("HEAD") ? "HTTP/1.1 200 Any\r\nContent-Length: 4\r\n\r\n" : Reply("fine");
  });
  Http::Route(".services.test", server.Port);

  Request post{.Verb = "POST",
               .Address = "https://store-dev.services.test/buy?what=a pack",
               .Headers = {{"X-Z", "1"}, {"Content-Type", "application/json"}, {"X-A", ""}, {"X-M", "2"}},
               .Body = "{}"};
  const Answer answer = Ask(post);
  EXPECT_EQ(answer.Kind, Result::Success);
  EXPECT_EQ(answer.Bytes, "fine");
  EXPECT_EQ(answer.Address, post.Address);
  EXPECT_EQ(server.Requests()[0],
            "POST /buy?what=a+pack HTTP/1.1\r\nHost: store-dev.services.test\r\nAccept: */*\r\nX-Z: 1\r\n"
            "Content-Type: application/json\r\nX-A:\r\nX-M: 2\r\nContent-Length: 2\r\n\r\n{}");

  Request form{.Verb = "POST", .Address = "https://a.services.test/", .Headers = {{"X-Old", "1"}}};
  form.SetForm("a=1&b=2");
  Ask(form.CopyForResend());
  Ask({.Verb = "DELETE", .Address = "https://a.services.test/1"});
  Ask({.Verb = "PUT", .Address = "https://a.services.test/1"});
  Ask({.Verb = "GET", .Address = "https://a.services.test/1", .Body = "why not"});
  EXPECT_EQ(Ask({.Verb = "HEAD", .Address = "https://a.services.test/1"}).Kind, Result::Success);
  static constexpr std::string_view REST = " HTTP/1.1\r\nHost: a.services.test\r\nAccept: */*\r\n";
  EXPECT_THAT(server.Requests(),
              ElementsAre(testing::_,
                          fmt::format("POST /{}Content-Type: application/x-www-form-urlencoded\r\n"
                                      "Content-Length: 7\r\n\r\na=1&b=2",
                                      REST),
                          fmt::format("DELETE /1{}\r\n", REST),
                          fmt::format("PUT /1{}Content-Length: 0\r\n\r\n", REST),
                          fmt::format("GET /1{}Content-Length: 7\r\n\r\nwhy not", REST),
                          fmt::format("HEAD /1{}\r\n", REST)));
  EXPECT_EQ(server.Connections, 1);
}

TEST_F(HttpTest, TellsHowItWent) {
  static constexpr std::string_view CHUNKED = "HTTP/1.1 200 Any\r\nTransfer-Encoding: chunked\r\n\r\n";
  struct Case {
    std::string Raw;
    Result Kind;
    int Status;
    std::string Bytes;
  };
  const Case cases[] = {
      {Reply(""), Result::Success, 200, ""},
      {Reply("gone", 404), Result::StatusError, 404, "gone"},
      {"HTTP/1.1 302 Any\r\nLocation: https://other.test/\r\nContent-Length: 0\r\n\r\n", Result::StatusError,
       302, ""},
      {"HTTP/1.1 200 Any\r\nContent-Length: 10\r\n\r\nhalfCLOSE", Result::Unreadable, 200, ""},
      {fmt::format("{}4\r\nhalf\r\nCLOSE", CHUNKED), Result::Unreadable, 200, ""},
      {Reply("longer than asked for"), Result::TooLarge, 200, ""},
      {"CLOSE", Result::NoConnection, 0, ""},
      {"who are you?CLOSE", Result::NoConnection, 0, ""},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.Raw.substr(0, 80));
    TinyServer server([&](const std::string&) { return each.Raw; });
    Http::Route("a.test", server.Port);
    const Answer answer = Ask({.Address = "https://a.test/", .Largest = 12});
    EXPECT_EQ(answer.Kind, each.Kind);
    EXPECT_EQ(answer.Status, each.Status);
    EXPECT_EQ(answer.Bytes, each.Bytes);
    EXPECT_EQ(answer.Error.empty(), each.Kind == Result::Success);
  }
}

// The purchase may have happened, though its answer got lost.
TEST_F(HttpTest, NeverSendsTwice) {
  std::atomic<int> count = 0;
  TinyServer server([&](const std::string&) { return ++count == 1 ? Reply("") : "CLOSE"; });
  Http::Route("a.test", server.Port);
  EXPECT_EQ(Ask("https://a.test/").Kind, Result::Success);
  EXPECT_EQ(Ask({.Verb = "POST", .Address = "https://a.test/buy"}).Kind, Result::NoConnection);
  EXPECT_EQ(server.Requests().size(), 2);
}

TEST_F(HttpTest, EndsEarly) {
  TinyServer server([&](const std::string&) { return ""; });
  Http::Route("a.test", server.Port);

  const Answer late = Ask({.Address = "https://a.test/", .Timeout = 0.05});
  EXPECT_EQ(late.Kind, Result::NoConnection);
  EXPECT_EQ(late.Status, 0);

  std::stop_source source;
  const Task<Answer> task = Http::Send({.Address = "https://a.test/"}, source.get_token());
  while (server.Requests().size() < 2) std::this_thread::yield();
  const int left = server.Left;
  std::thread([&] { source.request_stop(); }).join();
  Loop::Step();
  ASSERT_TRUE(task.IsDone());
  EXPECT_EQ(Wait(task).Kind, Result::NoConnection);
  while (server.Left == left) std::this_thread::yield();

  EXPECT_TRUE(Http::Send({.Address = "https://a.test/"}, source.get_token()).IsDone());
  EXPECT_EQ(server.Requests().size(), 2);
}

TEST_F(HttpTest, ASlowAnswerDiffersFromNone) {
  TinyServer server([](const std::string& request) {
    return request.starts_with("GET /silent") ? "" : "HTTP/1.1 200 Any\r\nContent-Length: 10\r\n\r\nhalf";
  });
  Http::Route("a.test", server.Port);
  for (const char* kind : {"silent", "slow"}) {
    const auto heard = std::make_shared<std::atomic<double>>(-1);
    Ask({.Address = std::string("https://a.test/") + kind, .Timeout = 0.1, .Heard = heard});
    EXPECT_EQ(*heard >= 0, kind == std::string("slow"));
  }
}

TEST_F(HttpTest, ManyShareFewConnections) {
  TinyServer server(
      [](const std::string& request) { return Reply(request.substr(0, request.find(" HTTP"))); });
  Http::Route(".test", server.Port);
  std::vector<Task<Answer>> tasks;
  for (int i = 0; i < 4000; ++i)
    tasks.push_back(Http::Send({.Address = fmt::format("https://a{}.test/{}", i % 7, i), .Timeout = 300}));
  for (int i = 0; i < 4000; ++i) ASSERT_EQ(Wait(tasks[std::size_t(i)]).Bytes, fmt::format("GET /{}", i));
  EXPECT_LE(server.Connections, 16);
}

TEST_F(HttpTest, HandlersAnswerWithinFrames) {
  Completion<Answer> slow(nullptr);
  Http::Route(".test", [](const Request& request) {
    return Answer::Of(201, Http::ReadAddress(request.Address)->Target);
  });
  Http::Route("never.test", [&](const Request&) { return slow.Answer(); });

  const Task<Answer> quick = Http::Send({.Address = "http://A.test/x?y"});
  const Task<Answer> never = Http::Send({.Address = "https://never.test"});
  EXPECT_FALSE(quick.IsDone());
  Loop::Step();
  ASSERT_TRUE(quick.IsDone());
  EXPECT_EQ(Wait(quick).Bytes, "/x?y");
  Loop::Step(29);
  EXPECT_FALSE(never.IsDone());
  Loop::Step(1.1);
  EXPECT_EQ(Wait(never).Error, "timed out");
  EXPECT_TRUE(Http::IsOnline());
}

TEST_F(HttpTest, RefusesWhatIsUnsafe) {
  TinyServer server([](const std::string&) { return Reply(""); });
  const std::string local = fmt::format("http://127.0.0.1:{}/", server.Port);
  Http::Route("a.test", server.Port);
  EXPECT_THAT(Ask(local).Error, HasSubstr("https"));
  for (const char* address :
       {"", "a.test", "ftp://a.test/", "https://user:word@a.test/", "https://a.test/\r\nX: 1"})
    EXPECT_EQ(Ask(address).Kind, Result::NoConnection) << address;
  EXPECT_EQ(Ask({.Address = "https://a.test/", .Headers = {{"X-Name", "me\r\nX-Admin: 1"}}}).Kind,
            Result::NoConnection);
  EXPECT_TRUE(server.Requests().empty());
}

TEST_F(HttpTest, ReadsPicturesButNothingPrivate) {
  const TestFolder folder;
  Files::SetDataFolder(folder.Path / "data");
  Files::SetContentFolder(folder.Path / "content");
  for (const char* file : {"data/secrets.json", "data/pictures/a b.png", "content/a.png", "other/a.png"})
    Files::Write(folder.Path / file, "bytes");
  const std::string start = "file://" + folder.Path.string();
  EXPECT_EQ(Ask(start + "/data/pictures/a b.png").Bytes, "bytes");
  EXPECT_EQ(Ask(start + "/content/a.png").Bytes, "bytes");
  const std::vector<std::string> refused = {"/data/secrets.json", "/data/pictures/../secrets.json",
                                            "/other/a.png",       "/content/none.png",
                                            "/content",           "/content/" + std::string(5000, 'a')};
  for (const std::string& file : refused) EXPECT_EQ(Ask(start + file).Status, 404) << file;
}

TEST_F(HttpTest, StartsAnewAfterTheEnd) {
  for (int start = 0; start < 3; ++start) {
    EXPECT_EQ(Ask("http://a.test/").Kind, Result::NoConnection);
    TinyServer server(
        [](const std::string& request) { return request.starts_with("GET /never") ? "" : Reply(""); });
    Http::Route("a.test", server.Port);
    const Task<Answer> open = Http::Send({.Address = "https://a.test/never"});
    EXPECT_EQ(Ask("https://a.test/").Kind, Result::Success);
    const Task<Answer> unheard = Http::Send({.Address = "https://a.test/"});
    Loop::End();
    EXPECT_TRUE(open.IsDone() && unheard.IsDone());
  }
}
