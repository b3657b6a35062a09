// ArticleDeepLinkTextLookup: what the button of a link says that brings no text of its own.
#pragma once
#include "app/core/text/TextLookup.h"

namespace Corvid {
class ArticleDeepLinkTextLookup final : public TextLookup {
 public:
  std::string GetText(std::string_view link);

 private:
  void CreateDictionary() override;
};
}  // namespace Corvid
