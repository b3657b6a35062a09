/*
 * Fills the lookup that gives a button its words by the host of its link. CreateDictionary goes
 * through a fixed table of hosts and terms, translates each term and stores the resulting words
 * under the host. Since words and not terms are stored, a later change of language doesn't reach a
 * dictionary that is already filled.
 */
#include "app/store/views/ProductDeepLinkLookup.h"

#include "app/core/text/TermLookup.h"

namespace Corvid {
// To support another host, add a pair with a term that TermLookup can translate. A host listed
// twice would keep the words of its later pair.
void ProductDeepLinkLookup::CreateDictionary() {
  // Hosts may share a term: "store", "currencystore" and "product" all get the words of
  // "NavMenu/STORE". The last two keys, "http" and "https", are the schemes of web links rather
  // than hosts.
  static constexpr std::pair<const char*, const char*> TERMS[] = {{"collection", "NavMenu/COLLECTION"},
                                                                  {"sets", "Sets/SET"},
                                                                  {"store", "NavMenu/STORE"},
                                                                  {"currencystore", "NavMenu/STORE"},
                                                                  {"product", "NavMenu/STORE"},
                                                                  {"fusion", "NavMenu/FUSION"},
                                                                  {"trade", "NavMenu/TRADES"},
                                                                  {"tradefeed", "Social/Fan Feed"},
                                                                  {"news", "NavMenu/NEWS"},
                                                                  {"article", "Common/Article"},
                                                                  {"wheel", "NavMenu/WHEEL"},
                                                                  {"claim", "NavMenu/CLAIMS"},
                                                                  {"inbox", "NavMenu/NOTIFICATIONS"},
                                                                  {"missions", "NavMenu/MISSIONS"},
                                                                  {"home", "NavMenu/HOME"},
                                                                  {"awards", "NavMenu/AWARDS"},
                                                                  {"profile", "ProfileMenu/PROFILE"},
                                                                  {"contests", "NavMenu/CONTESTS"},
                                                                  {"trophies", "NavMenu/TROPHIES"},
                                                                  {"ads", "Common/GET_FREE_CURRENCY"},
                                                                  {"campaigns", "NavMenu/EVENTS"},
                                                                  {"http", "Common/GO_TO_URL"},
                                                                  {"https", "Common/GO_TO_URL"}};
  // For "trade" this stores the translation of "NavMenu/TRADES", looked up at this moment.
  for (const auto& [host, term] : TERMS) textToTranslationDictionary[host] = TermLookup::Get(term);
}
}  // namespace Corvid
