// RemovableCollectiblesViewBase: a list view whose cells are removable cards: it turns what they tell into
// events with the card's index, and keeps the user's place when it is shown again. Base is one of the pooled
// scroll views.
#pragma once
#include "app/collectibles/removable/IRemovableCollectiblesView.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/views/PooledScrollViewBase.h"

namespace Corvid {
template <class Base, class Interface>
class RemovableCollectiblesViewBase : public Base, public Interface {
 public:
  using Cell = IRemovableCollectibleView;
  using Model = std::shared_ptr<CollectibleModel>;

  using Interface::Show;
  // Base and Interface are unrelated classes, so a method of Base doesn't implement the one of the
  // same name in Interface. These forwarding overrides connect them.
  std::optional<ItemRange> GetVisibleItemIndices() const override { return Base::GetVisibleItemIndices(); }
  std::optional<double> GetScrollPosition() const override { return Base::GetScrollPosition(); }
  void SetScrollPosition(double position) override { Base::SetScrollPosition(position); }
  void ResetLastScrollPosition() override { Base::ResetLastScrollPosition(); }
  void ShowLoading() override { Base::ShowLoading(); }
  void ShowRefreshing() override { Base::ShowRefreshing(); }
  void Hide() override {
    creationData = {};
    Base::Hide();
  }
  void SetEditing(bool editing, const CollectibleCreationData& data) override {
    // A call that doesn't change the mode ends here, so the controller can repeat it after each
    // Show without going through the cells.
    if (std::exchange(isEditing, editing) == editing) return;
    creationData = data;
    // Only cells that stand for an existing item are told; the others get the mode from ShowCard
    // when they receive a card.
    for (const auto& [cell, index] : this->GetViewPool())
      if (index >= 0 && index < this->GetNumItems())
        cell->template Find<Cell>().Try(&Cell::SetEditing, editing, data);
  }

 protected:
  void ShowKeepingPosition(int count, const CollectibleCreationData& data) {
    creationData = data;
    // Height and position must be read before Base::Show, which can change both. Without a scroll
    // view or content they count as 0.
    const Ref<Rectangle> content = this->scrollView ? this->scrollView->Content : nullptr;
    const double height = content ? content->GetHeight() : 0,
                 position = content ? content->GetPosition().Y : 0;
    Base::Show(count);
    UIUtility::RestoreVerticalScrollPosition(this->scrollView, height, position);
  }
  void ShowCard(const Ref<Cell>& cell, const Model& model) const {
    cell->Show(model, creationData);
    // Comes after Show, because a removable card leaves editing mode whenever it is shown.
    cell->SetEditing(isEditing, creationData);
  }
  void ListenTo(const Ref<Cell>& cell) {
    cell->CollectibleClicked.Add(this, &RemovableCollectiblesViewBase::OnCellClicked);
    cell->RemoveSelected.Add(this, &RemovableCollectiblesViewBase::OnCellRemove);
  }
  // Undoes ListenTo, and must name the same object and methods to find the handlers.
  void Leave(const Ref<Cell>& cell) {
    cell->CollectibleClicked.Remove(this, &RemovableCollectiblesViewBase::OnCellClicked);
    cell->RemoveSelected.Remove(this, &RemovableCollectiblesViewBase::OnCellRemove);
    cell->Hide();
  }

 private:
  void OnCellClicked(const Ref<Cell>& cell, const Model& model) {
    // The index is looked up at the time of the click, since a pooled cell stands for different
    // items over time. A cell that is no longer in the pool raises nothing.
    if (const auto index = IndexOf(cell)) this->CollectibleClicked.Raise(model, *index);
  }
  void OnCellRemove(const Ref<Cell>& cell, const Model& model) {
    if (const auto index = IndexOf(cell)) this->RemoveSelected.Raise(model, *index);
  }
  std::optional<int> IndexOf(const Ref<Cell>& view) const {
    for (const auto& [cell, index] : this->GetViewPool())
      if (index >= 0 && cell->template Find<Cell>() == view) return index;
    return {};
  }

  // Kept for cells that receive their card after Show or SetEditing has returned.
  CollectibleCreationData creationData;
  bool isEditing = false;
};
}  // namespace Corvid
