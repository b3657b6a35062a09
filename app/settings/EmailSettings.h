// The account's e-mail address, and whether the maker may write to it.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// Lets the user enter another address. Somebody whose address is confirmed by now is only told so.
Task<> ChangeEmail();
// Posts the choice, and tells the user when that fails. False when the choice isn't changed.
Task<bool> PostEmailOptInChoice(bool isEmailOptedIn);
}  // namespace Corvid
