/*
 * Checks the names of collections and prepares them for use within other text. A name is tested as
 * typed and again without its tags, and the first fault found comes back as a finished sentence
 * from the term table. The length limit is read from the configuration and handed out for the
 * input field; the check itself doesn't test it.
 */
#include "app/social/curated/CollectionNames.h"

#include <fmt/ranges.h>

#include "app/core/config/ConfigManager.h"
#include "app/core/text/CensorshipManager.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
constexpr int DEFAULT_NAME_CHARACTER_LIMIT = 50;
constexpr int CLOSING_REPEATS = 4;  // tags may be left open several times
// The closing noparse tags must come first: while one is open, the tags after it would be shown as
// plain text.
constexpr char CLOSING_TAGS[] =
    "</noparse></noparse></noparse><size=100%></color></i></s></u></b></size></font></style></align></cspace>"
    "</sup></voffset></indent></link></lowercase></uppercase></smallcaps></mark></mspace></nobr><width=100%>"
    "<line-height=100%>";

// The order decides which message the user sees: blank, then a forbidden tag, then bad words. Bad
// words are named together, so two of them, x and y, come out as 'x', 'y'.
static std::optional<std::string> FindFault(const std::string& name) {
  if (Trim(name).empty()) return TermLookup::Get("CuratedCollections/COLLECTION_NAME_INVALID");
  if (const std::optional<std::string> tag = UIUtility::TryGetInvalidRichText(name))
    return TermLookup::Get("CuratedCollections/COLLECTION_NAME_INVALID_TAG_TEMPLATE", "'" + *tag + "'");
  if (const std::vector<std::string> words = CensorshipManager::TryGetBadWords(name); !words.empty())
    return TermLookup::Get("CuratedCollections/COLLECTION_NAME_INAPPROPRIATE_TEMPLATE",
                           fmt::format("'{}'", fmt::join(words, "', '")));
  return std::nullopt;
}

// Tags may hide what the reader sees.
std::optional<std::string> CheckCollectionName(const std::string& collectionName) {
  const std::optional<std::string> fault = FindFault(collectionName);
  // A name made of tags alone isn't blank as typed, and a word split by tags isn't whole. Only
  // this second pass finds them.
  return fault ? fault : FindFault(RichTextExtensions::RemoveHtmlTags(collectionName));
}

// Nothing is cut off: the result is longer than the name. It is for display only and mustn't be
// sent or compared as the name.
std::string TrimCollectionName(const std::string& name) {
  std::string trimmed = EscapeMarkup(name, Markup::Style);
  for (int i = 0; i < CLOSING_REPEATS; ++i) trimmed += CLOSING_TAGS;
  return trimmed;
}

int GetCollectionNameLimit() {
  return ConfigManager::Get(ConfigSection::Config, "CuratedCollectionsNameCharacterLimit",
                            DEFAULT_NAME_CHARACTER_LIMIT);
}
}  // namespace Corvid
