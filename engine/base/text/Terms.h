// Terms: the app's texts in all its languages. On the main thread.
//
// Each file of content/texts/ is a section: Store.json holds the terms "Store/…". A text alone is English;
// languages stand side by side, and so do the forms of a text that goes with a number:
//
//   { "ADD": "Add",
//     "OWNED": { "English": "Owned", "German": "Im Besitz" },
//     "CARDS": { "English": { "One": "{VALUE} card", "Plural": "{VALUE} cards" } } }
//
// languages.json beside them names the languages, in the order users choose from, with their codes.
#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/text/Format.h"

namespace Engine::Terms {
// Reads a folder of such files in place of the terms that were there, and begins in the device's language. A
// file that can't be read is logged, and the rest still counts.
void Load(const std::filesystem::path& folder);

// The term in the present language or a given one, and otherwise in the first. Empty when there is no such
// term. Of a text with forms, this is the form for many.
std::string Translate(std::string_view term, std::string_view language = {});
// The form of the term that goes with the number. The number takes the place of {VALUE} in it.
std::string Plural(std::string_view term, std::int64_t number);
// The term with all its forms, each behind its mark: "[tlp_One]{VALUE} card[tlp_Plural]{VALUE} cards".
std::string Raw(std::string_view term, std::string_view language = {});
bool Has(std::string_view term);
std::vector<std::string> All();
// Gives a term another raw text, in memory only.
void Replace(std::string_view term, std::string_view language, std::string_view raw);

// Languages go by their names: "English". Setting one that the app doesn't speak changes nothing.
std::string GetLanguage();
std::string GetLanguageCode();  // "en"
void SetLanguage(std::string_view language);
const std::vector<std::string>& GetLanguages();
// Empty when the app doesn't speak the device's language.
std::string GetDeviceLanguage();
// The name of the device's language ("French"), whether the app speaks it or not.
std::string NameDeviceLanguage();

inline Event<> LanguageChanged;

// What a widget shows for a term: the translation, with the arguments filled in.
std::string Finished(std::string_view term, const FormatArguments& arguments);
// When this is set, widgets show the term that it names for theirs.
inline std::function<std::string(std::string_view term)> Choose;
// When this is set, it fills in the arguments for all widgets.
inline std::function<std::string(const std::string& text, const FormatArguments& arguments)> Finish;
}  // namespace Engine::Terms
