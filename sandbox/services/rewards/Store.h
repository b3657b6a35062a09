// SellItem: the sale of a store's item for coins, gems or nothing, also where another service asks for it.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

// Answers the grant, the cost, and how often the acting collector has bought the item by now.
json::object SellItem(Call& call, const std::string& product, const std::string& item);

}  // namespace Sandbox
