// CostView: what it costs to enter a contest, in each currency, or that it is free.
#pragma once
#include "app/Corvid.h"
#include "app/store/CurrencyType.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
using ContestCost = OrderedMap<CurrencyType, int>;
bool IsPaid(const ContestCost& cost);
int GetAmount(const ContestCost& cost, CurrencyType currency);

struct Cost {
  Corvid::CurrencyType CurrencyType = Corvid::CurrencyType::None;
  Ref<SceneObject> Container;
  Ref<Text> AmountText;
};

class CostView final : public Component {
 public:
  using Component::Show;
  void Show(const ContestCost& cost);
  void Hide() { Component::Show(false); }

 private:
  std::vector<Cost> costs;
  Ref<SceneObject> freeText;
};
}  // namespace Corvid
