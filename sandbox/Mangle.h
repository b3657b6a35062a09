// Mangle: spoils a good answer, as a server does whose records have changed behind the app's back.
#pragma once
#include <string>

namespace Sandbox {

// Some of the answer's values are gone, null, of another kind or out of all proportion. The same seed always
// gives the same result.
std::string Mangle(const std::string& answer, unsigned seed);

}  // namespace Sandbox
