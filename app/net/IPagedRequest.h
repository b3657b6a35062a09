// IPagedRequest: a request as a list sees it, which asks for one page after another.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class IPagedRequest {
 public:
  virtual ~IPagedRequest() = default;

  virtual int GetPage() const = 0;  // from 1
  virtual void SetPage(int page) = 0;
  virtual int GetPageCount() const = 0;  // items on a page
  virtual std::stop_token GetCancellationToken() const = 0;
  virtual void SetCancellationToken(std::stop_token token) = 0;
  // A request of the same kind with the same values.
  virtual std::shared_ptr<IPagedRequest> ShallowCopy() const = 0;
};
}  // namespace Corvid
