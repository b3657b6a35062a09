/*
 * Turns term keys into text in two steps: FilterKey picks the edition's own term or the plain one,
 * then WithGameTerms fills named placeholders from "Game/" terms. Both depend on editionPrefix,
 * which Init sets and a Loop::AfterManagers callback clears; while it is empty, plain keys are
 * used.
 */
#include "app/core/text/TermLookup.h"

#include "app/core/text/Placeholders.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/Loop.h"

namespace Corvid {
static std::string editionPrefix;
static const bool termLookupJoined = Loop::AfterManagers([] { editionPrefix.clear(); });

// The edition's words may be made of each other, but not without end.
static std::string WithGameTerms(std::string_view text, int depth = 0) {
  static constexpr int DEEPEST = 8;
  return ExpandPlaceholders(text, [depth](std::string_view name) -> std::optional<std::string> {
    const std::string word = Terms::Translate(TermLookup::FilterKey(fmt::format("Game/{}", name)));
    // A name with no Game term, such as the 0 of "{0}", gets no replacement here, so that the Get
    // with arguments can still format it. The depth test ends terms that name each other in a
    // circle.
    if (word.empty() || depth == DEEPEST) return std::nullopt;
    return WithGameTerms(word, depth + 1);
  });
}

void TermLookup::Init(std::string locPrefix) {
  editionPrefix = std::move(locPrefix);
}

std::string TermLookup::FilterKey(std::string_view key) {
  const std::string own = editionPrefix + std::string(key);
  // The edition's term counts only if the plain one exists too, which is why HasTranslation can
  // ask for the plain key alone.
  return Terms::Has(own) && Terms::Has(key) ? own : std::string(key);
}

bool TermLookup::HasTranslation(std::string_view key) {
  return Terms::Has(key);
}

std::string TermLookup::Get(std::string_view key) {
  return WithGameTerms(Terms::Translate(FilterKey(key)));
}

std::string TermLookup::GetPlural(std::string_view key, std::int64_t paramValue) {
  return WithGameTerms(Terms::Plural(FilterKey(key), paramValue));
}

std::string TermLookup::GetPossesive(std::string_view keyWithS, std::string_view keyNoS,
                                     const std::string& paramValue) {
  return paramValue + Get(paramValue.ends_with('S') ? keyWithS : keyNoS);
}

// Cuts from behind the form's marker to the next marker: in "[tlp_One]coin[tlp_Plural]coins", One
// starts at 9 and the next marker at 13, which leaves "coin". A text with no markers comes back
// whole.
std::string TermLookupHelpers::GetByPluralType(std::string_view key, PluralType form) {
  const std::string text = Terms::Raw(key);
  const std::optional<TextRange> marker = Find(text, "[tlp_" + EnumName(form) + "]");
  const size_t start = marker ? marker->End : 0;
  const std::optional<TextRange> next = start < text.size() ? Find(text, "[tlp_", start + 1) : std::nullopt;
  return text.substr(start, next ? next->Begin - start : text.npos);
}
}  // namespace Corvid
