// How a collector's comment gets to a trade: after the community's rules, through the entry popup, to the
// server.
//
//   AskForTradeComment(unsent, [self = Ref(this)](const std::string& text) { if (self) self->Post(text); });
#pragma once
#include <functional>

#include "app/trade/TradeCommentModel.h"

namespace Corvid {
// Begins with a text that didn't get through before.
void AskForTradeComment(std::string start, std::function<void(const std::string&)> submit);

// Whether the trade has it now. One that wasn't sent yet takes it along later. Of a failure the user has been
// told.
Task<bool> PostTradeComment(TradeCommentModel trade, std::string comment,
                            std::string areCommentsMinimized = {});
}  // namespace Corvid
