// HttpPort: answers over HTTP on a port of this machine that nobody else can reach.
#include "sandbox/HttpPort.h"

#include <array>
#include <httplib.h>
#include <poll.h>
#include <set>
#include <stdexcept>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/base/Priority.h"
#include "engine/base/Time.h"

namespace Sandbox {
static std::atomic<int> held = 0;

namespace {
constexpr int KEPT_SECONDS = 60;                // how long an idle connection stays open
constexpr int STALLED_MS = 10000;               // how long a client may pause within a request
constexpr std::size_t LARGEST_BODY = 16 << 20;  // bytes

// There are as many threads as open connections: each connection keeps one while it is open.
class GrowingPool : public httplib::TaskQueue {
 public:
  void enqueue(std::function<void()> job) override {
    const std::lock_guard guard(lock);
    jobs.push_back(std::move(job));
    if (jobs.size() > idle) threads.emplace_back([this] { Work(); });
    wake.notify_one();
  }

  void shutdown() override {
    {
      const std::lock_guard guard(lock);
      isEnding = true;
    }
    wake.notify_all();
    for (std::thread& thread : threads) thread.join();
  }

 private:
  void Work() {
    Engine::Priority::StepBack();
    std::unique_lock guard(lock);
    while (true) {
      ++idle;
      wake.wait(guard, [&] { return !jobs.empty() || isEnding; });
      --idle;
      if (jobs.empty()) return;
      const std::function<void()> job = std::move(jobs.front());
      jobs.pop_front();
      guard.unlock();
      job();
      guard.lock();
    }
  }

  std::mutex lock;
  std::condition_variable wake;
  std::deque<std::function<void()>> jobs;
  std::vector<std::thread> threads;
  std::size_t idle = 0;
  bool isEnding = false;
};

// A connection that can be broken at will, which the library's own can't.
class Connection : public httplib::Stream {
 public:
  explicit Connection(int file) : file(file) {}
  ~Connection() override { ::close(file); }

  // Both sides see the end of the connection at once, and a thread that waits on it goes on.
  void Break() { ::shutdown(file, SHUT_RDWR); }
  bool WaitForRequest() { return Await(POLLIN, KEPT_SECONDS * 1000) && Fill(); }
  // Waits until the client has hung up, or so many seconds are over. They go by the frames, as the app's own
  // waits do: what comes first there comes first here.
  void Wait(double seconds) {
    static constexpr int LOOK_MS = 5;
    const double end = Engine::RealTime() + seconds;
    ++held;
    while (Engine::RealTime() < end && !Await(POLLRDHUP, LOOK_MS)) continue;
    --held;
  }

  bool is_readable() const override { return begin < end || Await(POLLIN, STALLED_MS); }
  bool is_writable() const override { return Await(POLLOUT, STALLED_MS); }
  ssize_t read(char* to, std::size_t size) override {
    if (begin == end && !(Await(POLLIN, STALLED_MS) && Fill())) return -1;
    const std::size_t taken = std::min(size, end - begin);
    std::memcpy(to, buffer.data() + begin, taken);
    begin += taken;
    return static_cast<ssize_t>(taken);
  }
  ssize_t write(const char* from, std::size_t size) override {
    return Await(POLLOUT, STALLED_MS) ? ::send(file, from, size, MSG_NOSIGNAL) : -1;
  }
  void get_remote_ip_and_port(std::string&, int&) const override {}
  void get_local_ip_and_port(std::string&, int&) const override {}
  int socket() const override { return file; }

 private:
  bool Await(short event, int milliseconds) const {
    pollfd waiting{file, event, 0};
    return ::poll(&waiting, 1, milliseconds) > 0;
  }
  bool Fill() {
    const ssize_t got = ::recv(file, buffer.data(), buffer.size(), 0);
    begin = 0;
    end = got > 0 ? static_cast<std::size_t>(got) : 0;
    return got > 0;
  }

  int file;
  std::array<char, 16384> buffer;
  std::size_t begin = 0, end = 0;
};

Request Read(const httplib::Request& from) {
  Request request{from.method, from.get_header_value("Host"), from.target, {}, from.body};
  for (const auto& [name, value] : from.headers) request.Headers.emplace(name, value);
  return request;
}
}  // namespace

class HttpPort::Listener : public httplib::Server {
 public:
  explicit Listener(HttpPort::Handler answer) : answer(std::move(answer)) {
    new_task_queue = [] { return new GrowingPool; };
    set_tcp_nodelay(true);
    set_keep_alive_timeout(KEPT_SECONDS);
    set_keep_alive_max_count(1'000'000);
    set_payload_max_length(LARGEST_BODY);
    const auto handler = [this](const httplib::Request& request, httplib::Response& response) {
      Deliver(this->answer(Read(request)), response);
    };
    Get(".*", handler).Post(".*", handler).Put(".*", handler).Delete(".*", handler);
    Port = bind_to_any_port("127.0.0.1");
    if (Port <= 0) throw std::runtime_error("The sandbox finds no free port on this machine.");
    // The library lets 5 connections wait to be taken. Whoever comes as the sixth tries again after a second.
    ::listen(svr_sock_, SOMAXCONN);
    thread = std::thread([this] { listen_after_bind(); });
    // A stop() that comes before the server runs would pass it by.
    while (!is_running()) std::this_thread::yield();
  }

  ~Listener() override {
    {
      const std::lock_guard guard(lock);
      isEnding = true;
      for (Connection* connection : open) connection->Break();
    }
    stop();
    thread.join();
  }

  int Port = 0;

 private:
  bool process_and_close_socket(int socket) override {
    Connection connection(socket);
    {
      const std::lock_guard guard(lock);
      if (isEnding) return false;
      open.insert(&connection);
    }
    current = &connection;
    const auto simplify = [](httplib::Request& request) {
      // Packing answers would only cost time on the way through one machine.
      request.headers.erase("Accept-Encoding");
      // The library would take forms apart, and refuse large ones.
      request.headers.erase("Content-Type");
    };
    bool isClosed = false;
    while (!isClosed && connection.WaitForRequest())
      if (!process_request(connection, false, isClosed, simplify)) break;
    const std::lock_guard guard(lock);
    open.erase(&connection);
    return true;
  }

  static void Deliver(Answer answer, httplib::Response& response) {
    if (answer.Delay > 0) current->Wait(answer.Delay);
    if (answer.Way == Delivery::Never) current->Wait(INFINITY);
    if (answer.Way == Delivery::Never || answer.Way == Delivery::Lost) return current->Break();
    response.status = answer.Status;
    if (answer.Way == Delivery::Whole) return response.set_content(std::move(answer.Body), answer.MediaType);
    response.set_content_provider(answer.Body.size(), answer.MediaType,
                                  [body = answer.Body](std::size_t, std::size_t, httplib::DataSink& sink) {
                                    sink.write(body.data(), body.size() / 2);
                                    return false;
                                  });
  }

  static thread_local Connection* current;  // the one whose request this thread answers

  const HttpPort::Handler answer;
  std::thread thread;
  std::mutex lock;
  std::set<Connection*> open;
  bool isEnding = false;
};

thread_local Connection* HttpPort::Listener::current = nullptr;

HttpPort::HttpPort(Handler handler) : listener(std::make_unique<Listener>(std::move(handler))) {}
HttpPort::~HttpPort() = default;
int HttpPort::CountHeld() {
  return held;
}
int HttpPort::Number() const {
  return listener->Port;
}

}  // namespace Sandbox
