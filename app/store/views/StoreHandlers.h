// Whom the store's views tell of a tap. They never buy or navigate themselves.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct Category;
struct Product;
struct StoreItem;

using PurchaseHandler = Handler<void(std::shared_ptr<StoreItem>)>;
using ProductHandler = Handler<void(const Product&)>;
using CategoryHandler = Handler<void(const Category&)>;

// In place of what the button, if there is one, was given before.
void RewireButton(const Ref<Button>& button, Object* owner, std::function<void()> action);
// The label, if there is one, is shown while there is a text.
void ShowOptionalText(const Ref<Text>& label, const std::string& text);
}  // namespace Corvid
