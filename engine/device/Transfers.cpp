/*
 * Runs HTTP requests on one worker thread with a libcurl multi handle. Start and Abort queue their
 * orders under the mutex and wake the worker. The worker takes the queues, lets libcurl proceed,
 * reports what has finished and sleeps until something happens. Open transfers belong to the
 * worker until the destructor has joined it, and the finished function is called on the worker's
 * thread.
 */
#include "engine/device/Transfers.h"

#include <curl/curl.h>

#include "engine/base/text/Text.h"

namespace Engine::Http {
static constexpr long MOST_CONNECTIONS = 16;  // to one host
static constexpr long MOST_KEPT = 64;         // to all, while nothing uses them
static constexpr long OLDEST_IDLE = 30;       // seconds; an older connection may be closing just now

static void* MakeSet() {
  // Being static, this starts libcurl once for the process. The result is kept, so after a failure
  // later calls throw as well.
  static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
  if (ready != CURLE_OK) throw std::runtime_error("The network can't be used: libcurl doesn't start.");
  CURLM* set = curl_multi_init();
  curl_multi_setopt(set, CURLMOPT_MAX_HOST_CONNECTIONS, MOST_CONNECTIONS);
  curl_multi_setopt(set, CURLMOPT_MAXCONNECTS, MOST_KEPT);
  return set;
}

// One request with its libcurl handle. libcurl holds pointers to this object and to the body
// inside order, so the object can't be copied or moved, and order stays constant for its whole
// life.
class Transfers::Transfer {
 public:
  Transfer(CURLM* all, Order given) : Number(given.Number), all(all), order(std::move(given)) {
    SetWay();
    SetVerb();
    SetHeaders();
    curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Transfer::Take);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(handle, CURLOPT_PREREQFUNCTION, &Transfer::MaySend);
    curl_easy_setopt(handle, CURLOPT_PREREQDATA, this);
    curl_multi_add_handle(all, handle);
  }
  Transfer(const Transfer&) = delete;
  ~Transfer() {
    // The handle leaves the set before it is cleaned up, and the header list goes last because the
    // handle refers to it.
    curl_multi_remove_handle(all, handle);
    curl_easy_cleanup(handle);
    curl_slist_free_all(headers);
  }

  Answer Finish(CURLcode code) {
    long status = 0;
    char *address = nullptr, *type = nullptr;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(handle, CURLINFO_CONTENT_TYPE, &type);
    curl_easy_getinfo(handle, CURLINFO_EFFECTIVE_URL, &address);
    Answer answer = Read(code, int(status));
    // A local request reports the address that was asked for, not the URL that was really used.
    // The strings from libcurl belong to the handle, so they are copied here while it exists.
    answer.Address = IsLocal() || !address ? order.What.Address : address;
    if (type) answer.Type = type;
    return answer;
  }

  const std::uint64_t Number;

 private:
  bool IsLocal() const { return !order.LocalHost.empty(); }
  bool HasHeader(std::string_view name) const {
    return std::ranges::any_of(order.What.Headers,
                               [name](const auto& header) { return SameText(header.first, name); });
  }

