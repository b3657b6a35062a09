/*
 * Keeps the app's texts by term and language and answers them translated, in the form for a number
 * or filled in. A language is an index shared by the name list, the code list and each term's
 * texts. Load reads the languages before the texts, because TextsFrom sizes each term by them, and
 * chooses the present language last. Translate, Plural, Raw and Has find their text through Look.
 * The forms of a text lie in one raw string, which TextOfForm cuts apart at the marks. All this
 * state is global and has no lock.
 */
#include "engine/base/text/Terms.h"

#include <algorithm>
#include <boost/json.hpp>
#include <fmt/format.h>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <unicode/locid.h>
#include <unicode/plurrule.h>

#include "engine/base/Log.h"
#include "engine/base/records/AuthoredJson.h"

namespace Engine::Terms {
namespace {
struct Form {
  std::string_view Name, Rule;  // ours, and ICU's name for when it applies
};
constexpr Form FORMS[] = {{"Zero", "zero"}, {"One", "one"},   {"Two", "two"},
                          {"Few", "few"},   {"Many", "many"}, {"Plural", "other"}};
// Every mark begins like this, so finding it again also finds where a form's text ends.
constexpr std::string_view ANY_MARK = "[tlp_";

// Both lists must stay equally long and in the same order, since one index serves both.
std::vector<std::string> languages, codes;
std::size_t present = 0;
// Each term's raw texts in the order of the languages, empty where a language lacks one.
std::map<std::string, std::vector<std::string>, std::less<>> terms;

std::string Mark(std::string_view form) {
  return fmt::format("{}{}]", ANY_MARK, form);
}

bool IsForm(std::string_view name) {
  return std::ranges::find(FORMS, name, &Form::Name) != std::end(FORMS);
}

std::optional<std::size_t> IndexOf(std::string_view language) {
  const auto found = std::ranges::find_if(languages, [&](auto& name) { return SameText(name, language); });
  return found == languages.end() ? std::nullopt : std::optional(std::size_t(found - languages.begin()));
}

std::size_t Chosen(std::string_view language) {
  return language.empty() ? present : IndexOf(language).value_or(present);
}

struct Found {
  // A view into terms, so it must not be kept across a Load or a Replace.
  std::string_view Raw;
  // The language that the text is really in, which may be the first instead of the one asked for.
  // Plural needs it to choose the form by the right rules.
  std::size_t Language = 0;
};

// A term that a language lacks is shown in the first language.
Found Look(std::string_view term, std::size_t language) {
  // The language must be a valid index, as the texts are read without a check. An unknown term
  // gives an empty Raw.
  const auto found = terms.find(term);
  if (found == terms.end()) return {};
  const auto& texts = found->second;
  const std::size_t spoken = texts[language].empty() ? 0 : language;
  return {texts[spoken], spoken};
}

// In "[tlp_One]{VALUE} card[tlp_Plural]{VALUE} cards", "One" gives "{VALUE} card". A form without
// a mark gives nothing, which differs from a form with an empty text.
std::optional<std::string> TextOfForm(std::string_view raw, std::string_view form) {
  const auto mark = Find(raw, Mark(form));
  if (!mark) return {};
  const auto next = Find(raw, ANY_MARK, mark->End);
  return std::string(raw.substr(mark->End, next ? next->Begin - mark->End : std::string_view::npos));
}

// In English, 1 gives "one" and so "One", and 5 gives "other" and so "Plural". Without rules from
// ICU the name stays empty, matches no form and ends as "Plural" too.
std::string_view FormFor(std::int64_t number, std::size_t language) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::PluralRules> rules(
      icu::PluralRules::forLocale(icu::Locale(codes[language].c_str()), error));
  std::string rule;
  if (rules) rules->select(double(number)).toUTF8String(rule);
  const auto form = std::ranges::find(FORMS, rule, &Form::Rule);
  return form == std::end(FORMS) ? "Plural" : form->Name;
}

// A term is written as a text, or as an object with a text for each form: { "One": …, "Plural": … }.
std::string RawFrom(const Json& authored) {
  if (authored.is_string()) return std::string(authored.get_string());
  std::string raw;
  for (const auto& [form, text] : authored.as_object()) {
    if (!IsForm(form))
      throw std::runtime_error(fmt::format("'{}' is no language and no form", std::string_view(form)));
    raw += Mark(form) + std::string(text.as_string());
  }
  return raw;
}

std::vector<std::string> TextsFrom(const Json& authored) {
  std::vector<std::string> texts(languages.size());
  const auto* byLanguage = authored.if_object();
  // The first key decides: if it names a language, all the others must too, or the term is
  // refused. Otherwise the whole value belongs to the first language, so there must be at least
  // one, which Load sees to.
  if (!byLanguage || byLanguage->empty() || !IndexOf(byLanguage->begin()->key())) {
    texts[0] = RawFrom(authored);
    return texts;
  }
  for (const auto& [language, text] : *byLanguage) {
    const auto index = IndexOf(language);
    if (!index)
      throw std::runtime_error(fmt::format("languages.json doesn't name '{}'", std::string_view(language)));
    texts[*index] = RawFrom(text);
  }
  return texts;
}

void LoadSection(const std::filesystem::path& file, const std::string& section) {
  const Json authored = ReadAuthored(file);
  for (const auto& [name, text] : authored.as_object()) {
    const std::string term = fmt::format("{}/{}", section, std::string_view(name));
    // Caught for each term, so a bad one doesn't cost the rest of its file.
    try {
      terms[term] = TextsFrom(text);
    } catch (const std::exception& error) {
      terms.erase(term);
      Log(LogLevel::Error,
          fmt::format("{}: the term {} can't be read: {}", file.string(), term, error.what()));
    }
  }
}

void LoadLanguages(const std::filesystem::path& file) {
  const Json authored = ReadAuthored(file);
  for (const auto& [name, code] : authored.as_object()) {
    // The code goes first: as_string throws if the value is no string, and then neither list has
    // grown.
    codes.emplace_back(code.as_string());
    languages.emplace_back(name);
  }
}

// Raises no LanguageChanged: SetLanguage does so itself, and Load switches without it.
void Speak(std::size_t language) {
  present = language;
  Culture::Use(Culture::Of(codes[language]));
}

// One file that can't be read costs no more than its own texts.
template <class Action>
void Logged(Action action) {
  try {
    action();
  } catch (const std::exception& error) {
    Log(LogLevel::Error, fmt::format("Texts are missing: {}", error.what()));
  }
}
}  // namespace

