#include "app/shelf/storage/PlayerPrefRecordPassword.h"

#include "app/shelf/storage/StringEncrypt.h"

namespace Corvid {
static const PlayerPrefRecord<bool> HasBeenEncrypted("password_encryption_occured");

// All records share one flag, so it alone doesn't prove that the text of this record is enciphered.
std::string PlayerPrefRecordPassword::GetValue() const {
  const std::string stored = PlayerPrefRecord::GetValue();
  if (!Exists()) return stored;
  if (HasBeenEncrypted.GetValue())
    if (const std::optional<std::string> plain = StringEncrypt::TryDecrypt(stored)) return *plain;
  SetValue(stored);
  return stored;
}

void PlayerPrefRecordPassword::SetValue(const std::string& value) const {
  HasBeenEncrypted.SetValue(true);
  PlayerPrefRecord::SetValue(StringEncrypt::Encrypt(value));
}
}  // namespace Corvid
