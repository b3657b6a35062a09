// IValidator: one of the checks that every answer passes.
#pragma once
#include "app/net/ResponseInfo.h"

namespace Corvid {
class CorvidWebRequest;

class IValidator : public std::enable_shared_from_this<IValidator> {
 public:
  using Request = std::shared_ptr<const CorvidWebRequest>;

  virtual ~IValidator() = default;
  virtual void Initialize() {}
  virtual Task<ValidationResponse> ValidateAsync(Request request, std::optional<Response> body) = 0;
};
}  // namespace Corvid