void Load(const std::filesystem::path& folder) {
  terms.clear();
  languages.clear();
  codes.clear();
  Logged([&] { LoadLanguages(folder / "languages.json"); });
  // Texts need a first language to fall back on, even when languages.json can't be read.
  if (languages.empty()) languages = {"English"}, codes = {"en"};
  Logged([&] {
    // A directory is walked in no fixed order. The set sorts the paths, so files load alike each
    // time, and where two define the same term, the later path wins.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".json" && entry.path() != folder / "languages.json")
        files.insert(entry.path());
    for (const auto& file : files) {
      // A file Shop/Offers.json gets the section "Shop/Offers", with forward slashes on every
      // platform.
      const std::string section = file.lexically_relative(folder).replace_extension().generic_string();
      // Its own Logged, since the outer one would end the loop at the first file that fails.
      Logged([&] { LoadSection(file, section); });
    }
  });
  Speak(IndexOf(GetDeviceLanguage()).value_or(0));
}

std::string Translate(std::string_view term, std::string_view language) {
  const std::string_view raw = Look(term, Chosen(language)).Raw;
  // The marks rule the order here: with forms, the one for many is the answer, and a text without
  // marks comes back whole. Forms that lack "Plural" give what stands before the first mark.
  if (const auto many = TextOfForm(raw, "Plural")) return *many;
  const auto mark = Find(raw, ANY_MARK);
  return std::string(raw.substr(0, mark ? mark->Begin : std::string_view::npos));
}

std::string Plural(std::string_view term, std::int64_t number) {
  const auto [raw, language] = Look(term, present);
  if (raw.empty()) return {};
  std::optional<std::string> text;
  // Asked for by hand, because the rules of many languages, English among them, have no form of
  // their own for 0.
  if (number == 0) text = TextOfForm(raw, "Zero");
  if (!text) text = TextOfForm(raw, FormFor(number, language));
  // A missing form falls back to the one for many: without "One", 1 takes the "Plural" text.
  return ReplaceAll(text ? *text : Translate(term), "{VALUE}", std::to_string(number));
}

std::string Raw(std::string_view term, std::string_view language) {
  return std::string(Look(term, Chosen(language)).Raw);
}

bool Has(std::string_view term) {
  // Also true when just the first language has the term.
  return !Look(term, present).Raw.empty();
}

std::vector<std::string> All() {
  std::vector<std::string> names;
  for (const auto& [name, texts] : terms) names.push_back(name);
  return names;
}

void Replace(std::string_view term, std::string_view language, std::string_view raw) {
  const auto index = IndexOf(language);
  if (!index)
    return Log(LogLevel::Warning,
               fmt::format("No text can be set in '{}': the app doesn't speak it", language));
  auto& texts = terms[std::string(term)];
  // A new term starts without texts, so it needs a place for each language before one is set.
  texts.resize(languages.size());
  texts[*index] = raw;
}

std::string GetLanguage() {
  return languages.empty() ? "" : languages[present];
}

std::string GetLanguageCode() {
  return codes.empty() ? "" : codes[present];
}

void SetLanguage(std::string_view language) {
  const auto index = IndexOf(language);
  if (!index) return Log(LogLevel::Warning, fmt::format("The app doesn't speak '{}'", language));
  if (*index == present) return;
  // Comes before the event, so that listeners already find the new language and culture.
  Speak(*index);
  LanguageChanged.Raise();
}

const std::vector<std::string>& GetLanguages() {
  return languages;
}

std::string GetDeviceLanguage() {
  const icu::Locale& device = icu::Locale::getDefault();
  std::string near;
  for (std::size_t i = 0; i < languages.size(); ++i) {
    const icu::Locale spoken(codes[i].c_str());
    if (std::string_view(spoken.getLanguage()) != device.getLanguage()) continue;
    // The same country wins at once, otherwise the first entry with the same language: a device
    // set to de_AT takes de_DE if de_AT isn't offered.
    if (std::string_view(spoken.getCountry()) == device.getCountry()) return languages[i];
    if (near.empty()) near = languages[i];
  }
  return near;
}

std::string NameDeviceLanguage() {
  std::string name = GetDeviceLanguage();
  if (!name.empty()) return name;
  icu::UnicodeString inEnglish;
  return icu::Locale::getDefault()
      .getDisplayLanguage(icu::Locale::getEnglish(), inEnglish)
      .toUTF8String(name);
}

std::string Finished(std::string_view term, const FormatArguments& arguments) {
  const std::string text = Translate(Choose ? Choose(term) : std::string(term));
  // A missing text shows as the term that was asked for, not the one from Choose.
  if (text.empty()) return std::string(term);
  // Without arguments or Finish the text skips Format, so its braces stay as written and "{{"
  // isn't shortened.
  return Finish ? Finish(text, arguments) : arguments.empty() ? text : Format(text, arguments);
}
}  // namespace Engine::Terms
