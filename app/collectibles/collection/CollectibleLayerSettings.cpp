/*
 * Keeps the chosen layer types in the device's preferences as a JSON array of numbers. The first
 * request reads them, with the full list as the default, and saving updates both the preference
 * and the copy in memory.
 */
#include "app/collectibles/collection/CollectibleLayerSettings.h"

#include <boost/json.hpp>

#include "engine/device/Preferences.h"

namespace Corvid {
const CollectibleLayerSettings::LayerTypes CollectibleLayerSettings::FlagsEnabledTypes{
    CollectibleLayerType::Count, CollectibleLayerType::Type,  CollectibleLayerType::Status,
    CollectibleLayerType::Need,  CollectibleLayerType::Boost, CollectibleLayerType::Selection,
    CollectibleLayerType::Remove};
const CollectibleLayerSettings::LayerTypes CollectibleLayerSettings::FlagsDisabledTypes{
    CollectibleLayerType::Selection, CollectibleLayerType::Remove};

// Layer types are stored as an array of their numbers. Any other text holds none.
static std::optional<CollectibleLayerSettings::LayerTypes> ParseLayerTypes(const std::string& text) {
  // With an error code the parser doesn't throw but returns a null value, which the array test
  // then turns away.
  boost::system::error_code error;
  const boost::json::value stored = boost::json::parse(text, error);
  if (!stored.is_array()) return {};
  CollectibleLayerSettings::LayerTypes types;
  for (const boost::json::value& number : stored.get_array()) {
    // One bad element rejects the whole text: "[1, 2.5]" holds none, so the full list applies. An
    // empty array is valid and gives an empty list.
    if (!number.is_int64()) return {};
    types.push_back(CollectibleLayerType(number.get_int64()));
  }
  return types;
}

const CollectibleLayerSettings::LayerTypes& CollectibleLayerSettings::GetCollectibleLayerTypes() {
  if (!layerTypes)
    layerTypes = ParseLayerTypes(Preferences.GetText(LAYERS_ENABLED_KEY)).value_or(FlagsEnabledTypes);
  return *layerTypes;
}

void CollectibleLayerSettings::SaveCollectibleLayerTypes(LayerTypes types) {
  boost::json::array numbers;
  // The stored values are the enum's numbers, so renumbering CollectibleLayerType would change
  // what a saved choice means.
  for (const CollectibleLayerType type : types) numbers.push_back(int(type));
  Preferences.SetText(LAYERS_ENABLED_KEY, boost::json::serialize(numbers));
  layerTypes = std::move(types);
}

void CollectibleLayerSettings::SetAllFlagsEnabled(bool isEnabled) {
  SaveCollectibleLayerTypes(isEnabled ? FlagsEnabledTypes : FlagsDisabledTypes);
}
}  // namespace Corvid
