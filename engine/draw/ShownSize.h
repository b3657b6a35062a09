// ShownSize: from which of a picture's sizes a frame takes its pixels.
#pragma once

namespace Engine {
struct Batch;
class Surface;

// Answers 0 for the whole picture, 1 for half its width and height, and so on. Where a look reads it in a way
// of its own, that is 0.
int FindShownSize(const Batch& batch, const Surface& picture);
}  // namespace Engine
