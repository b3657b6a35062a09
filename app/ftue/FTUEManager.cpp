/*
 * Builds the texts, icons and card groups of the first-run pages at startup, and again whenever
 * the language changes. The whole list is replaced each time, so a reference to a single page
 * mustn't be kept across a change of language.
 */
#include "app/ftue/FTUEManager.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/text/Terms.h"

namespace Corvid {
FTUEManager::FTUEManager() {
  Listen(Terms::LanguageChanged, &FTUEManager::BuildPages);
}

Task<bool> FTUEManager::StartupAsync() {
  BuildPages();
  co_return true;
}

void FTUEManager::BuildPages() {
  using enum FtuePageType;
  // Looks the term up at once: the pages hold finished text, which is why a new language needs a
  // rebuild.
  const auto say = [](const char* term) { return TermLookup::Get(term); };
  pages = {
      {say("FTUE/FLOW1_PAGE1_TITLE"), say("FTUE/FLOW1_PAGE1_BODY"), {}, "welcome", FirstPage},
      {say("FTUE/FLOW1_PAGE2_TITLE"), say("FTUE/FLOW1_PAGE2_BODY"), {"COLLECTION"}, "collect", FtuePage},
      {say("FTUE/FLOW1_PAGE3_TITLE"),
       say("FTUE/FLOW1_PAGE3_BODY"),
       {"MISSIONS", "WHEEL", "FUSION"},
       "play",
       FtuePage},
      {say("FTUE/FLOW1_PAGE4_TITLE"), say("FTUE/FLOW1_PAGE4_BODY"), {"TRADE"}, "trade", FinalPage},
      {"", "", {}, "login", LoginSelection},
  };
}
}  // namespace Corvid
