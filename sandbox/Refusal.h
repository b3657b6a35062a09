// Refusal: thrown by whatever can't be done as asked. It ends the request, and nothing of it stays.
#pragma once
#include <stdexcept>
#include <string>

namespace Sandbox {

// Codes that several services share. Each service names its own beside them.
enum Code {
  MODEL_VALIDATION = 10001,
  JWT_EXPIRED = 10004,
  NOT_FOUND = 10005,
  REFRESH_JWT_EXPIRED = 10006,
  MAINTENANCE_MODE = 10007,
  MISSING_FIELD = 10012,
  FORCE_UPDATE = 10013,
};

struct Refusal : std::runtime_error {
  // Give a whole sentence, since some of them are shown to users. Some features search for theirs.
  Refusal(int code, const std::string& sentence);
  Refusal(int code, const std::string& sentence, int status);

  int Code;    // 0: none
  int Status;  // of HTTP: unless told otherwise, the one that the code stands for
};

}  // namespace Sandbox
