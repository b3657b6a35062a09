/*
 * Turns named sort and filter definitions into rows for the sort and filter model, and collects
 * filter values for a request. Names without a definition are dropped, but rows keep the index of
 * their name as key, so a key leads back to the list it came from.
 */
#include "app/ui/sorting/SortFilterHelper.h"

#include <boost/json.hpp>

#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/core/text/StringAndParams.h"
#include "app/core/text/TermLookup.h"
#include "engine/base/text/Terms.h"

namespace Corvid {

// The English label may be a term. Otherwise the server's own translation counts, where it has sent one.
static std::string InUsersLanguage(const LabelDTO& label) {
  if (TermLookup::HasTranslation(label.English)) return TermLookup::Get(label.English);
  const std::string language = Terms::GetLanguageCode();
  const std::string sent = language == "de" ? label.German : language == "es" ? label.Spanish : "";
  return sent.empty() ? label.English : sent;
}

std::vector<SortData> SortFilterHelper::ParseSortData(const std::optional<std::string>& defaultSort,
                                                      const std::vector<std::string>& sorts,
                                                      const Resolver<SortDTO>& resolver) {
  std::vector<SortData> rows;
  // With three names of which the second is unknown, the keys are 0 and 2.
  for (int key = 0; key < std::ssize(sorts); ++key) {
    const SortDTO* sort = resolver(sorts[size_t(key)]);
    if (!sort) continue;
    const std::string& label = sort->Label.English;
    // The name is the translated text while the default is matched by the English label, so the
    // two may differ.
    rows.push_back(
        {key, TranslatedTerm(label).GetFinalText(), label == defaultSort, InUsersLanguage(sort->Label)});
  }
  return rows;
}

std::vector<FilterData> SortFilterHelper::ParseFilterData(const std::vector<std::string>& defaultFilters,
                                                          const std::vector<std::string>& filters,
                                                          const Resolver<FilterDTO>& resolver) {
  std::vector<FilterData> rows;
  for (int key = 0; key < std::ssize(filters); ++key) {
    const FilterDTO* filter = resolver(filters[size_t(key)]);
    if (!filter) continue;
    // The sub-key starts at 0 again for each filter, so only key and sub-key together tell an
    // option apart.
    for (int subKey = 0; const FilterOptionDTO& option : filter->FilterOptions) {
      const std::string& label = option.OptionLabel.English;
      rows.push_back({key, subKey++, label, std::ranges::count(defaultFilters, label) > 0,
                      InUsersLanguage(option.OptionLabel)});
    }
  }
  return rows;
}

void SortFilterHelper::AddFilter(OrderedMap<std::string, Json>& currentFilters, const std::string& filter,
                                 const Json& value) {
  auto [entry, isNew] = currentFilters.try_emplace(ToLower(filter), value);
  if (isNew) return;
  Json& values = entry.value();
  // With 1 under a name, adding 2 gives [1, 2] and adding 3 gives [1, 2, 3]. A first value that is
  // already an array is extended, not nested.
  if (!values.is_array()) values = boost::json::array(1, values);
  values.get_array().push_back(value);
}
}  // namespace Corvid
