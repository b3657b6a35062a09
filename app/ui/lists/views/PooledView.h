// PooledView, LoadablePooledView: a few item views that don't scroll, made from one template and used again.
//
//   class PrizesView : public PooledView<PrizeView> { … };      COMPONENT(PrizesView, BASE(BasePooledView))
//   Show(count); for (…) GetView(i)->Fill(…);
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/views/LoadingCover.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class BasePooledView : public Component {
 public:
  using Component::Show;
  virtual void Show(int viewCount);
  virtual void Hide();
  void ClearItems() { Resize(0); }
  int GetViewCount() const { return usedCount; }

  void OnCreated() override;

 protected:
  Ref<SceneObject> GetViewObject(int index) const;  // none unless it is in use

  Ref<SceneObject> noItemsMark;

 private:
  virtual void OnObjectCreate(const Ref<SceneObject>& view) = 0;
  virtual void OnObjectHide(const Ref<SceneObject>& view) = 0;
  void Resize(int viewCount);

  Ref<SceneObject> viewContainer;  // its own object, if unset
  Ref<SceneObject> viewTemplate;
  std::vector<Ref<SceneObject>> viewPool;  // those in use come first
  int usedCount = 0;
};

class BaseLoadablePooledView : public BasePooledView {
 public:
  using BasePooledView::Show;
  void Show(int viewCount) override;
  void Hide() override;
  virtual void ShowLoading();

  void OnCreated() override;

 private:
  void HideLoading();

  Ref<SceneObject> content;  // hidden while the loading widget shows
  LoadingCover loadingScreen;
};

template <class TView, class Base = BasePooledView>
class PooledView : public Base {
 public:
  Ref<TView> GetView(int index) const {
    const Ref<SceneObject> view = this->GetViewObject(index);
    return view ? view->Get<TView>() : nullptr;
  }

 protected:
  virtual void OnViewCreate(const Ref<TView>& /*view*/) {}
  virtual void OnViewHide(const Ref<TView>& /*view*/) {}

 private:
  void OnObjectCreate(const Ref<SceneObject>& view) final { OnViewCreate(view->Get<TView>()); }
  void OnObjectHide(const Ref<SceneObject>& view) final { OnViewHide(view->Get<TView>()); }
};

template <class TView>
using LoadablePooledView = PooledView<TView, BaseLoadablePooledView>;
}  // namespace Corvid
