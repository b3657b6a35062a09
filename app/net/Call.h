// Call and CallPage: one server call in one line. They never throw: whatever happens is in the reply.
//
//   auto reply = co_await Call<PackData>(Asks("packs://packs/find_one"), request, token, "Fetching a pack");
//   if (!reply) co_return ReportFailure(reply);
//   Show(*reply.Data);
//
// Asks, Sets, Adds or Keeps: see Endpoint.h, which tells what becomes of lost and late answers.
// T is the record under the answer's "data"; `Call<>` expects none. `what` names the call in the error that a
// failure logs; a caller that expects refusals, and words them itself, gives none.
// A call is cancelled when its token stops, and when another profile has become current meanwhile.
#pragma once
#include "app/net/Endpoint.h"
#include "app/net/IPagedRequest.h"
#include "app/net/RequestBody.h"
#include "app/net/UntypedReply.h"

namespace Corvid {
struct CallOptions {
  HttpVerb Verb = HttpVerb::Post;
  Corvid::Server Server = Corvid::Server::Brantle;
  std::optional<int> Timeout;  // seconds; unset: the setting's
  // With this, T is the whole answer and not only its "data": for fields beside those, or data that are a
  // list or a map. The older servers always answer so.
  bool Whole = false;
};

namespace Calling {
// Ends early when either token stops.
Task<UntypedReply> Send(Endpoint endpoint, RequestBody body, std::stop_token token,
                        std::stop_token requestToken, std::string what, const CallOptions& options,
                        DataReader reader);

template <class T>
std::shared_ptr<void> ReadData(const Json& json) {
  auto record = std::make_shared<T>();
  return ReadRecord(TableOf<T>(), record.get(), json) ? record : nullptr;
}

template <class T, class Answer = Reply<T>>
Task<Answer> Typed(Task<UntypedReply> sending, int page = 1) {
  UntypedReply untyped = co_await std::move(sending);
  Answer reply;
  if constexpr (!std::is_void_v<T>)
    if (untyped.Data) reply.Data = std::move(*static_cast<T*>(untyped.Data.get()));
  if constexpr (requires { reply.Total; }) {
    reply.Page = page;
    reply.Total = untyped.Count;
  }
  static_cast<ResponseInfo&>(reply) = std::move(untyped);
  co_return reply;
}
}  // namespace Calling

// Makes one call. A GET reads `Call<T>(Asks(name), {}, token, what, {.Verb = HttpVerb::Get})`.
template <class T = void>
Task<Reply<T>> Call(Endpoint endpoint, RequestBody body, std::stop_token token = {}, std::string what = {},
                    const CallOptions& options = {}) {
  DataReader reader = nullptr;
  if constexpr (!std::is_void_v<T>) reader = &Calling::ReadData<T>;
  return Calling::Typed<T>(
      Calling::Send(std::move(endpoint), body, std::move(token), {}, std::move(what), options, reader));
}

// Asks for one page of a list, and also ends when the request's own token stops. The total is the answer's
// "total_count", else its "count".
template <class T, class Paged>
Task<PageReply<T>> CallPage(Endpoint endpoint, const Paged& request, std::stop_token token = {},
                            std::string what = {}, const CallOptions& options = {}) {
  std::stop_token own;
  if constexpr (std::derived_from<Paged, IPagedRequest>) own = request.GetCancellationToken();
  return Calling::Typed<T, PageReply<T>>(
      Calling::Send(std::move(endpoint), request, std::move(token), std::move(own), std::move(what), options,
                    &Calling::ReadData<T>),
      request.Page);
}

// Whether a change was made after all, though no answer told. `look` searches for what it left behind.
//
//   if (!co_await WasDone(reply, [=] { return HasPost(text); })) co_return ReportFailure(reply);
Task<bool> WasDone(ResponseInfo reply, std::function<Task<bool>()> look);
}  // namespace Corvid
