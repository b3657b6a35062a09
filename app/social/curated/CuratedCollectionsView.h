// CuratedCollectionsView: what stands around a list of curated collections: the way to a new one, the words
// for an empty list, a headline. Its content lists them by whose collections are shown, and what for.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
enum class CuratedCollectionViewMode;

class CuratedCollectionsView final : public Component {
 public:
  Engine::Event<> CreateCollectionSelected;

  // Without a profile everybody's collections are shown.
  void RefreshObjects(CuratedCollectionViewMode mode, const std::string& profileId);
  void SetFilterName(const std::string& filterName);

  void OnCreated() override;

 private:
  using Objects = std::vector<Ref<SceneObject>>;
  const Objects& FindShown(CuratedCollectionViewMode mode, const std::string& profileId) const;
  void OnCreate() { CreateCollectionSelected.Raise(); }

  Ref<Button> createCollectionButton;
  Ref<Text> filterNameText;
  Objects showOnViewOwnCollections, showOnSelectOwnCollection, showOnViewOthersCollections,
      showOnViewAllCollection;
};
}  // namespace Corvid
