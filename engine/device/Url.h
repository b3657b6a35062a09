// Url: the parts of an address, as the network reads them.
#pragma once
#include <memory>
#include <string>

namespace Engine::Http {
class Url {
 public:
  // Escapes blanks and letters beyond ASCII. An address with a user or a password in it isn't valid.
  explicit Url(const std::string& text);

  bool IsValid() const { return isValid; }
  std::string Scheme() const;  // in lower case, as the host
  std::string Host() const;
  std::string Target() const;  // path and query
  std::string Text() const;

  void LeadTo(int localPort);

 private:
  std::string Part(int which) const;

  std::shared_ptr<void> parts;
  bool isValid;
};
}  // namespace Engine::Http
