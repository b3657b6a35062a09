// Mails: what the maker writes to a collector. Some bring a reward or lead somewhere.
#pragma once
#include <boost/json/object.hpp>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// The "status" of a mail is "opened" once it is read. It has a "claimed_at" once its reward was taken.
inline const Collection MAILS{
    "mails",
    {{"profile_id"}, {"status"}, {"created_at", Kind::Time}, {"claimed_at", Kind::Time}},
    {.Owner = "profile_id"}};

// The definition has "title" and "message", and perhaps "redeemable" and "deeplinks".
boost::json::object NewMail(const std::string& id, const std::string& receiver,
                            boost::json::object definition, Engine::DateTime at);

}  // namespace Sandbox
