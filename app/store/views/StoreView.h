// StoreView: what surrounds the store's products: its tabs, the ways to more currency, and what it says when
// there is nothing to show.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TabBar;
struct Category;

class StoreView final : public Component {
 public:
  enum class Notice { None, NoProducts, Failure };

  Engine::Event<> FreeCoinsEvent, AddCurrenciesEvent;
  // Carries the place of the category, or none for the front.
  Engine::Event<std::optional<int>> TabChosenEvent;

  void ShowTabs(const std::vector<Category>& categories, std::optional<int> chosen);
  // The products of a dynamic store stand under a heading.
  void ShowDynamicHeading();
  void ShowNotice(Notice notice);

 private:
  void OnCreated() override;
  void OnFreeCoins() { FreeCoinsEvent.Raise(); }
  void OnAddCurrencies() { AddCurrenciesEvent.Raise(); }
  void OnTabClicked(int index) { TabChosenEvent.Raise(index > 0 ? std::optional(index - 1) : std::nullopt); }

  Ref<Button> freeCoinsButton, addCurrenciesButton;
  Ref<TabBar> tabBar;
  Ref<SceneObject> tabsRoot, dynamicHeading, noProductsMessage, failureMessage;
};
}  // namespace Corvid
