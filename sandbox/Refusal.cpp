// Refusal: thrown by whatever can't be done as asked. It ends the request, and nothing of it stays.
#include "sandbox/Refusal.h"

namespace Sandbox {
namespace {
int StatusOf(int code) {
  switch (code) {
    case JWT_EXPIRED:
    case REFRESH_JWT_EXPIRED:
    case MAINTENANCE_MODE:
      return 401;
    case FORCE_UPDATE:
      return 403;
    case NOT_FOUND:
      return 404;
    default:
      return 400;
  }
}
}  // namespace

Refusal::Refusal(int code, const std::string& sentence) : Refusal(code, sentence, StatusOf(code)) {}

Refusal::Refusal(int code, const std::string& sentence, int status)
    : std::runtime_error(sentence), Code(code), Status(status) {}

}  // namespace Sandbox
