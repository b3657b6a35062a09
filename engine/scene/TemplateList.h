// TemplateList: as many copies of a template as there are things to show. The template may be the first
// itself.
#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {
template <class T>
class TemplateList {
 public:
  enum class Surplus { Hide, Destroy };

  TemplateList() = default;
  explicit TemplateList(Ref<T> original, Ref<SceneObject> parent = {}, Surplus surplus = Surplus::Hide)
      : original(std::move(original)), parent(std::move(parent)), surplus(surplus) {}

  // Fills each of `count` items, by `fill(item, index)`, and shows it.
  template <class Fill>
  void Resize(int count, Fill fill) {
    count = std::max(count, 0);
    std::erase_if(items, [](const Ref<T>& item) { return !item; });
    while (int(items.size()) < count) items.push_back(Clone(original, parent));
    while (surplus == Surplus::Destroy && int(items.size()) > count && items.back() != original) {
      items.back().Destroy();
      items.pop_back();
    }
    const bool isShorter = count < std::exchange(shownCount, count);
    for (int i = 0; i < int(items.size()); ++i) {
      const Ref<T> item = items[size_t(i)];
      if (isShorter) GetObject(*item).Repurpose();
      if (i < count) fill(item, i);
      item.Show(i < count);
    }
  }
  void Clear() {
    Resize(0, [](const Ref<T>&, int) {});
  }

  const std::vector<Ref<T>>& Items() const { return items; }  // hidden ones too

 private:
  static SceneObject& GetObject(T& item) {
    if constexpr (std::is_same_v<T, SceneObject>)
      return item;
    else
      return *item.GetObject();
  }

  Ref<T> original;
  Ref<SceneObject> parent;
  Surplus surplus = Surplus::Hide;
  std::vector<Ref<T>> items;
  int shownCount = 0;
};
}  // namespace Engine
