// Template actions: named actions that a card's template adds without code. Its view lists them.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleAction.h"
#include "engine/scene/Component.h"

namespace Engine {
class Light;
class Visual;
}  // namespace Engine

namespace Corvid {
class TemplateAction : public Component, public ICollectibleAction {
 public:
  std::string GetActionId() const override { return id; }
  Task<bool> ExecuteAction(CollectibleActionParams parameters, std::stop_token token) final;
  // Called before the view shows another card.
  virtual void Reset() {}

 private:
  virtual void Execute(const CollectibleActionParams& parameters) = 0;

  std::string id = "action_id";
};

// These three raise an event of the template, the last two with a parameter of the action.
class TemplateActionEvent final : public TemplateAction {
  void Execute(const CollectibleActionParams&) override { actionEvent.Raise(); }

  Engine::Event<> actionEvent;
};

class TemplateActionEventBool final : public TemplateAction {
  void Execute(const CollectibleActionParams& parameters) override;

  std::string paramName = "param_name";
  Engine::Event<bool> boolEvent;
};

class TemplateActionEventFloat final : public TemplateAction {
  void Execute(const CollectibleActionParams& parameters) override;

  std::string paramName;
  Engine::Event<float> floatEvent;
};

// Dims a card that isn't the one in focus: its lights, and all that is drawn below its canvases.
class TemplateActionFocus final : public TemplateAction {
 public:
  std::string GetActionId() const override { return CollectibleAction::FOCUS; }
  void Reset() override;
  void UpdateCanvases();

 private:
  void Execute(const CollectibleActionParams& parameters) override;
  void ShowFocus(float focus);

  std::vector<Ref<Light>> focusLights;
  std::vector<Ref<SceneObject>> focusCanvases;
  float unfocusedLightValue = 0, unfocusedImageValue = 0;

  std::vector<double> focusLightDefaults;
  std::vector<Ref<Visual>> renderers;
};
}  // namespace Corvid
