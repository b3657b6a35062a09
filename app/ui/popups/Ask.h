// Ask: a popup whose answer is awaited. One always comes, also when the popup is refused, cleared or
// destroyed.
//
//   const PopupAnswer answer = co_await Ask({.title = title, .confirmText = yes, .cancelText = no});
#pragma once
#include "app/ui/popups/PopupData.h"

namespace Corvid {
enum class PopupAnswer { Dismissed, Confirmed, Cancelled };

// The data's own callbacks run before the answer comes.
Task<PopupAnswer> Ask(PopupData data);
// Which button was pressed; none when it was dismissed.
Task<std::optional<int>> Ask(PopupWindowData data);
// Tells of the most severe server error since those popups were switched off, and waits for "Try again".
Task<> AskToTryAgain();
}  // namespace Corvid
