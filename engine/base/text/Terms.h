// Terms: the app's texts in all its languages. On the main thread.
//
// Each file of content/terms/ is a section: Store.json holds the terms "Store/…". A text alone is English;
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
// Reads a folder of such files in place of what was there, and begins in the device's language. What can't be
// read is logged, the rest still counts.
void Load(const std::filesystem::path& folder);

// In the present language or a given one, else in the first: empty when there is no such term. Of a text with
// forms, the one for many.
std::string Translate(std::string_view term, std::string_view language = {});
// The form that goes with the number, which takes the place of {VALUE}.
std::string Plural(std::string_view term, std::int64_t number);
// With all its forms, each behind its mark: "[tlp_One]{VALUE} card[tlp_Plural]{VALUE} cards".
std::string Raw(std::string_view term, std::string_view language = {});
bool Has(std::string_view term);
std::vector<std::string> All();
// Gives a term another raw text, in memory.
void Replace(std::string_view term, std::string_view language, std::string_view raw);

// By their names: "English". One that the app doesn't speak changes nothing.
std::string GetLanguage();
std::string GetLanguageCode();  // "en"
void SetLanguage(std::string_view language);
const std::vector<std::string>& GetLanguages();
// Empty when the app doesn't speak it.
std::string GetDeviceLanguage();
// Spoken or not: "French".
std::string NameDeviceLanguage();

inline Event<> LanguageChanged;

// What a widget shows for a term: its translation, with the arguments filled in.
std::string Finished(std::string_view term, const FormatArguments& arguments);
// Takes over the filling in, for all widgets.
inline std::function<std::string(const std::string& text, const FormatArguments& arguments)> Finish;
}  // namespace Engine::Terms
