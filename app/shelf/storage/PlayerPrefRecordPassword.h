// PlayerPrefRecordPassword: a stored text that is kept enciphered. Ready for passwords that older versions
// have stored.
#pragma once
#include "app/Corvid.h"
#include "app/core/storage/PlayerPrefRecord.h"

namespace Corvid {
class PlayerPrefRecordPassword : private PlayerPrefRecord<std::string> {
 public:
  using PlayerPrefRecord::Clear;
  using PlayerPrefRecord::Exists;
  using PlayerPrefRecord::PlayerPrefRecord;

  // A text that was stored in the clear is enciphered as it is first read.
  std::string GetValue() const;
  void SetValue(const std::string& value) const;
};
}  // namespace Corvid
