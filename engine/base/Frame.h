// Frame: the stations of a frame that belong to tasks. Only the loop calls them.
#pragma once
#include <chrono>

namespace Engine::Frame {
void ResumeWaiting();  // finished transfers and jobs, timers, frame waits, in this order
// Between two frames: what comes in meanwhile needn't wait for the next one.
void TakeAnswersUntil(std::chrono::steady_clock::time_point end);
void RunPosted();        // the queue of posted actions
void ResumeFrameEnds();  // who awaits FrameEnd()
int EndAllWaits();       // the app ends: everything that waits is unwound; tells how many there were
void Reopen();           // ready for another start within the same process
}  // namespace Engine::Frame
