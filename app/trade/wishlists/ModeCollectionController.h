// ModeCollectionController: a collector's trade list or wish list. The user's own is edited among all the
// cards that may be on it, and saved at once; while it is only looked at, a tap takes a card off. Others' are
// read.
//
// What is picked stays until it is saved or given up, also when the user leaves the screen: the list is being
// edited when they come back.
#pragma once
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/trade/TradeWishListInitializerData.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class CollectibleSelectionController;
class CollectionController;
class EnhanceablePanel;
class LoadingScreenController;

class ModeCollectionView final : public Component {
 public:
  Engine::Event<> OnEdit, OnSave, OnCancel, OnShare;

  void Init(ListSectionType list, bool isLocalUser);
  void SetEditMode(bool isEditing);
  void SetCanSave(bool canSave);
  void SetCanCancel(bool canCancel);

  void OnCreated() override;

 private:
  Ref<Text> title;
  Ref<Button> editButton, shareButton, saveButton, cancelButton;
  bool isEditable = false, isShareable = false;
};

class ModeCollectionController final : public Component {
 public:
  // The user wants to see this list or, if true, to edit it. Whoever shows it opens it.
  Engine::Event<Ref<ModeCollectionController>, bool> Wanted;

  ListSectionType GetModeType() const { return modeType; }
  // A list that is shown alone has the whole screen.
  void Init(std::string ofProfile, bool isAlone);
  void SetMaximized(bool isMaximized);
  // Ends the editing too. False when the user would rather go on with it.
  Task<bool> TryCloseAsync();
  void SetInEditMode(bool isEditing);
  bool IsInEditMode() const { return inEditMode; }
  void RefreshCollection(bool retainPosition);

  void OnCreated() override;

 private:
  struct Change {
    std::shared_ptr<CollectibleModel> Card;
    bool IsOn = false;
    bool WasSent = false;  // so the server may hold it, though that wasn't heard
  };
  using Changes = OrderedMap<std::string, Change>;  // by card id
  struct UnsavedChanges;

  Changes& GetChanges() const;
  bool HasChanges() const { return !GetChanges().empty(); }
  bool IsSaving() const;
  CollectionInitializationData GetContext() const;
  int GetSelectedCount(const CollectibleModel& card) const;
  bool IsListed(const CollectibleModel& card) const;
  void RefreshView();

  void OnCardCreated(const Ref<CollectibleController>& card);
  void OnCardSelected(const Ref<CollectibleController>& card, int change, int total);
  Task<> SaveData(Changes saved);
  Task<> SaveAtOnce(Change change);
  void OnExpand();
  Task<> OnEdit();
  void OnSave();
  void OnSaved(ListSectionType list);
  void OnCancel() { SetInEditMode(false); }
  void OnShare();

  ListSectionType modeType = ListSectionType::Tradelist;
  Ref<ModeCollectionView> view;
  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<CollectionController> collectionController;
  Ref<LoadingScreenController> loadingScreen;
  Ref<Button> expandButton;

  std::string profileId;
  bool isLocalUser = false, inEditMode = false;
  std::shared_ptr<CollectibleSelectionController> selection;  // pages of the collection may show a card twice
};
}  // namespace Corvid
