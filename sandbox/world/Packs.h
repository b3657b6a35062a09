// Packs: the kinds that there are, and those that collectors own unopened.
#pragma once
#include <boost/json/object.hpp>

#include "engine/base/text/DateTime.h"
#include "sandbox/storage/Collection.h"

namespace Sandbox {

// A card is drawn in two steps: first its parallel, by the odds of "parallel_buckets", then any of "card_ids"
// that has this parallel.
inline const Collection PACK_DEFINITIONS{"pack_definitions", {{"card_ids", Kind::List}}};
inline const Collection PACK_INSTANCES{
    "pack_instances", {{"owner_id"}, {"owner_type"}, {"pack_id"}}, {.Owner = "owner_id"}};

boost::json::object NewPack(const std::string& id, std::string_view definition, const std::string& owner,
                            Engine::DateTime now);

}  // namespace Sandbox
