/*
 * Shows the app's languages in a popup with the present one marked, and puts the user's choice
 * into effect. The popup works with positions, so the list of names, the list of states and
 * Terms::GetLanguages() must keep the same order. The choice is stored, given to Terms and
 * announced to the rest of the app.
 */
#include "app/settings/LanguageChoice.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/settings/LanguageChangedEvent.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/ToggleGroupListPopup.h"
#include "engine/base/text/Terms.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// The names stand in the order of the app's languages, of which there may be fewer.
static constexpr const char* LANGUAGE_NAMES[] = {"Settings/LANGUAGE_ENGLISH",
                                                 "Settings/LANGUAGE_GERMAN",
                                                 "Settings/LANGUAGE_SPANISH_SPAIN",
                                                 "Settings/LANGUAGE_SPANISH_MEXICO",
                                                 "Settings/LANGUAGE_FRENCH_FRANCE",
                                                 "Settings/LANGUAGE_ITALIAN",
                                                 "Settings/LANGUAGE_PORTUGUESE_BRAZIL",
                                                 "Settings/LANGUAGE_PORTUGUESE_PORTUGAL",
                                                 "Settings/LANGUAGE_TAGALOG",
                                                 "Settings/LANGUAGE_DANISH",
                                                 "Settings/LANGUAGE_SWEDISH"};

static void UseLanguage(const std::string& language) {
  AppSettings::language.SetValue(language);
  // Read before the switch, as it can't be known afterwards. The event is sent only when Terms
  // really reports another language, so picking the present one again stores it but announces
  // nothing.
  const std::string before = Terms::GetLanguage();
  // The stored value keeps its underscores, while Terms gets spaces: "A_B" is stored as it is and
  // set as "A B".
  Terms::SetLanguage(ReplaceAll(language, "_", " "));
  if (Terms::GetLanguage() != before)
    GlobalEventDispatcher::Dispatch(LanguageChangedEvent{Terms::GetLanguage()});
}

// There is one group, so its states are at the front. With states {false, true, false} the
// position is 1, which gives the second language. When nothing is marked, the language stays as it
// is.
static void HandleLanguageSelected(const ToggleGroupListPopupData& data, bool /*unchanged*/) {
  const std::vector<bool>& states = data.ActiveStates.front();
  const auto chosen = std::ranges::find(states, true);
  if (chosen == states.end()) return;
  const std::string language = Terms::GetLanguages().at(size_t(chosen - states.begin()));
  UseLanguage(language);
  AnalyticsManager::TrackSettingsChangedEvent(AnalyticsConstants::LANGUAGE, ToLower(language));
}

void ChooseLanguage() {
  std::vector<std::string> names;
  std::vector<bool> states;
  for (const std::string& language : Terms::GetLanguages()) {
    // The count of names so far is also the next index. With 3 languages the first 3 names are
    // used; a twelfth language would be left out, as there are 11 names.
    if (names.size() == std::size(LANGUAGE_NAMES)) break;
    names.push_back(TermLookup::Get(LANGUAGE_NAMES[names.size()]));
    states.push_back(language == Terms::GetLanguage());
  }
  // The popup takes a list of groups, hence the extra braces around the one group of names and
  // states.
  PopupManager::Instance()->InstantiateToggleGroupListPopup(
      {.ActiveStates = {states},
       .ToggleGroupTitles = {TermLookup::Get("Settings/LANGUAGES")},
       .ToggleGroupElements = {names},
       .MasterAllToggle = true,
       .OnlyOneActive = true},
      HandleLanguageSelected, {});
}
}  // namespace Corvid
