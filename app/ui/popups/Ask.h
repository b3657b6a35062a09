// Ask: a popup whose answer is awaited. One always comes: when the popup is refused, cleared or destroyed, it
// is that nobody has answered. Who needs to know asks again at the next occasion.
//
//   const PopupAnswer answer = co_await Ask({.title = title, .confirmText = yes, .cancelText = no});
#pragma once
#include "app/ui/popups/PopupData.h"

namespace Corvid {
enum class PopupAnswer { Unanswered, Dismissed, Confirmed, Cancelled };

// The callbacks in `data` run before the answer comes.
Task<PopupAnswer> Ask(PopupData data);
// Answers which button was pressed, or BESIDE_BUTTONS. None when nobody has answered.
inline constexpr int BESIDE_BUTTONS = -1;
Task<std::optional<int>> Ask(PopupWindowData data);
// Tells of the most severe server error since server-error
// popups were switched off, and waits for "Try again".
Task<> AskToTryAgain();
}  // namespace Corvid
