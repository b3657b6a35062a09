// CountedPage: one page of a list of the server's.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
template <class TModel>
struct CountedPage {
  std::vector<TModel> Items;
  std::optional<int> Total;  // of the whole list
};
}  // namespace Corvid
