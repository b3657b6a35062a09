// Answers over real connections, whole and broken.
#include <future>
#include <gtest/gtest.h>
#include <httplib.h>
#include <optional>

#include "engine/base/Time.h"
#include "sandbox/HttpPort.h"

namespace Sandbox {
namespace {
using namespace std::chrono_literals;

// Opens an HttpPort and talks to it with httplib over the loopback address. The port's handler
// counts requests in asked and answers with next followed by an echo of what it was given, so a
// test sets next first and then reads from the echo what arrived. Besides plain answers the tests
// cover many clients at once, answers that fail or come late, and closing while clients still
// wait.
class HttpPortTest : public testing::Test {
 protected:
  httplib::Client Connect() {
    httplib::Client client("127.0.0.1", port->Number());
    client.set_keep_alive(true);
    client.set_read_timeout(5s);
    return client;
  }

  std::optional<HttpPort> port{std::in_place, [this](const Request& request) {
                                 ++asked;
                                 if (request.Target == "/slow") std::this_thread::sleep_for(50ms);
                                 // A copy, so that the echo doesn't pile up in next from one
                                 // request to the following.
                                 Answer answer = next;
                                 answer.Body += request.Verb + " " + request.Target + " " +
                                                request.Header("host") + " " + request.Body;
                                 return answer;
                               }};
  Answer next;
  std::atomic<int> asked = 0;
};

TEST_F(HttpPortTest, PassesRequestsAndAnswersOn) {
  next = {201, "text/plain", "> "};
  httplib::Client client = Connect();
  // Three rounds on one keep-alive client. The target has to arrive as it was sent, with %20 not
  // decoded and the query still on it.
  for (int i = 0; i < 3; ++i) {
    const auto answer =
        client.Post("/a%20b?x=1", {{"Host", "store-dev.test"}}, std::string(70'000, 'x'), "text/plain");
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->status, 201);
    EXPECT_EQ(answer->body, "> POST /a%20b?x=1 store-dev.test " + std::string(70'000, 'x'));
  }
  // huge is 20 MiB and is refused with 413, while 70,000 bytes pass, also as a form. The same
  // client can go on afterwards.
  const std::string form(70'000, 'f'), huge(20 << 20, 'x');
  EXPECT_TRUE(client.Post("/", form, "application/x-www-form-urlencoded")->body.ends_with(form));
  EXPECT_EQ(client.Post("/", huge, "text/plain")->status, 413);
  EXPECT_EQ(client.Get("/")->status, 201);
}

TEST_F(HttpPortTest, AnswersManyAtOnce) {
  const auto start = std::chrono::steady_clock::now();
  std::vector<std::thread> threads;
  std::atomic<int> answered = 0;
  // Each client sends its three in turn, which takes at least 150 ms, so the limit below can only
  // be kept when clients are served side by side.
  for (int i = 0; i < 20; ++i)
    threads.emplace_back([&] {
      httplib::Client client = Connect();
      for (int j = 0; j < 3; ++j) answered += client.Get("/slow") ? 1 : 0;
    });
  for (std::thread& thread : threads) thread.join();
  EXPECT_EQ(answered, 60);
  EXPECT_LT(std::chrono::steady_clock::now() - start, 1500ms);  // 3 s one after the other
}

TEST_F(HttpPortTest, BreaksOffWhatIsToFail) {
  // Either way the client must end up without a result, although the answer has a status and a
  // body.
  for (const Delivery way : {Delivery::Lost, Delivery::CutOff}) {
    next = {200, "text/plain", std::string(1000, 'x'), way};
    EXPECT_FALSE(Connect().Get("/"));
  }
  next = {200, "text/plain", "", Delivery::Never};
  httplib::Client impatient = Connect();
  impatient.set_read_timeout(50ms);
  EXPECT_FALSE(impatient.Get("/"));
  next = {.Delay = 3};
  const double start = Engine::RealTime();
  // Asks on another thread, as this one has to move the clock: 0.1 s for each millisecond of
  // waiting, so a delay of 3 s is over after about 30 rounds.
  auto late = std::async(std::launch::async, [this] { return bool(Connect().Get("/")); });
  while (late.wait_for(1ms) == std::future_status::timeout) Engine::AdvanceClocks(0.1);
  EXPECT_TRUE(late.get());
  EXPECT_GE(Engine::RealTime() - start, 3) << "it comes by the frames' clock";
  Engine::ResetClocks();
}

TEST_F(HttpPortTest, ClosesAtOnceAndOpensAgain) {
  httplib::Client idle = Connect();
  EXPECT_TRUE(idle.Get("/"));
  next.Way = Delivery::Never;
  // asked is 1 after the idle client's request and becomes 2 once this one is in the handler. Only
  // then may the port be closed, as Connect still reads its number.
  std::thread waiting([&] { EXPECT_FALSE(Connect().Get("/")); });
  while (asked < 2) std::this_thread::sleep_for(1ms);
  const auto start = std::chrono::steady_clock::now();
  // Has to end both the idle connection and the waiting one, well before the clients' read limit
  // of 5 s.
  port.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - start, 1s);
  waiting.join();
  // This handler leaves next alone, whose Way is still Never.
  port.emplace([](const Request&) { return Answer{}; });
  EXPECT_TRUE(Connect().Get("/"));
}

}  // namespace
}  // namespace Sandbox
