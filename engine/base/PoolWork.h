// For whoever drives the frames and wants to know when the app has come to rest.
#pragma once

namespace Engine {
// Whether a job waits for the worker pool, runs there, or has an answer that no frame has taken yet.
bool IsPoolWorking();
// Whether the next frame takes something that another thread has finished.
bool HasDelivered();
}  // namespace Engine
