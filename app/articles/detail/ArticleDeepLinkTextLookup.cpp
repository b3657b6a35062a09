/*
 * Finds the button text for a deep link by its target. CreateDictionary fills the table of the
 * base class with translated texts, and GetText looks the link up there once its argument is cut
 * off.
 */
#include "app/articles/detail/ArticleDeepLinkTextLookup.h"

#include "app/core/text/TermLookup.h"
#include "app/routes/DeepLinkManager.h"

namespace Corvid {
std::string ArticleDeepLinkTextLookup::GetText(std::string_view link) {
  // The argument has to go first, as the keys below are bare names such as "product".
  return TextLookup::GetText(DeepLinkManager::GetDeepLinkWithoutArgument(link),
                             TermLookup::Get("Common/VIEW"));
}

void ArticleDeepLinkTextLookup::CreateDictionary() {
  const std::pair<const char*, const char*> terms[] = {
      {"collection", "News/VIEW_COLLECTION"}, {"store", "News/VIEW_STORE"},
      {"product", "News/VIEW_STORE"},         {"currencystore", "News/VIEW_STORE"},
      {"fusion", "News/VIEW_FUSION"},         {"missions", "News/VIEW_MISSIONS"},
      {"wheel", "News/VIEW_WHEEL"},           {"inbox", "News/VIEW_INBOX"},
      {"claim", "News/VIEW_INBOX"},           {"sets", "News/VIEW_SETS"},
      {"awards", "News/VIEW_AWARDS"},         {"profile", "News/VIEW_PROFILE"}};
  // Translated when the table is filled, not at each lookup. Several names share a text: "store",
  // "product" and "currencystore" all get News/VIEW_STORE.
  for (const auto& [host, term] : terms) textToTranslationDictionary[host] = TermLookup::Get(term);
}
}  // namespace Corvid
