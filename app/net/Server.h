// Server and HttpVerb: where a request goes, and how.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
// The generations of the backend. Endpoints of the current one, Brantle, read "service://path"; those of the
// older two are plain paths.
enum class Server { Legacy, Qev, Brantle };
BOOST_DESCRIBE_ENUM(Server, Legacy, Qev, Brantle)

enum class HttpVerb { None = -1, Create, Delete, Get, Head, Post, Put };
BOOST_DESCRIBE_ENUM(HttpVerb, None, Create, Delete, Get, Head, Post, Put)
}  // namespace Corvid
