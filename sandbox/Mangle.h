// Mangle: spoils a good answer, as a server does whose records have changed behind the app's back.
#pragma once
#include <string>

namespace Sandbox {

// Some of its values are gone, null, of another kind or out of all proportion: always the same for a seed.
std::string Mangle(const std::string& answer, unsigned seed);

}  // namespace Sandbox
