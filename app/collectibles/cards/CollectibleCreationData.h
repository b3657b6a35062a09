// CollectibleCreationData: how one card is to be shown. Screens compare two to tell whether a shown card has
// to be built anew.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/core/tasks/TaskUtility.h"

namespace Corvid {
class LayeredScene;

BOOST_DEFINE_ENUM_CLASS(TemplateType, UITemplate, MeshTemplate, UIFrontTemplate, UIBackTemplate)
BOOST_DEFINE_ENUM_CLASS(TemplateSize, Small, Normal)
BOOST_DEFINE_ENUM_CLASS(CollectibleLayerType, Count, Type, Status, Need, Boost, Selection, Remove)
// Single: a card is chosen or not, and no count is shown.
BOOST_DEFINE_ENUM_CLASS(CollectibleSelectionMode, Default, Single)

// How the loading of a whole card, or of one face, ended.
struct CardLoadResult {
  bool Success = true;
  std::vector<std::string> Errors;

  static CardLoadResult Cancelled() { return {false, {"Cancelled"}}; }
  bool operator==(const CardLoadResult&) const = default;
};

struct CollectibleCreationData {
  TemplateType Type = TemplateType::UITemplate;
  TemplateSize Size = TemplateSize::Small;
  bool AllowRotation = false;  // the card gets a back, and can be flipped
  bool CanInteract = true;
  bool ShowNotOwned = false;  // the card is veiled when the user has no copy
  std::vector<CollectibleLayerType> LayerTypes;
  bool AlwaysShowMyCount = false;  // counts the user's copies in place of the owner's
  std::optional<int> SelectionInstanceLimit;
  std::optional<int> SelectionOverrideLimit;
  CollectibleSelectionMode SelectionMode = CollectibleSelectionMode::Default;
  bool GenerateCelebrationFx = false;
  bool UseDefaultCelebration = false;
  Ref<LayeredScene> CelebrationScene;
  // A view also waits for this before it counts as loaded. It takes no part in comparing.
  std::shared_ptr<Completion<TaskResult>> TaskCompletionSource;

  static CollectibleCreationData Default() { return {}; }
  static CollectibleCreationData Normal() { return {.Size = TemplateSize::Normal}; }
  static CollectibleCreationData DefaultTypeLayer() { return {.LayerTypes = {CollectibleLayerType::Type}}; }

  bool operator==(const CollectibleCreationData& other) const;
  std::string ToString() const;
};
}  // namespace Corvid
