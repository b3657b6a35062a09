// ProductDeepLinkLookup: the words on a product's buttons, by the host of their link.
#pragma once
#include "app/core/text/TextLookup.h"

namespace Corvid {
// A lookup keeps the language in which it is first asked: make one for each use.
class ProductDeepLinkLookup final : public TextLookup {
  void CreateDictionary() override;
};
}  // namespace Corvid
