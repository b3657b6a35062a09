// The backend as the app's main starts it: whole, over its port, more than once.
#include <gtest/gtest.h>
#include <httplib.h>

#include "sandbox/Backend.h"
#include "tests/sandbox/Client.h"

namespace Sandbox {
namespace {

TEST(BackendTest, AnswersOverItsPortAndKeepsItsDataOverARestart) {
  const SampleFolder folder;
  std::string token;
  for (int start = 0; start < 2; ++start) {
    const Backend backend(TEST_SETTINGS, folder.Path);
    httplib::Client http("127.0.0.1", backend.Port());
    http.set_read_timeout(std::chrono::seconds(60));

    // A request that comes before the sample data is there waits for it.
    const auto picture = http.Get("/images/sets/set-1.png", {{"Host", "tide.corvid.test"}});
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->status, 200);
    EXPECT_EQ(picture->get_header_value("Content-Type"), "image/png");
    EXPECT_EQ(http.Get("/images/sets/none.png", {{"Host", "tide.corvid.test"}})->status, 404);

    Client marlow(backend.Ready(), start == 0 ? "profile-1" : "");
    if (start == 1) marlow.Token = token;
    token = marlow.Token;
    const Request request =
        marlow.Signed("POST", "collections://sets/index", {{"mode", "all"}, {"page_count", 5}});
    httplib::Headers headers(request.Headers.begin(), request.Headers.end());
    headers.emplace("Host", request.Host);
    const auto sets = http.Post(request.Target, headers, request.Body, "application/json");
    ASSERT_TRUE(sets);
    EXPECT_EQ(json::parse(sets->body).at("data").at("sets").as_array().size(), 5u);
  }
}

}  // namespace
}  // namespace Sandbox
