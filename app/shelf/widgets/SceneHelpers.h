// Small components for those who put scenes together. Ready for scenes that are edited by hand.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
// A camera that drifts sideways after its target.
class SimpleCameraFollow : public Component {
 public:
  void OnCreated() override;
  void OnFrame() override;

 private:
  Ref<SceneObject> target;
  Vector3 startPos;
};

// The slot of one reward: its card is made below `CollectibleAttach`.
class CollectibleRewardTemplate : public Component {
 public:
  Ref<SceneObject> CollectibleAttach;
};

// A remark for whoever edits the scene. It has no effect.
class Note : public Component {
 public:
  std::string title = "Note title", note = "Your note here!";
};

// The background of a scene that is only there to work on the interface.
class UIEditorSceneSettings : public Component {
 public:
  Ref<Camera> BackgroundCamera;
  Ref<Picture> BackgroundRender;
  Color BackgroundColor{0.25f, 0.25f, 0.25f, 1};
};

// Marks the overlay with a game's figures.
class GameStatsOverlay : public Component {};
}  // namespace Corvid
