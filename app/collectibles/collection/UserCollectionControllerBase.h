// UserCollectionControllerBase: a collector's binder in one of several modes, which a drop-down offers. A
// mode that lists the cards with a flag follows when that flag is changed elsewhere. Screens and pickers
// derive from it, and say which modes there are and how each is set up.
#pragma once
#include <set>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionController;
class PopupDropdown;
struct CollectiblePropertyUpdatedModel;

class UserCollectionControllerBase : public Component {
 public:
  // Opens the binder in the mode with this screen type or at this index.
  // When there is no such mode, it opens in the first one.
  void Initialize(std::string profileId, const std::string& currentCollectionMode);
  void Initialize(std::string profileId, int currentCollectionModeIndex);

  const std::string& GetCurrentProfileId() const { return currentProfileId; }
  const std::string& GetCollectionMode() const { return collectionMode; }  // the mode's screen type

  void OnCreated() override;
  void OnLateFrame() override;

 protected:
  virtual std::vector<CollectionMode> GenerateCollectionModes() = 0;
  virtual CollectionInitializationData GenerateCollectionInitializationData(
      const std::string& screenType) = 0;
  virtual void OnCollectionModeChanged(int index);

  // Empty when there is no mode at that place.
  std::string GetScreenTypeAt(int index) const;

  Ref<CollectionController> collectionController;

 private:
  void SetProfile(std::string profileId);
  void InitTypeOptions(const std::string& currentCollectionMode);
  void InitCollectionController(const std::string& screenType);
  void OnLanguageChanged();
  template <class FlagEvent>
  void FollowFlag(const char* screenType);
  void OnFlagChanged(const CollectiblePropertyUpdatedModel& change);

  Ref<PopupDropdown> typeDropdown;
  Ref<Canvas> canvas;  // its being on tells that the screen is seen; unset: the canvas above this object

  std::string currentProfileId, collectionMode;
  std::vector<CollectionMode> collectionModes;
  // What was changed elsewhere since the list in sight was loaded.
  std::set<std::string> removedCollectibleIds;
  bool hasGainedCollectibles = false;
};
}  // namespace Corvid
