// Json: any JSON value, in the sender's key order. Include <boost/json.hpp> (or the full PCH) where one is
// built.
#pragma once
#include <boost/json/fwd.hpp>

namespace Engine {
using Json = boost::json::value;
}
