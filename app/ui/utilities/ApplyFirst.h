// ApplyFirst: a change that the user sees at once, and that is taken back when the server doesn't accept it.
// Await it in a manager's method, so that it ends also when the screen is gone.
//
//   co_await ApplyFirst([=] { post->SetLiked(true); }, [=] { return SendLike(post); },
//                       [=] { post->SetLiked(false); });
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// True when the change stands.
inline Task<bool> ApplyFirst(std::function<void()> change, std::function<Task<bool>()> send,
                             std::function<void()> undo) {
  change();
  const bool isAccepted = co_await send().Or(false);
  if (!isAccepted) undo();
  co_return isAccepted;
}
}  // namespace Corvid
