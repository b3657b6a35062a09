/*
 * Keeps all choices in one setting as JSON text. Reading parses the whole text and looks up one
 * entry; saving parses it, replaces one entry and writes the whole text back, so the other entries
 * are kept.
 */
#include "app/ui/sorting/SortFilterSettings.h"

#include <boost/json.hpp>

#include "app/core/settings/AppSettings.h"
#include "engine/base/records/FieldTable.h"
#include "engine/base/records/Record.h"

namespace Corvid {

// Choices are stored by screen and owner, then by mode. A text that can't be read counts as nothing.
static boost::json::object LoadAll() {
  const std::optional<Json> stored = ParseJson(AppSettings::collectibleSortFilterSettings.GetValue());
  return stored && stored->is_object() ? stored->get_object() : boost::json::object();
}

// No separator is put in: "deck" becomes "deckmine" or "decknot mine". With another postfix,
// choices already stored would no longer be found.
static std::string ScreenKey(const std::string& screenType, bool mine) {
  return screenType + (mine ? SortFilterSettings::LookingAtMyCollectionPostfix
                            : SortFilterSettings::LookingAtOtherUserCollectionPostfix);
}

std::optional<CategoricalSortFilterDataPreference> SortFilterSettings::GetSortFilterData(
    const std::string& screenType, const std::string& mode, bool mine) const {
  const boost::json::object all = LoadAll();
  const Json* screen = all.if_contains(ScreenKey(screenType, mine));
  // A missing screen or mode, or a screen that is no object, yields no choice.
  const Json* choice = screen && screen->is_object() ? screen->get_object().if_contains(mode) : nullptr;
  return choice ? ReadJson<CategoricalSortFilterDataPreference>(*choice) : std::nullopt;
}

void SortFilterSettings::SaveSortFilterData(const std::string& screenType, const std::string& mode, bool mine,
                                            const CategoricalSortFilterDataPreference& updatedPreference) {
  boost::json::object all = LoadAll();
  Json& screen = all[ScreenKey(screenType, mine)];
  // Indexing adds a missing key as null, which has to become an object before a mode can be filed
  // in it.
  if (!screen.is_object()) screen.emplace_object();
  TableOf<CategoricalSortFilterDataPreference>().Write(&updatedPreference, screen.get_object()[mode]);
  AppSettings::collectibleSortFilterSettings.SetValue(boost::json::serialize(all));
}
}  // namespace Corvid
