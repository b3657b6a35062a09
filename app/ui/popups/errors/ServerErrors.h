// From what a call answered to the kind of error that the user is told of, its words, and a line for the log.
#pragma once
#include "app/Corvid.h"
#include "app/ui/popups/PopupData.h"
#include "app/ui/popups/errors/ServerErrorType.h"

namespace Corvid {
struct Response;
struct ResponseInfo;

// The backend's own refusal. None if the answer isn't one.
std::optional<ServerErrorMessage> GetVenzoErrorMessage(const Response& response);
// Judges by the transfer alone, not by what the backend says.
ServerErrorMessage GetGeneralErrorMessage(const ResponseInfo& result);
// The backend's own refusal if there is one, otherwise the general error.
ServerErrorMessage GetErrorMessage(const ResponseInfo& result);
ServerErrorMessage GetErrorMessage(const Response& response);
// Of what failed just now, for whoever has no answer to go by.
ServerErrorType GetLatestErrorType();

// The title and the message that the user reads.
PopupData WordsFor(ServerErrorType type);

// Whether the one time stamp in a body lies more than two minutes ahead of the device's clock.
bool IsTimestampInvalid(std::string_view json);
}  // namespace Corvid
