// AdClip: the short film that stands for an advertisement.
#pragma once
#include <string>

namespace Sandbox {
// An MP4 file, which is drawn when it is first asked for.
const std::string& GetAdClip();
}  // namespace Sandbox
