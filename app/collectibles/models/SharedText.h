// SharedText: a text that never changes, kept once however many hold it. Any thread may make and drop one.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class SharedText {
 public:
  SharedText() = default;
  explicit SharedText(std::string_view text);

  std::string_view Get() const { return kept ? std::string_view(*kept) : std::string_view(); }

 private:
  std::shared_ptr<const std::string> kept;
};
}  // namespace Corvid
