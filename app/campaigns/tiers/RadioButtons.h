// Rows of numbered buttons of which one is chosen: for a journey's tiers and for a tier's objectives.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class RoosterItem;

class RadioButtonItemBase : public Component {
 public:
  Engine::Event<int> RadioButtonSelected;

  void Number(int id, const std::string& text);
  void SetBadge(int count);
  virtual void ActivateRadioButton() = 0;
  virtual void DeactivateRadioButton() = 0;

 private:
  void OnCreated() override;
  void OnTierButtonSelected() { RadioButtonSelected.Raise(buttonId); }

  Ref<Button> tierButton;
  Ref<Text> buttonText;
  Ref<RoosterItem> badge;  // may be unset
  int buttonId = 0;
};

class ObjectiveRadioButtonItem final : public RadioButtonItemBase {
 public:
  void ActivateRadioButton() override;
  void DeactivateRadioButton() override;

 private:
  Ref<Picture> buttonBackground;
  Color activatedColor, deactivatedColor;
};

// The button of a tier, which also shows how the tier stands.
class TierRadioButtonItem final : public RadioButtonItemBase {
 public:
  void SetButtonStatus(TierStatus status);
  void ActivateRadioButton() override { SetLook(true); }
  void DeactivateRadioButton() override { SetLook(false); }

 private:
  void SetLook(bool isChosen);

  Ref<SceneObject> lockIcon, completedIcon, inProgressGlow, chosenMark;
  Ref<Text> label;
  Color textActivatedColor, textDeactivatedColor;
};

class RadioButtonController : public Component {
 public:
  Engine::Event<int> RadioButtonSelected;

  void Init(int count, int startingIndex);
  void SetBadge(int index, int count) { GetButtons().at(size_t(index))->SetBadge(count); }

 protected:
  const std::vector<Ref<RadioButtonItemBase>>& GetButtons() const { return radioButtons.Items(); }
  void SetButtonStates(int index);

 private:
  void OnCreated() override;
  void OnRadioButtonSelected(int index);

  Ref<RadioButtonItemBase> radioButtonTemplate;
  Ref<SceneObject> attachPoint;
  std::string textTemplate = "{0}";  // takes the button's number

  TemplateList<RadioButtonItemBase> radioButtons;
};

// Up to three tiers stand in the middle, more of them scroll.
class TierButtonController final : public RadioButtonController {
 public:
  void Init(const std::vector<JourneyModel::Tier>& tiers, int startingIndex);

 private:
  static constexpr double TIER_BUTTON_WIDTH = 168;

  void SnapToButton(int index);

  Ref<ScrollArea> scrollRect;
  Ref<SceneObject> centeredTierButtonsAttach;
};
}  // namespace Corvid
