// MysteryBoxDetailController: one set that the mystery box may draw from, with the variant that the user is
// nearest to completing. It opens to the others.
#pragma once
#include "app/rewards/free/box/MysteryBoxModels.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class ComplexMeter;
class ExpandablePanel;
class TextureFetchAsync;

// A variant, and how much of it the user has.
class MysteryBoxVariantView final : public Component {
 public:
  void Init(const MysteryBoxDetailVariantsModel& variant);

 private:
  Ref<Text> title;
  Ref<ComplexMeter> complexMeter;
};

class MysteryBoxDetailController final : public Component {
 public:
  void Initialize(const MysteryBoxDetailSummaryModel& summary, Handler<void()> selectedCallback);

  void OnCreated() override;

 private:
  void ViewAllVariants();
  void ClearAllVariants() { variantCells.Clear(); }
  void OnSelect() { onSelect(); }

  Ref<Text> title, description, noVariantsText;
  Ref<TextureFetchAsync> textureFetch;
  Ref<Button> button;
  Ref<ExpandablePanel> expandablePanel;
  Ref<SceneObject> viewAllVariantsButton;
  Ref<MysteryBoxVariantView> topVariant, variantTemplate;

  std::vector<MysteryBoxDetailVariantsModel> variantsList;  // the fullest first
  TemplateList<MysteryBoxVariantView> variantCells;
  Handler<void()> onSelect;
};
}  // namespace Corvid
