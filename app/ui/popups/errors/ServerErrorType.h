// What kind of server error the user is told of, and the news that they are.
#pragma once
#include <string>

namespace Corvid {
// In rising severity. UNANSWERED: what the user did may have gone through,
// and trying again would do it twice.
enum class ServerErrorType { GENERAL_ERROR, NO_INTERNET, UNDER_MAINTENANCE, CLOCK_ERROR, UNANSWERED };

struct ServerErrorMessage {
  ServerErrorType Type = ServerErrorType::GENERAL_ERROR;
  std::string Text;  // for the log: the popup has words of its own for each kind

  bool operator==(const ServerErrorMessage&) const = default;
};

// Raised when a server-error popup is shown, or asked for again while it shows.
struct ErrorPopupEvent {};
}  // namespace Corvid
