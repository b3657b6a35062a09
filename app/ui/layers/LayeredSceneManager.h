// LayeredSceneManager: all meshes stand in one space, so it keeps the layered scenes far apart in it.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"
#include "engine/base/math/Vector.h"

namespace Corvid {
class LayeredScene;

class LayeredSceneManager : public StartupSingleton<LayeredSceneManager>, public IStartupSystemAsync {
 public:
  static constexpr double SCENE_OFFSET = 1000;  // between scenes, and between the layers of one

  Task<bool> StartupAsync() override;

  // Places all scenes anew.
  void Register(const Ref<LayeredScene>& scene);
  // The remaining scenes stay where they are.
  void Deregister(const Ref<LayeredScene>& scene);
  void PositionScenes() const;
  static Vector3 CalculatePosition(int index) { return {0, SCENE_OFFSET * (index + 1), 0}; }

 private:
  std::vector<Ref<LayeredScene>> scenes;
};
}  // namespace Corvid
