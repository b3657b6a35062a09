// PagedAutoScroll, PagedRecycleScroll, PagedSnapScroll: fill the cells of a scroll view from a paged list.
//
//   sets = MakeOwned<PagedAutoScroll<std::shared_ptr<SetModel>, SetView>>();
//   const int total = co_await sets->InitializeWithCount(source, request, scrollView);
//
// PagedListData.h tells what a source is.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/paged/BasePagedScroll.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "app/ui/lists/paged/PagedListData.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/lists/scroll/SnapScrollView.h"

namespace Corvid {
template <class TModel, class TCellController, class Kind>
class PagedScroll : public Kind {
 public:
  using Data = PagedListData<TModel>;
  using View = Kind::View;

  // The controller is absent for a cell that has none.
  Engine::Event<const Ref<TCellController>&, const TModel&, int> CellAdded;
  Engine::Event<const Ref<TCellController>&, int> CellRemoved;

  // After any Initialize the caller tells the view how many items there are.
  template <class Source, class TRequest>
  void Initialize(Source source, const TRequest& request, const Ref<View>& view) {
    Initialize(MakeOwned<Data>(std::move(source), request), view);
  }
  template <class Source, class TRequest, std::same_as<bool> Flag>
  void Initialize(Source source, const TRequest& request, const Ref<RecycleScrollView>& view, Flag addCells) {
    this->SetAddCells(addCells);
    Initialize(std::move(source), request, view);
  }
  // Begins with items that are here already. Unless they fill their last page, there are no more.
  template <class Source, class TRequest>
  void Initialize(Source source, const TRequest& request, const Ref<View>& view, std::vector<TModel> first) {
    const auto data = MakeOwned<Data>(std::move(source), request);
    const int count = int(first.size()), pageCount = request.GetPageCount();
    for (int index = 0; TModel & model : first) data->UpdateDataAtIndex(std::move(model), index++);
    if (pageCount > 0 ? count % pageCount != 0 : count > 0) data->SetTotalCount(count);
    Initialize(data, view);
  }
  void Initialize(std::vector<TModel> all, const Ref<View>& view) {
    Initialize(MakeOwned<Data>(std::move(all)), view);
  }
  void Initialize(std::shared_ptr<Data> data, const Ref<View>& view) {
    this->SetScrollView(view);
    this->SetPagedData(std::move(data));
  }

  // After InitializeWithCount every new total lays the view out from its start. The first overload answers
  // that total, -1 on failure.
  template <class Source, class TRequest>
  Task<int> InitializeWithCount(Source source, TRequest request, Ref<View> view) {
    InitializeWithCount(MakeOwned<Data>(std::move(source), request), view);
    co_return co_await this->LoadFirstPage();
  }
  void InitializeWithCount(std::shared_ptr<Data> data, const Ref<View>& view) {
    Initialize(std::move(data), view);
    this->FollowTotal();
  }

  std::shared_ptr<Data> GetPagedData() const { return std::static_pointer_cast<Data>(this->pagedData); }
  Task<std::optional<TModel>> GetData(int index, std::stop_token token = {}) {
    if (!this->pagedData) co_return std::nullopt;
    // Apart from the wait, so that this holds no share of the cache meanwhile.
    const Task<std::optional<TModel>> loading = GetPagedData()->GetData(index, token);
    std::optional<TModel> model = co_await loading;
    co_return token.stop_requested() ? std::nullopt : std::move(model);
  }
  void SetDataStartingAtIndex(std::vector<TModel> models, int index) {
    for (TModel& model : models) this->pagedData->Store(index++, std::move(model));
  }

 protected:
  ~PagedScroll() override = default;

 private:
  void Deliver(const Ref<ScrollCell>& cell, const std::any& untyped, int index) override {
    const TModel model = untyped.has_value() ? std::any_cast<TModel>(untyped) : TModel{};
    const Ref<TCellController> controller = cell->Find<TCellController>();
    if (controller) controller->Initialize(model);
    CellAdded.Raise(controller, model, index);
  }
  void TakeBack(const Ref<ScrollCell>& cell, int index) override {
    const Ref<TCellController> controller = cell->Find<TCellController>();
    if (controller || std::is_same_v<View, RecycleScrollView>) CellRemoved.Raise(controller, index);
  }
};

template <class TModel, class TCellController>
using PagedAutoScroll = PagedScroll<TModel, TCellController, BasePagedAutoScroll>;
template <class TModel, class TCellController>
using PagedRecycleScroll = PagedScroll<TModel, TCellController, BasePagedRecycleScroll>;
template <class TModel, class TCellController>
using PagedSnapScroll = PagedScroll<TModel, TCellController, BasePagedSnapScroll>;
}  // namespace Corvid
