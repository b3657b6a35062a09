// Frame: the stations of a frame that belong to tasks. Only the loop calls them.
#pragma once
#include <chrono>

namespace Engine::Frame {
void ResumeWaiting();  // finished transfers and jobs, timers, frame waits, in this order
// Between two frames: what comes in meanwhile needn't wait for the next one.
void TakeAnswersUntil(std::chrono::steady_clock::time_point end);
// For a loop that sleeps: the seconds until a wait is due, 0 when one is for the next frame; and who is to be
// told, on whatever thread, of answers that come meanwhile. What waits already is told of at once.
double GetSecondsToNextWait();
void TellOfAnswers(void (*listener)());
void RunPosted();        // the queue of posted actions
void ResumeFrameEnds();  // who awaits FrameEnd()
int EndAllWaits();       // the app ends: everything that waits is unwound; tells how many there were
void Reopen();           // ready for another start within the same process
}  // namespace Engine::Frame
