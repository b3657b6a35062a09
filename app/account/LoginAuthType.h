// LoginAuthType: the kind of an account.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
// Anonymous is a guest, GDPR an account that was erased.
enum class LoginAuthType { Unknown = -1, Venzo, Facebook, Twitter, Google, Apple, Anonymous, GDPR };
BOOST_DESCRIBE_ENUM(LoginAuthType, Unknown, Venzo, Facebook, Twitter, Google, Apple, Anonymous, GDPR)
}  // namespace Corvid
