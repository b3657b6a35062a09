// For whoever drives the frames and wants to know when the app has come to rest.
#pragma once

namespace Engine {
// Whether a job waits for the worker pool, or runs there.
bool IsPoolWorking();
}  // namespace Engine
