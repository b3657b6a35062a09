// Frame: the stations of a frame that belong to tasks. Only the loop calls them.
#pragma once
#include <chrono>

namespace Engine::Frame {
// Finished transfers and jobs, unless the time before this frame was enough for them, then timers and frame
// waits.
void ResumeWaiting();
// Takes answers between two frames, so that those which come in meanwhile needn't wait for the next frame.
void TakeAnswersUntil(std::chrono::steady_clock::time_point end);
// For a loop that sleeps. The first answers the seconds until a wait is due, 0 when one is for the next
// frame. The second names who is told, on whatever thread, of answers that come meanwhile. Answers that wait
// already are told of at once.
double GetSecondsToNextWait();
void TellOfAnswers(void (*listener)());
void RunPosted();        // the queue of posted actions
void ResumeFrameEnds();  // who awaits FrameEnd()
int EndAllWaits();       // the app ends: everything that waits is unwound; tells how many there were
void Reopen();           // ready for another start within the same process
}  // namespace Engine::Frame
