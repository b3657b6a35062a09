// ModeCollectionController: a collector's trade list or wish list. The user's own is edited among all the
// cards that may be on it, and saved at once; while it is only looked at, a tap takes a card off. Others' are
// read.
#pragma once
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/trade/TradeWishListInitializerData.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class CollectionController;
class EnhanceablePanel;
class LoadingScreenController;

class ModeCollectionView final : public Component {
 public:
  Engine::Event<> OnEdit, OnSave, OnCancel, OnShare;

  void Init(ListSectionType list, bool isLocalUser);
  void SetEditMode(bool isEditing);
  void SetCanSave(bool canSave);

  void OnCreated() override;

 private:
  Ref<Text> title;
  Ref<Button> editButton, shareButton, saveButton, cancelButton;
  bool isEditable = false, isShareable = false;
};

class ModeCollectionController final : public Component {
 public:
  Engine::Event<ModeCollectionController*> Maximized;

  ListSectionType GetModeType() const { return modeType; }
  // A list that is shown alone has the whole screen.
  void Init(std::string ofProfile, bool isAlone);
  void SetMaximized(bool isMaximized);
  void SetInEditMode(bool isEditing);
  bool IsInEditMode() const { return inEditMode; }
  void RefreshCollection(bool retainPosition);
  Task<> SaveAndRefresh(bool retainPosition);

  void OnCreated() override;

 private:
  bool HasChanges() const { return !changes.empty(); }
  CollectionInitializationData GetContext() const;
  int GetSelectedCount(const CollectibleModel& card) const;
  bool IsListed(const CollectibleModel& card) const;
  void RefreshView();

  void OnCardCreated(const Ref<CollectibleController>& card);
  void OnCardSelected(const Ref<CollectibleController>& card, int change, int total);
  Task<bool> SaveData();
  void OnEdit();
  void OnSave() { Forget(SaveAndRefresh(false)); }
  void OnCancel() { SetInEditMode(false); }
  void OnShare();
  void OnMinimize();
  void OnMaximize() { Maximized.Raise(this); }

  ListSectionType modeType = ListSectionType::Tradelist;
  Ref<ModeCollectionView> view;
  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<CollectionController> collectionController;
  Ref<LoadingScreenController> loadingScreen;
  Ref<SceneObject> expandButton;

  std::string profileId;
  bool isLocalUser = false, inEditMode = false, showMaximized = false;
  struct Change {
    std::shared_ptr<CollectibleModel> Card;
    bool IsOn = false;
  };
  OrderedMap<std::string, Change> changes;  // what wasn't saved yet, by card id
};
}  // namespace Corvid
