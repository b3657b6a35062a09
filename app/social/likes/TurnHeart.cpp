#include "app/social/likes/TurnHeart.h"

#include "engine/base/OnExit.h"

namespace Corvid {
Task<> TurnHeart(std::string id, bool liked, std::function<void(bool)> show,
                 std::function<Task<bool>(bool)> send) {
  static std::map<std::string, bool> wished;  // of what the server is being told
  show(liked);
  if (!wished.insert_or_assign(id, liked).second) co_return;  // the call on its way sees to it
  const OnExit done([&] { wished.erase(id); });
  for (bool stored = !liked; stored != wished.at(id); stored = !stored)
    if (!co_await send(!stored).Or(false)) co_return show(stored);
  show(wished.at(id));  // what was fetched meanwhile may tell of the time before
}
}  // namespace Corvid
