// AdjustableVisualController: follows one of the user's switches for visuals, from its creation on, and has
// its groups do what they list for on and for off.
//
//   "AdjustableVisualController": { "type": "Ambient", "activationGroups": "." },
//   "AdjustableObjectToggle": { "OnActivate": [{ "Action": "Show", "Targets": "Sparks" }],
//                               "OnDeactivate": [{ "Action": "Hide", "Targets": "Sparks" }] }
#pragma once
#include "app/Corvid.h"
#include "app/ui/presentation/AdjustableVisualManager.h"
#include "engine/scene/Component.h"

namespace Engine {
class Particles;
}

namespace Corvid {
class AdjustableVisualActivationGroup : public Component {
 public:
  virtual void SetActiveState(bool active) = 0;
};

class AdjustableVisualController final : public Component {
 public:
  void UpdateVisuals(bool active);

  void OnCreated() override;

 private:
  void OnValueChanged(AdjustableVisualManager::KeyType changed, bool value);

  AdjustableVisualManager::KeyType type = AdjustableVisualManager::KeyType::None;
  std::vector<Ref<AdjustableVisualActivationGroup>> activationGroups;
};

template <class TAction>
class AdjustableVisualElement final : public AdjustableVisualActivationGroup {
  void SetActiveState(bool active) override {
    for (const TAction& action : active ? OnActivate : OnDeactivate)
      for (const auto& target : action.Targets)
        if (target) action.Apply(*target);
  }

  std::vector<TAction> OnActivate, OnDeactivate;
};

struct AdjustableComponentToggleAction {
  enum class ActionType { Enable, Disable };
  BOOST_DESCRIBE_NESTED_ENUM(ActionType, Enable, Disable)

  ActionType Action{};
  std::vector<Ref<Component>> Targets;

  void Apply(Component& target) const { target.SetEnabled(Action == ActionType::Enable); }
};

struct AdjustableObjectToggleAction {
  enum class ActionType { Show, Hide };
  BOOST_DESCRIBE_NESTED_ENUM(ActionType, Show, Hide)

  ActionType Action{};
  std::vector<Ref<SceneObject>> Targets;

  void Apply(SceneObject& target) const;
};

struct AdjustableParticleSystemAction {
  enum class ActionType { Play, Stop, Pause };
  BOOST_DESCRIBE_NESTED_ENUM(ActionType, Play, Stop, Pause)

  ActionType Action{};
  std::vector<Ref<Particles>> Targets;  // these should not play by themselves at their start
  double time = 0;                      // where the particles play on, or pause

  void Apply(Particles& target) const;
};

using AdjustableComponentToggle = AdjustableVisualElement<AdjustableComponentToggleAction>;
using AdjustableObjectToggle = AdjustableVisualElement<AdjustableObjectToggleAction>;
using AdjustableParticleSystem = AdjustableVisualElement<AdjustableParticleSystemAction>;
}  // namespace Corvid
