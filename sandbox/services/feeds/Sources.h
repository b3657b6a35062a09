// Sources: what feeds belong to.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

// The definition that a request names by its id, or by "source" and "source_id".
// Refused when there is no such feed.
json::object AskedFeed(Call& call);
// Whether the feed takes new comments.
bool IsOpen(Call& call, const json::object& definition);
// Adds to a comment the "article" or "journey" that it belongs to.
void AddSource(Call& call, json::object& post);

}  // namespace Sandbox
