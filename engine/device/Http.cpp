#include "engine/device/Http.h"

#include <fmt/format.h>

#include "engine/base/Queue.h"
#include "engine/device/Files.h"
#include "engine/device/Network.h"
#include "engine/device/Url.h"
#include "engine/scene/Loop.h"

namespace Engine::Http {
void Request::SetForm(std::string fields) {
  Body = std::move(fields);
  BodyType = "application/x-www-form-urlencoded";
}

// Heard is a shared pointer, so the copy goes on updating the same time as the first request.
Request Request::CopyForResend() const {
  Request copy = *this;
  copy.Headers.clear();
  return copy;
}

// Any status from 200 to 299 is a success. Others, such as 404, keep their bytes too, so the
// caller can still read what the server said.
Answer Answer::Of(int status, std::string bytes) {
  if (status >= 200 && status < 300) return {.Status = status, .Bytes = std::move(bytes)};
  return {Result::StatusError, status, fmt::format("the server answered with status {}", status),
          std::move(bytes)};
}

Answer Answer::Failed(Result kind, std::string error, int status) {
  return {kind, status, std::move(error)};
}

std::optional<Place> ReadAddress(const std::string& address) {
  const Url url(address);
  if (!url.IsValid()) return std::nullopt;
  return Place{url.Scheme(), url.Host(), url.Target()};
}

// ---- Who carries the requests

static std::shared_ptr<Carrier> replacement;
static std::vector<AnyTask> open;  // may hold answered ones
// Gives the holder without filling it, so CountCarried can look for a network without making one.
// Machine is what fills it.
static std::unique_ptr<Network>& Kept() {
  static std::unique_ptr<Network> network;
  return network;
}
static Network& Machine() {
  if (!Kept()) Kept() = std::make_unique<Network>();
  return *Kept();
}
static Carrier& Current() {
  return replacement ? *replacement : Machine();
}
static const bool httpJoined = Loop::AfterManagers([] {
  open.clear();
  replacement.reset();
  Kept().reset();
});

void Use(std::shared_ptr<Carrier> carrier) {
  replacement = std::move(carrier);
}

void Route(std::string host, int port) {
  Machine().Lead(std::move(host), port);
}

void Route(std::string host, std::function<Task<Answer>(Request)> handler) {
  Machine().Lead(std::move(host), std::move(handler));
}

void Route(std::string host, std::function<Answer(const Request&)> handler) {
  // The handler comes in as a parameter, which the coroutine keeps in its own frame. A capture
  // would stay in the lambda, which may be gone before the coroutine ends.
  const auto call = [](std::function<Answer(const Request&)> handler, Request request) -> Task<Answer> {
    co_return handler(request);
  };
  // Naming the type Handler picks the overload that takes a task. All routes to functions thus end
  // up in one form.
  Route(std::move(host),
        Handler([handler, call](Request request) { return call(handler, std::move(request)); }));
}

bool IsOnline() {
  return Current().IsOnline();
}

namespace {
class Nowhere final : public Carrier {
 public:
  Task<Answer> Send(Request request, std::stop_token) override { return Lose(std::move(request.Address)); }
  bool IsOnline() override { return false; }

 private:
  static Task<Answer> Lose(std::string address) {
    co_await NextFrame();
    co_return co_await Refuse(std::move(address), "there is no network");
  }
};
}  // namespace

// Going online clears the replacement, whichever carrier it was.
void SetOnline(bool isOnline) {
  Use(isOnline ? nullptr : std::make_shared<Nowhere>());
}

// ---- Sending

// A server's answer can name any file, so only pictures are served, never what the app keeps about its user.
static Files::Path Resolved(const Files::Path& path) {
  // The end of the path may be missing, so links and ".." are resolved even where no file exists.
  // On an error the path comes out empty.
  std::error_code unreadable;
  return std::filesystem::weakly_canonical(path, unreadable);
}
// Expects a resolved file. Below /data, /data/faces/a.png gives "faces/a.png" and passes, while
// /other/a.png gives "../other/a.png" and fails. With isOnlyInFolders, /data/a.png fails as well,
// because "a.png" has no folder in front.
static bool IsBelow(const Files::Path& file, const Files::Path& folder, bool isOnlyInFolders) {
  const Files::Path way = file.lexically_relative(Resolved(folder));
  return !way.empty() && *way.begin() != ".." && (!isOnlyInFolders || way.has_parent_path());
}

static constexpr std::string_view FILE = "file://";

static Task<Answer> ReadFile(std::string address) {
  const Files::Path file = address.substr(FILE.size());
  Answer answer =
      co_await Background([file, content = Files::GetContentFolder(), data = Files::GetDataFolder()] {
        const Files::Path path = Resolved(file);
        std::error_code missing;
        // Files that lie directly in the data folder are refused, those in its subfolders are not.
        // Whatever is refused gets the same 404 as a missing file.
        const bool isOurs = (IsBelow(path, content, false) || IsBelow(path, data, true)) &&
                            std::filesystem::is_regular_file(path, missing);
        auto bytes = isOurs ? Files::Read(path) : std::nullopt;
        return bytes ? Answer::Of(200, std::move(*bytes)) : Answer::Of(404, "");
      });
  answer.Address = std::move(address);
  co_return answer;
}

static bool IsWord(std::string_view text) {
  return !text.empty() &&
         std::ranges::all_of(text, [](unsigned char c) { return c > ' ' && c < 127 && c != ':'; });
}
// The length 3 is needed, or the list would end before its zero byte. A line break inside a value
// would start another header.
static bool IsLine(std::string_view text) {
  return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos;
}
static bool IsWellFormed(const Request& request) {
  return IsWord(request.Verb) && IsLine(request.BodyType) &&
         std::ranges::all_of(request.Headers, [](const auto& header) {
           return IsWord(header.first) && IsLine(header.second);
         });
}

int CountOpen() {
  std::erase_if(open, [](const AnyTask& task) { return task.IsDone(); });
  return int(open.size());
}

int CountCarried() {
  return Kept() ? Kept()->CountCarried() : 0;
}

// Counting first drops the answered tasks, so the list doesn't grow with every request ever sent.
static Task<Answer> Remember(Task<Answer> answer) {
  CountOpen();
  if (!answer.IsDone()) open.push_back(answer);
  return answer;
}

// Files and the refusals made here bypass Remember, so CountOpen leaves them out.
Task<Answer> Send(Request request, std::stop_token token) {
  if (token.stop_requested()) return Refuse(request.Address, "aborted");
  if (request.Address.starts_with(FILE)) return ReadFile(std::move(request.Address));
  if (!IsWellFormed(request))
    return Refuse(request.Address, "a header or the verb holds what no request may");
  return Remember(Current().Send(std::move(request), std::move(token)));
}
}  // namespace Engine::Http
