// CollectibleController: a screen's handle on one card, from the factory's Create to its Destroy.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleAction.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/cards/TemplateEffectType.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleLayerController;
class CollectibleModel;
class CollectibleSelectionController;
class ISceneDisplay;
class MainCollectibleView;

class CollectibleController : public Component {
 public:
  Engine::Event<Ref<CollectibleController>> OnTap, OnRemove;
  // By how many copies, and to how many.
  Engine::Event<Ref<CollectibleController>, int, int> OnSelectionChanged;

  void Initialize(std::shared_ptr<CollectibleModel> card, const Ref<MainCollectibleView>& view,
                  const CollectibleCreationData& data,
                  std::shared_ptr<CollectibleSelectionController> selection);
  void Cleanup();

  const std::string& GetUUID() const { return uuid; }
  const std::shared_ptr<CollectibleModel>& GetModel() const { return model; }
  const CollectibleCreationData& GetCreationData() const { return collectibleCreationData; }
  Ref<CollectibleLayerController> GetLayerController() const { return layerController; }
  Ref<SceneObject> GetViewRoot() const { return viewRoot; }
  Ref<MainCollectibleView> GetMainView() const { return mainView; }
  Ref<ISceneDisplay> GetSceneDisplay() const;
  TemplateEffectType GetTemplateType() const;

  bool IsFinishedLoading() const { return finishedLoading; }
  bool IsSuccessLoading() const { return successLoading; }
  bool IsLoadedSuccessfully() const { return finishedLoading && successLoading; }
  // Always answers, with "Cancelled" when the card is given back before it has loaded.
  Task<CardLoadResult> GetLoadingTask() const { return loading.Answer(); }
  // Tells the handler whether the card could be loaded: when the load ends, or at once if it has ended.
  void OnLoadComplete(const Handler<void(bool, Ref<CollectibleController>)>& handler);

  void SetupSelectionController(std::shared_ptr<CollectibleSelectionController> selection);
  void EnableInteraction(bool enable);
  // False for an action that the card doesn't know.
  Task<bool> ExecuteAction(std::string id, CollectibleActionParams parameters = {});
  void CancelAction(const std::string& id);
  void SetFocus(bool state) { Focus(state ? 1 : 0, true); }
  void SetFocus(float value) { Focus(value, false); }

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Task<> AwaitLoadingInternal(Latest::Run run);
  void Focus(float value, bool update);
  void Tapped() { OnTap.Raise(this); }
  void Removed() { OnRemove.Raise(this); }
  void SelectionChanged(int amount, int total) { OnSelectionChanged.Raise(this, amount, total); }

  Ref<CollectibleLayerController> layerController;
  Ref<SceneObject> viewRoot, loadingRoot;

  std::string uuid;
  std::shared_ptr<CollectibleModel> model;
  CollectibleCreationData collectibleCreationData;
  std::shared_ptr<CollectibleSelectionController> collectibleSelectionController;
  Ref<MainCollectibleView> mainView;
  Engine::Event<bool, Ref<CollectibleController>> onLoadComplete;
  CollectibleActionParams focusActionParams{true};
  Subscriptions parts;
  Latest load;
  Completion<CardLoadResult> loading{nullptr};
  bool finishedLoading = false, successLoading = false, hasCleaned = true;
};

// These mark the templates of the flat card and of the card in space.
class UICollectibleController final : public CollectibleController {};
class MeshCollectibleController final : public CollectibleController {};
}  // namespace Corvid
