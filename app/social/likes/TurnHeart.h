// TurnHeart: a like that the user sees at once, and that is taken back when the server refuses. The server is
// told one thing at a time; of several taps the last counts.
//
//   co_await TurnHeart(id, !wasLiked, [=](bool liked) { post->SetLiked(liked); },
//                      [=](bool liked) { return Send(id, liked); });
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// `id` is that of the liked thing. `show` may be told the same state again.
Task<> TurnHeart(std::string id, bool liked, std::function<void(bool)> show,
                 std::function<Task<bool>(bool)> send);
}  // namespace Corvid
