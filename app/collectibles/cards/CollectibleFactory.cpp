/*
 * Builds cards from pooled controllers and takes them back. Create checks the request, acquires a
 * controller, has TemplateFactory make the view below it, and initializes the controller last,
 * when all its parts exist. Destroy runs the other way: it cleans the controller, returns the
 * view, then releases the controller to the pool. A Create that fails halfway uses the same path.
 */
#include "app/collectibles/cards/CollectibleFactory.h"

#include "app/collectibles/cards/TemplateFactory.h"
#include "app/collectibles/cards/views/MainCollectibleView.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CollectibleFactory, FIELD(UICollectibleRoot), FIELD(MeshCollectibleRoot), FIELD(objectPoolRoot))

void CollectibleFactory::OnCreated() {
  Check(UICollectibleRoot, "UICollectibleRoot");
  Check(MeshCollectibleRoot, "MeshCollectibleRoot");
  objectPool = PooledFactory<CollectibleController>(objectPoolRoot ? objectPoolRoot : GetObject());
}

// The type is checked first, because the later messages and the choice of root know only flat and
// mesh. UIFrontTemplate and UIBackTemplate are refused here.
bool CollectibleFactory::CanCreate(const std::shared_ptr<CollectibleModel>& model,
                                   const CollectibleCreationData& data) const {
  const bool isFlat = data.Type == TemplateType::UITemplate;
  const char* kind = isFlat ? "UI" : "Mesh";
  // Copes with a null model, since the message about the type can be logged before the model has
  // been checked.
  const auto card = [&] { return model ? model->ToString() : ""; };
  if (!isFlat && data.Type != TemplateType::MeshTemplate)
    AppLog::LogError(Format("Invalid Template Type! model={0} data={1}", card(), data.ToString()));
  else if (!model)
    AppLog::LogError(
        Format("{0} failed to create {1} object because collectible model is null! displayData={2}",
               TypeName(*this), kind, data.ToString()));
  else if (!(isFlat ? UICollectibleRoot : MeshCollectibleRoot))
    AppLog::LogError(Format(
        "{0} failed to create {1} object because template is not of {2} type! model={3} displayData={4}",
        TypeName(*this), kind, "CollectibleController", card(), data.ToString()));
  else
    return true;
  return false;
}

// A model that names no template of the wanted kind gets the default one.
static std::string FindTemplateId(const CollectibleModel& model, bool isFlat) {
  const std::string id = isFlat ? model.GetUITemplateId() : model.GetMeshTemplateId();
  if (!id.empty()) return id;
  return isFlat ? CollectibleFactory::DEFAULT_UI_TEMPLATE : CollectibleFactory::DEFAULT_MESH_TEMPLATE;
}

Ref<CollectibleController> CollectibleFactory::Create(
    const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data,
    const std::shared_ptr<CollectibleSelectionController>& selection, const Ref<SceneObject>& parent) {
  if (!CanCreate(model, data)) return {};
  const bool isFlat = data.Type == TemplateType::UITemplate;
  const Ref<CollectibleController> controller =
      objectPool.Acquire(isFlat ? UICollectibleRoot : MeshCollectibleRoot, parent);
  if (!controller) return {};
  FillParent(controller->GetObject());

  // The view is placed below the controller's view root, which is where Destroy looks for it.
  const Ref<MainCollectibleView> view = TemplateFactory::Instance()->Create<MainCollectibleView>(
      FindTemplateId(*model, isFlat), model, data, controller->GetViewRoot());
  // A card needs at least a front. The controller hasn't been initialized yet, but its Cleanup
  // copes with a missing view and selection, so Destroy can take back what was acquired.
  if (!view || !view->GetFront()) {
    Destroy(controller);
    return {};
  }
  controller->Initialize(model, view, data, selection);
  return controller;
}

void CollectibleFactory::Destroy(const Ref<CollectibleController>& controller) {
  if (!controller) return;
  // Cleanup makes the controller forget its main view, so the view is then looked up below the
  // view root, even if it is inactive.
  controller->Cleanup();
  // The template factory may already be gone. The controller is still released then.
  if (const Ref<TemplateFactory> templates = TemplateFactory::Instance())
    templates->Destroy(controller->GetViewRoot()->GetBelow<MainCollectibleView>(Inactive::Too));
  objectPool.Release(controller);
}
}  // namespace Corvid
