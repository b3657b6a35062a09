// CollectionView: what is seen of a collection: a carousel with a list of cards for each category, the strip
// that jumps between them, search, and the buttons. It holds no cards and asks no server.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/scrollbars/PreviewScrollbar.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionListController;
class HighlightToggle;
class ReleaseScrollbar;
class RoosterItem;
class ScrollCell;
class Searchbar;
class SnapScrollCell;
class SnapScrollView;

class CollectionView final : public Component {
 public:
  using List = Ref<CollectionListController>;

  // These carry the category's index. A few lists take turns to show all categories.
  Engine::Event<const List&, int> CategoryCreated, CategoryRemoved, CategorySelected, CategoryDeselected;
  Engine::Event<> FlipEvent, SortFilterEvent, ToggleFlagsEvent;
  Engine::Event<std::string> SearchEvent;

  // Makes a page for each category. Without any, a text says that there are no cards.
  void Init(std::vector<PreviewScrollbar::NodeData> categoryNodeData, int startIndex);
  // For when the categories didn't come: a mark shows in place of the pages.
  void ShowFailure() { failureMark.Show(); }
  void Clear();
  void ClearSearch();

  // The lists that show a category now, each with its index.
  std::vector<std::pair<List, int>> GetLists() const;
  void DestroyCollectibles();
  void Refresh(bool keepScrollPosition);
  // The category's list asks the server again, and so do those beside it, which may hold the same cards.
  // False when no list shows the category.
  bool RefreshCategory(int categoryIndex, const std::stop_token& token);

  void SetCategoryText(std::string text);
  void SetSortFilterChoice(std::string sortName, int filterCount);
  void SetIsSearch(bool value);
  void SetFlipButtonInteractable(bool interactable);
  void SetToggleFlagsButtonInteractable(bool interactable);
  void RotateFlipButtonImage();
  void SwapToggleFlags(bool flagsOn);

  void OnCreated() override;

 private:
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void OnCellSelected(const Ref<SnapScrollCell>& cell, int index, int displayIndex);
  void OnCellDeselected(const Ref<SnapScrollCell>& cell, int index, int displayIndex);
  void ShowCollectibleCount();
  void OnQuickScroll(int index);
  void OnFlipClicked();

  Ref<SnapScrollView> categoryScrollView;
  Ref<SceneObject> categoryTab;  // what is shown with the category's name
  Ref<Text> categoryText, countText, sortNameText;
  Ref<Button> flipButton, sortFilterButton, toggleFlagsButton;
  Ref<SceneObject> flipImage, toggledOnImage, toggledOffImage;
  Ref<Searchbar> searchbar;
  Ref<PreviewScrollbar> scrollbar;
  Ref<ReleaseScrollbar> verticalScrollbar;  // the selected list borrows it
  Ref<RoosterItem> filterBadge;
  Ref<HighlightToggle> filterHighlight;
  Ref<SceneObject> noItemsMark, failureMark;
  std::vector<Ref<SceneObject>> objectsToShowOnSearch, objectsToHideOnSearch;
  bool isSearch = false;

  List selectedList;
};
}  // namespace Corvid
