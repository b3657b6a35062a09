// Sources: what feeds belong to.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

// The definition that a request names by its id, or by "source" and "source_id". Refused where there is no
// feed.
json::object AskedFeed(Call& call);
// Whether it takes new comments.
bool IsOpen(Call& call, const json::object& definition);
// Tells a comment's "article" or "journey".
void AddSource(Call& call, json::object& post);

}  // namespace Sandbox
