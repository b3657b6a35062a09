// SetVariantsList: the variants of a wave, each with how much of it the user has.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetLevelView.h"
#include "app/collectibles/sets/SetModel.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class ComplexMeter;
class ScrollCell;
class ScrollViewController;

class SetVariantView final : public SetCompletionView {
 public:
  void Init(const VariantModel& variant, Handler<void()> callback, const std::string& prefix);
  // The progress shows on the complex meter, if there is one.
  void SetComplete(int current, int total) override;

 private:
  Ref<ComplexMeter> complexMeter;
  std::vector<Ref<Visual>> inParallelColor;
};

class SetVariantsList final : public Component {
 public:
  Engine::Event<VariantModel> VariantSelectedEvent;

  // The prefix stands before each name.
  void Init(std::vector<VariantModel> variants, std::string namePrefix);

  void OnCreated() override;

 private:
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);

  Ref<ScrollViewController> scrollView;
  std::vector<VariantModel> variantModels;
  std::string prefix;
};
}  // namespace Corvid
