// SetViewBase: the name of a curated collection and when it was last changed. T is a kind of ICollectionInfo.
//
//   class FeaturedSetView : public SetViewBase<IFeaturedSetInfo> { … };
//   COMPONENT(FeaturedSetView, BASE(CollectionLabels), …)
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionLabels : public Component {
 public:
  void OnCreated() final;

 protected:
  virtual void OnSetUp() {}
  void ShowLabels(const std::string& name, DateTime updateTime);
  void ShowNoLabels();

 private:
  Ref<Text> nameText, timeText;
  std::string timeTerm = "Sets/MODIFIED_AT";
};

template <class T>
class SetViewBase : public CollectionLabels {
 public:
  using Data = std::shared_ptr<T>;

  using Component::Show;
  void Show(Data shown) {
    data = std::move(shown);
    Component::Show(true);
    UpdateView(data);
  }
  virtual void Hide() {
    data = nullptr;
    Component::Show(false);
  }
  const Data& GetData() const { return data; }

 protected:
  // Null when there is no collection to tell of: both labels say so.
  virtual void UpdateView(const Data& shown) {
    if (shown)
      ShowLabels(shown->GetName(), shown->GetUpdateTime());
    else
      ShowNoLabels();
  }

 private:
  Data data;
};
}  // namespace Corvid
