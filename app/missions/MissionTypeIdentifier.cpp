/*
 * Finds the words for a mission's go button from its deep link. GetText fills the dictionary of
 * the base lookup with translated terms, cuts the argument off the link and looks up what is left,
 * with the caller's default handed along.
 */
#include "app/missions/MissionTypeIdentifier.h"

#include "app/core/text/TermLookup.h"
#include "app/routes/DeepLinkManager.h"

namespace Corvid {
void MissionTypeIdentifier::CreateDictionary() {
  static constexpr std::pair<const char*, const char*> TERMS[] = {
      {"collection", "Missions/GO_SHARE"},    {"store", "Missions/GO_COLLECT"},
      {"fusion", "Missions/GO_FUSE"},         {"trade", "Missions/GO_TRADE"},
      {"wheel", "Missions/GO_SPIN"},          {"news", "Missions/GO_COMMENT"},
      {"home", "Missions/VIEW_HOME"},         {"tradefeed", "Missions/VIEW_TRADEFEED"},
      {"sets", "Missions/VIEW_SETS"},         {"profile", "Missions/VIEW_PROFILE"},
      {"trophies", "Missions/VIEW_TROPHIES"}, {"contests", "Missions/VIEW_CONTESTS"}};
  for (const auto& [host, term] : TERMS) textToTranslationDictionary[host] = TermLookup::Get(term);
}

std::string MissionTypeIdentifier::GetText(std::string_view link, std::string defaultValue) {
  // Filled anew on each call, since the dictionary keeps translated words and not terms: a change
  // of language shows the next time.
  CreateDictionary();
  return TextLookup::GetText(DeepLinkManager::GetDeepLinkWithoutArgument(link), std::move(defaultValue));
}
}  // namespace Corvid
