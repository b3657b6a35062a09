// BasePooledScrollView and its two kinds: a feature's list over a scroll view, with its empty mark and its
// loading widget. It knows which cell shows which item; PooledScrollViewBase knows the type of their views.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"
#include "app/ui/lists/views/LoadingCover.h"

namespace Corvid {
class AutoScrollView;
class RecycleScrollView;

class BasePooledScrollView : public Component {
 public:
  using Component::Show;
  void Show(int count);
  virtual void Hide();
  virtual void ShowLoading();     // in place of the items
  virtual void ShowRefreshing();  // over the items
  void ShowFailure();             // in place of the items, which didn't come
  virtual void Refresh() {}
  int GetNumItems() const { return numItems; }

  void OnCreated() final;

 protected:
  struct Shown {
    Ref<ScrollCell> Cell;
    int Index = -1;  // -1 when another cell has taken its item over
  };

  // Takes the place of OnCreated in derived views.
  virtual void OnSetUp() {}
  virtual Ref<Rectangle> GetLoadingScreenTarget() const;
  Ref<ScrollCell> FindCell(int index) const;
  const std::vector<Shown>& GetViewPool() const { return viewPool; }

  virtual Ref<IBaseScrollView> GetUntypedScrollView() const = 0;
  virtual void InitScrollView() = 0;
  virtual void SaveScrollViewPosition() {}
  virtual void ClearScrollView() = 0;

 private:
  virtual void ListenToScrollView() = 0;
  virtual void OnCellShown(const Ref<ScrollCell>& cell, int index) = 0;
  virtual void OnCellLeft(const Ref<ScrollCell>& cell, int index) = 0;
  virtual void OnCellUpdated(const Ref<ScrollCell>& cell, int index) = 0;
  void OnCellActivated(const Ref<ScrollCell>& cell, int index);
  void OnCellDeactivated(const Ref<ScrollCell>& cell, int index);
  void HideLoading();

  Ref<SceneObject> content, noItemsMark;
  Ref<SceneObject> failureMark;  // may be unset
  std::vector<Ref<SceneObject>> hideOnNoItems;
  std::vector<Shown> viewPool;
  int numItems = 0;
  LoadingCover loadingScreen;
};

// Opens at the place where the user left the list, until the view is hidden.
class BaseAutoPooledScrollView : public BasePooledScrollView {
 public:
  void Hide() override;
  std::optional<double> GetScrollPosition() const { return scrollPosition; }
  virtual void SetScrollPosition(double position) { scrollPosition = position; }
  virtual void ResetLastScrollPosition() { scrollPosition.reset(); }
  void NavigateTo(int index);
  void SetRepositionOnDirtyEnabled(bool enabled);
  std::optional<ItemRange> GetVisibleItemIndices() const;

 protected:
  int CountVisiblePlaces() const;
  Ref<IBaseScrollView> GetUntypedScrollView() const override;
  void InitScrollView() override;
  void SaveScrollViewPosition() override;
  void ClearScrollView() override;

  Ref<AutoScrollView> scrollView;

 private:
  void ListenToScrollView() override;
  void OnScrolled();

  std::optional<double> scrollPosition;
};

class BaseRecyclePooledScrollView : public BasePooledScrollView {
 public:
  void Refresh() override;
  std::optional<ItemRange> GetVisibleItemIndices() const;

 protected:
  virtual bool CanAddCell(int index) const { return index < GetNumItems(); }
  static int CountVisiblePlaces() { return 0; }
  Ref<IBaseScrollView> GetUntypedScrollView() const override;
  void InitScrollView() override;
  void ClearScrollView() override;

  Ref<RecycleScrollView> scrollView;

 private:
  void ListenToScrollView() override;
  void OnCanAddCell(int index);

  bool initialized = false;
};
}  // namespace Corvid
