// Http: requests to servers, and their answers.
//
//   Http::Answer answer = co_await Http::Send({.Address = "https://news.example/today"}, token);
//   if (answer.Kind == Http::Result::Success) Read(answer.Bytes);
#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Task.h"

namespace Engine::Http {
inline constexpr std::size_t LARGEST_ANSWER = 64 << 20;  // bytes
inline constexpr long MOST_REDIRECTS = 5;

// Tells a slow answer from none: the RealTime when a part of it last came.
using LastHeard = std::shared_ptr<std::atomic<double>>;

struct Request {
  std::string Verb = "GET";
  std::string Address;
  std::vector<std::pair<std::string, std::string>> Headers = {};  // sent in this order
  std::string Body = {};
  std::string BodyType = {};             // sent as Content-Type, unless a header tells it
  double Timeout = 30;                   // seconds for the whole; 0 is as good as none given
  std::size_t Largest = LARGEST_ANSWER;  // an answer of more bytes is too large
  LastHeard Heard = {};                  // kept up to date, if there is one

  // The fields are those that WriteForm gives.
  void SetForm(std::string fields);
  // Copies the request, so that it can be sent again with fresh headers.
  Request CopyForResend() const;
};

// Unreadable is an answer that was cut off or spoilt on its way. NoConnection is also the result of a request
// that its token ended, or that could not be sent at all.
enum class Result { Success, NoConnection, StatusError, Unreadable, TooLarge };

struct Answer {
  Result Kind = Result::Success;
  int Status = 0;          // 0 without a connection
  std::string Error = {};  // empty on success
  std::string Bytes = {};
  std::string Address = {};  // where it came from in the end
  std::string Type = {};     // its Content-Type, where a server has told it

  static Answer Of(int status, std::string bytes);
  static Answer Failed(Result kind, std::string error, int status = 0);
};

// Sends the request once, whatever happens, and never answers from memory. Only https is allowed, and file://
// for a picture of the content, or of a folder that the app keeps. The answer comes at the frame's resuming
// point. When the token ends the request, its connection is dropped at once.
Task<Answer> Send(Request request, std::stop_token token = {});

// How many requests have no answer yet.
int CountOpen();
// How many of them go over the network. The others are answered by functions of the app.
int CountCarried();

// Whether there is any network, or hosts that are led elsewhere.
bool IsOnline();

// Takes the network away from all requests that follow, as in a tunnel, and gives it back.
void SetOnline(bool isOnline);

// Leads a host, or with a dot in front all hosts that end so (".services.example"), to a port of this
// machine, where plain http is spoken, or to a function.
// The last call for a host counts. All routes end with the app.
void Route(std::string host, int port);
// The handler is called on the main thread, in a frame after the request.
// It may take its time, or never answer.
void Route(std::string host, std::function<Task<Answer>(Request)> handler);
void Route(std::string host, std::function<Answer(const Request&)> handler);

// What a handler wants to know of an address.
struct Place {
  std::string Scheme, Host;  // in lower case
  std::string Target;        // path and query
};
std::optional<Place> ReadAddress(const std::string& address);

// Carries the requests in place of this machine's network, until the app ends.
class Carrier {
 public:
  virtual ~Carrier() = default;
  virtual Task<Answer> Send(Request request, std::stop_token token) = 0;
  virtual bool IsOnline() = 0;
};
void Use(std::shared_ptr<Carrier> carrier);
}  // namespace Engine::Http
