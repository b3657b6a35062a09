// World: the sample data that every file starts with, and the facts from which its pictures are drawn.
#pragma once
#include "sandbox/Assets.h"

namespace Sandbox {

class Documents;

namespace World {

// The user to sign in with.
inline constexpr const char* USER_NAME = "Marlow";
inline constexpr const char* USER_PASSWORD = "Marlow123";
// Nobody can sign up with an address in this domain.
inline constexpr const char* BLOCKED_DOMAIN = "blocked.example";

// Brings the sample data in the file up to date. What users own stays.
void Seed(Documents& documents);

// May be called from any thread, and needs no database.
const ArtCatalogue& Art();

}  // namespace World
}  // namespace Sandbox
