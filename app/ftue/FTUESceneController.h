// FTUESceneController: the space behind the first-run pages. Each page's group of cards hangs on the
// carousel's rig, and the colours blend from one page to the next.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ColorEnhanceable;
class Enhanceable;
class FTUEModelGroup;
class KeyFTUEModelMap;
class SnapScrollModelRig;
struct KeyFTUEModelPairData;

class FTUESceneController final : public Component {
 public:
  // Takes the key of each page's group of cards.
  void Init(std::vector<std::string> pageModelIds) { modelIds = std::move(pageModelIds); }
  void ShowScene() { sceneRoot.Show(); }
  void HideScene() { sceneRoot.Show(false); }

 private:
  void OnCreated() override;
  void OnAttachPointAdded(const Ref<SceneObject>& attach, int index);
  void OnAttachPointRemoved(const Ref<SceneObject>& attach, int index);
  void OnAttachPointSelected(const Ref<SceneObject>& attach, int index);
  void OnAttachPointDeselected(const Ref<SceneObject>& attach, int index);
  void OnScrolled(double position, int index);
  void BlendColors(int lower, int upper);
  const KeyFTUEModelPairData* FindData(int index) const;

  Ref<SceneObject> sceneRoot;
  Ref<SnapScrollModelRig> modelRig;
  Ref<KeyFTUEModelMap> modelGroups;
  Ref<Enhanceable> enhanceableController;  // its level drives the blend; may be unset
  std::vector<Ref<ColorEnhanceable>> colorEnhanceables;
  std::vector<std::string> modelIds;
  std::map<int, Ref<FTUEModelGroup>> modelObjects;  // by page
};
}  // namespace Corvid
