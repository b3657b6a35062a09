// FindMade: WasDone for whoever goes on with what the change has made. Empty when its answer came, when it
// wasn't done, or when that can't be told.
//
//   if (const Post sent = co_await FindMade<Post>(reply, [=] { return FindNewest(text); })) co_return sent;
#pragma once
#include "app/net/Call.h"

namespace Corvid {
template <class T>
Task<bool> KeepFound(Task<T> looking, std::shared_ptr<T> found) {
  *found = co_await looking;
  co_return bool(*found);
}

template <class T>
Task<T> FindMade(ResponseInfo reply, std::function<Task<T>()> look) {
  const auto found = std::make_shared<T>();
  co_await WasDone(std::move(reply), [=] { return KeepFound(look(), found); });
  co_return *found;
}
}  // namespace Corvid