  void SetWay() {
    const double seconds = order.What.Timeout > 0 ? order.What.Timeout : Request().Timeout;
    curl_easy_setopt(handle, CURLOPT_URL, order.Url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, IsLocal() ? "http" : "https");
    // libcurl takes 0 as no limit, so a tiny timeout such as 0.0002 seconds is raised from 0 to 1
    // millisecond. The cap of a million seconds gives 1,000,000,000 milliseconds, which fits a
    // long of 32 bits.
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, std::max(1L, std::lround(std::min(seconds, 1e6) * 1000)));
    curl_easy_setopt(handle, CURLOPT_MAXAGE_CONN, OLDEST_IDLE);
    // Keeps libcurl from using signals for timeouts, which don't go well with several threads.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // an abort never waits for a slow name server
    if (IsLocal()) {
      curl_easy_setopt(handle, CURLOPT_PROXY, "");
      return;
    }
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");
    // Only a plain GET follows redirects: headers and bodies are meant for one server alone.
    if (order.What.Verb != "GET" || !order.What.Headers.empty()) return;
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, MOST_REDIRECTS);
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
  }

  void SetVerb() {
    const std::string& verb = order.What.Verb;
    const std::string& body = order.What.Body;
    // The custom verb below changes just the word that is sent. Without this, libcurl would wait
    // for a body that an answer to HEAD doesn't have.
    if (verb == "HEAD") curl_easy_setopt(handle, CURLOPT_NOBODY, 1L);
    // A POST or PUT without a body still sends its length of 0, while a DELETE sends a body if it
    // has one.
    const bool wantsBody = verb != "GET" && verb != "HEAD" && verb != "DELETE";
    if (wantsBody || !body.empty()) {
      // The explicit size lets a body contain zero bytes. libcurl doesn't copy the body, it reads
      // it from order.
      curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
      curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body.c_str());
    }
    // Needed after the body was set, as that alone would make the request a POST.
    curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, verb.c_str());
  }

  void SetHeaders() {
    AddHeader("Expect:");  // without a value: not sent, though the library would
    if (IsLocal() && !HasHeader("Host")) AddHeader("Host: " + order.LocalHost);
    if (!HasHeader("Content-Type")) AddHeader("Content-Type: " + order.What.BodyType);
    // libcurl leaves out a header written as "Name:", and sends it without a value when it is
    // written as "Name;".
    for (const auto& [name, value] : order.What.Headers)
      AddHeader(value.empty() ? name + ";" : name + ": " + value);
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
  }
  void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }

  static std::size_t Take(const char* bytes, std::size_t, std::size_t count, void* to) {
    auto* self = static_cast<Transfer*>(to);
    // Checked before appending, so bytes don't grow beyond Largest. With a limit of 10 and 8 bytes
    // held, 2 more are taken and 3 more end the transfer.
    self->isTooLarge = self->bytes.size() + count > self->order.What.Largest;
    if (self->isTooLarge) return CURL_WRITEFUNC_ERROR;
    self->bytes.append(bytes, count);
    if (self->order.What.Heard) *self->order.What.Heard = RealTime();
    return count;
  }

  // Stops a second attempt. When a kept connection breaks before the answer begins, the library would send
  // the request once more, though the server may have done what it asks for.
  static int MaySend(void* self, char*, char*, int, int) {
    auto* transfer = static_cast<Transfer*>(self);
    long redirects = 0;
    curl_easy_getinfo(transfer->handle, CURLINFO_REDIRECT_COUNT, &redirects);
    // A first request compares 0 > 0 and goes out, and the one after a redirect compares 1 > 1 and
    // goes out too. A repetition without a redirect compares 1 > 0 and is aborted.
    transfer->isRepeated = transfer->sent++ > redirects;
    return transfer->isRepeated ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
  }

  Answer Read(CURLcode code, int status) {
    if (code == CURLE_OK) return Answer::Of(status, std::move(bytes));
    // The two flags are asked first, since libcurl's code tells merely that a callback gave up,
    // not why.
    if (isTooLarge) return Answer::Failed(Result::TooLarge, "the answer is too large", status);
    if (isRepeated) return Answer::Failed(Result::NoConnection, "the connection was lost");
    // A status means that an answer had begun. A timeout counts as no connection even then.
    if (status != 0 && code != CURLE_OPERATION_TIMEDOUT)
      return Answer::Failed(Result::Unreadable, "the answer was cut off or spoilt", status);
    return Answer::Failed(Result::NoConnection, curl_easy_strerror(code));
  }

  CURLM* const all;
  CURL* const handle = curl_easy_init();
  const Order order;
  curl_slist* headers = nullptr;
  std::string bytes;
  long sent = 0;
  bool isTooLarge = false, isRepeated = false;
};

Transfers::Transfers(Finished finished) : finished(std::move(finished)), all(MakeSet()) {}

// The worker must have ended before open is cleared, and the transfers must be gone before the set
// is, because each removes itself from it. Requests still open at that point end without a call of
// finished.
Transfers::~Transfers() {
  {
    const std::lock_guard lock(mutex);
    isEnding = true;
  }
  curl_multi_wakeup(all);
  if (thread.joinable()) thread.join();
  open.clear();
  curl_multi_cleanup(all);
}

void Transfers::Start(Order order) {
  {
    const std::lock_guard lock(mutex);
    started.push_back(std::move(order));
  }
  // The worker begins with the first order. The thread member isn't guarded by the mutex, so calls
  // of Start must not overlap.
  if (!thread.joinable()) thread = std::thread([this] { Work(); });
  // A wake-up sent while the worker isn't waiting makes its next poll return at once, so an order
  // queued just before the poll doesn't lie there.
  curl_multi_wakeup(all);
}

void Transfers::Abort(std::uint64_t number) {
  {
    const std::lock_guard lock(mutex);
    aborted.push_back(number);
  }
  curl_multi_wakeup(all);
}

void Transfers::Work() {
  // In milliseconds; whatever happens ends a wait earlier. Only a request that waited for a free connection
  // may be overlooked by the library, until somebody looks again.
  static constexpr int LONGEST_REST = 60'000, LONGEST_WAIT = 500;
  while (TakeOrders()) {
    int running = 0;
    curl_multi_perform(all, &running);
    TellFinished();
    curl_multi_poll(all, nullptr, 0, open.empty() ? LONGEST_REST : LONGEST_WAIT, nullptr);
  }
}

bool Transfers::TakeOrders() {
  std::vector<Order> starting;
  std::vector<std::uint64_t> ending;
  {
    const std::lock_guard lock(mutex);
    if (isEnding) return false;
    // The queues are emptied under the lock and worked off without it, so callers don't wait while
    // transfers are set up.
    starting = std::exchange(started, {});
    ending = std::exchange(aborted, {});
  }
  for (Order& order : starting) {
    const std::uint64_t number = order.Number;
    open.emplace(number, std::make_unique<Transfer>(all, std::move(order)));
  }
  // Aborts come after starts, so an order that was queued and aborted in the same round is dropped
  // before anything is sent. A number that has already finished is simply not found.
  for (const std::uint64_t number : ending) open.erase(number);
  return true;
}

void Transfers::TellFinished() {
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(all, &left)) {
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    // Copied because erase destroys the transfer. Removing its handle also invalidates the
    // message, so the result is read before that.
    const std::uint64_t number = transfer->Number;
    finished(number, transfer->Finish(message->data.result));
    open.erase(number);
  }
}
}  // namespace Engine::Http
