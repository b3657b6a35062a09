// AuthType and LoginType: the kind of account that a user chose, and how a login came about.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(AuthType, None, Venzo, Facebook, Google, Apple)

enum class LoginType {
  None,  // it failed, or the user gave up
  Existing,
  ExistingFromGuest,
  New,
  NewFromGuest,
  ExistingRelogin,  // after the session had expired
};
}  // namespace Corvid
