// How a collector's comment gets to a trade: after the community's rules, through the entry popup, to the
// server.
//
//   AskForTradeComment(unsent, [self = Ref(this)](const std::string& text) { if (self) self->Post(text); });
#pragma once
#include <functional>

#include "app/trade/TradeCommentModel.h"

namespace Corvid {
// Asks the user for a comment. The field begins with what didn't get through before.
void AskForTradeComment(std::string start, std::function<void(const std::string&)> submit);

// Posts a comment, and tells whether the trade has it now. A trade that wasn't sent yet takes it along later.
// The user has been told of a failure.
Task<bool> PostTradeComment(TradeCommentModel trade, std::string comment,
                            std::string areCommentsMinimized = {});
}  // namespace Corvid
