// TinyServer: keeps what it is sent, word for word, and answers with raw text, right or wrong.
#pragma once
#include <arpa/inet.h>
#include <atomic>
#include <functional>
#include <mutex>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

// Listens on a loopback port picked by the system, with one thread that accepts and one per
// connection. A connection's thread gathers bytes until a request is whole, stores it under the
// mutex, sends what the callback returns and goes on to the next request. The callback runs on
// those threads, so calls for different connections can overlap.
class TinyServer {
 public:
  // What to send back; empty: nothing, though the connection stays open. "CLOSE" at the end closes it.
  using Answering = std::function<std::string(const std::string& request)>;

  // The port stays 0 in the zeroed address, so bind takes a free one and getsockname reads back
  // which.
  explicit TinyServer(Answering answer) : answer(std::move(answer)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    ::bind(door, reinterpret_cast<sockaddr*>(&place), size);
    ::listen(door, 100);
    ::getsockname(door, reinterpret_cast<sockaddr*>(&place), &size);
    Port = ntohs(place.sin_port);
    doorman = std::thread([this] { Welcome(); });
  }
  ~TinyServer() {
    ::shutdown(door, SHUT_RDWR);
    // Joined first, so that guests and threads no longer change while they are walked. Shutting a
    // guest down wakes its blocked recv, and closing waits for the joins so that no thread still
    // uses the descriptor.
    doorman.join();
    for (const int guest : guests) ::shutdown(guest, SHUT_RDWR);
    for (std::thread& thread : threads) thread.join();
    for (const int guest : guests) ::close(guest);
    ::close(door);
  }

  std::vector<std::string> Requests() {
    const std::lock_guard lock(mutex);
    return requests;
  }

  int Port = 0;
  std::atomic<int> Connections = 0, Left = 0;  // opened in all; closed by the other side

 private:
  void Welcome() {
    for (int guest; (guest = ::accept(door, nullptr, nullptr)) >= 0;) {
      ++Connections;
      guests.push_back(guest);
      threads.emplace_back([this, guest] { Serve(guest); });
    }
  }

  void Serve(int guest) {
    std::string text;
    for (char bytes[4096]; true;) {
      const ssize_t count = ::recv(guest, bytes, sizeof bytes, 0);
      if (count <= 0) break;
      text.append(bytes, std::size_t(count));
      if (!IsWhole(text)) continue;
      {
        // The lock ends before the callback runs, so the callback may call Requests() itself.
        const std::lock_guard lock(mutex);
        requests.push_back(text);
      }
      std::string reply = answer(std::exchange(text, {}));
      const bool closes = reply.ends_with("CLOSE");
      if (closes) reply.resize(reply.size() - 5);
      for (std::size_t sent = 0; sent < reply.size();) {
        const ssize_t part = ::send(guest, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
        if (part <= 0) break;
        sent += std::size_t(part);
      }
      if (closes) return void(::shutdown(guest, SHUT_RDWR));
    }
    ++Left;
  }

  static bool IsWhole(const std::string& text) {
    static constexpr std::string_view LENGTH = "Content-Length: ";
    const std::size_t end = text.find("\r\n\r\n"), length = text.find(LENGTH);
    if (end == text.npos) return false;
    // Without the header, length is npos and so greater than end. With the blank line at 40 and a
    // length of 5, 49 bytes are needed.
    return length > end || text.size() >= end + 4 + std::stoul(text.substr(length + LENGTH.size()));
  }

  const Answering answer;
  const int door = ::socket(AF_INET, SOCK_STREAM, 0);
  std::mutex mutex;
  std::vector<std::string> requests;
  std::vector<int> guests;
  std::vector<std::thread> threads;
  std::thread doorman;
};
