/*
 * Turns template ids into views taken from a pool. InitializeTemplates fills a table by type and
 * id, from the common group and then from that of the running app. Create looks an entry up there,
 * picks its small or normal view, checks the type, and has the pool supply an object that is
 * fitted to its parent and built. Destroy cleans a view up and gives it back. OnCreated sets up
 * both pool and table, so it has to run before the first Create.
 */
#include "app/collectibles/cards/TemplateFactory.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

RECORD(CollectibleTemplate, FIELD(id), FIELD(normalView), FIELD(smallView))
RECORD(CollectibleTemplateGroup, FIELD(frontTemplates), FIELD(backTemplates), FIELD(uiTemplates),
       FIELD(meshTemplates))
RECORD(AppCollectibleTemplateGroup, FIELD(App), FIELD(TemplateGroup))
COMPONENT(TemplateFactory, FIELD(commonTemplates), FIELD(appTemplates), FIELD(objectPoolRoot))

void FillParent(const Ref<SceneObject>& object) {
  if (const Ref<Rectangle> rectangle = object->Get<Rectangle>())
    RectTransformExtensions::Stretch(rectangle);
  else
    object->GetPlacement().SetLocalPosition({});
  // An object from the pool may still be turned or scaled from its last use, so both are reset
  // whether or not it has a Rectangle.
  object->GetPlacement().SetLocalRotation({});
  object->GetPlacement().SetLocalScale({1, 1, 1});
}

void CollectibleTemplateGroup::LoadCollectibleTemplates() {
  // The list holds pointers, so Load runs on the group's own entries and not on copies.
  for (auto* listed : {&frontTemplates, &backTemplates, &uiTemplates, &meshTemplates})
    for (CollectibleTemplate& entry : *listed) {
      entry.normalView.Load();
      entry.smallView.Load();
    }
}

void TemplateFactory::OnCreated() {
  if (!commonTemplates)
    AppLog::LogWarning(Format("{0} has invalid '{1}' value", TypeName(*this), "commonTemplates"));
  // Without a root of its own the pool works below the factory's object.
  objectPool = PooledFactory<CollectibleView>(objectPoolRoot ? objectPoolRoot : GetObject());
  InitializeTemplates();
}

void TemplateFactory::InitializeTemplates() {
  // The table starts empty, so that groups dropped since the last call leave nothing behind. The
  // common group has to go first, because a later entry replaces an earlier one with the same type
  // and id.
  templates.clear();
  Extract(commonTemplates);
  for (const AppCollectibleTemplateGroup& entry : appTemplates)
    if (entry.App == GameConfig::GetApp()) Extract(entry.TemplateGroup);
}

void TemplateFactory::Extract(const std::shared_ptr<CollectibleTemplateGroup>& group) {
  if (!group) return AppLog::LogWarning("Invalid template in TemplateFactory!");
  Extract(TemplateType::UIFrontTemplate, group->frontTemplates);
  Extract(TemplateType::UIBackTemplate, group->backTemplates);
  Extract(TemplateType::UITemplate, group->uiTemplates);
  Extract(TemplateType::MeshTemplate, group->meshTemplates);
}

void TemplateFactory::Extract(TemplateType type, const std::vector<CollectibleTemplate>& listed) {
  for (const CollectibleTemplate& entry : listed) {
    // The table keeps a copy of the entry. The second value is true only for a new id: if the
    // common and the app group both hold "36", the app's entry wins and the replacement is logged.
    const bool isNew = templates[type].insert_or_assign(entry.id, entry).second;
    if (!isNew || entry.id.empty())
      AppLog::LogError(
          Format("Duplicate templates found! Overwriting... TemplateType={0} id='{1}'", type, entry.id));
  }
}

Task<> TemplateFactory::LoadTemplates() {
  // Groups that are null are passed over here without a word; Extract is the one that warns of
  // them.
  for (const AppCollectibleTemplateGroup& entry : appTemplates)
    if (entry.TemplateGroup) entry.TemplateGroup->LoadCollectibleTemplates();
  if (commonTemplates) commonTemplates->LoadCollectibleTemplates();
  co_return;
}

void TemplateFactory::ConfigAddAppTemplate(GameConfig::AppName app,
                                           std::shared_ptr<CollectibleTemplateGroup> group) {
  // The first group for an app stays and a second one is refused. To replace it, call
  // ClearAppTemplates before adding.
  if (std::ranges::count(appTemplates, app, &AppCollectibleTemplateGroup::App))
    return AppLog::LogError(Format(
        "Attempting to add app template for app={0} but it has already been added! Only add 1 per app", app));
  appTemplates.push_back({app, std::move(group)});
}

static std::string Describe(const CollectibleModel* model) {
  return Format("collectibleId={0}, collectibleName='{1}'", model ? model->GetId() : "",
                model ? model->GetFullName() : "");
}

// The result points into the templates table, so it holds only until InitializeTemplates clears
// that table. The model serves the log messages alone and may be null.
CollectibleTemplate* TemplateFactory::Find(TemplateType type, const std::string& id,
                                           const CollectibleModel* model) {
  const auto kind = templates.find(type);
  if (kind == templates.end()) {
    AppLog::LogError(Format("TemplateFactory.Create() : unable to locate template type! type={0}, {1}", type,
                            Describe(model)));
    return nullptr;
  }
  // An empty id does not count as found even if the table has an entry under it, and so it leads
  // to the fallback.
  if (const auto named = kind->second.find(id); named != kind->second.end() && !id.empty())
    return &named->second;
  // The fallback is sought within the same type, so each type needs its own entry "998" to have
  // one.
  const auto fallback = kind->second.find(FALLBACK_TEMPLATE_ID);
  const bool hasFallback = fallback != kind->second.end();
  AppLog::LogError(
      Format("TemplateFactory.Create() : unable to locate template{0}! type={1}, templateId='{2}', {3}",
             hasFallback ? " and fallback used instead" : "", type, id, Describe(model)));
  return hasFallback ? &fallback->second : nullptr;
}

Ref<CollectibleView> TemplateFactory::Create(const std::string& templateId,
                                             const std::shared_ptr<CollectibleModel>& model,
                                             const CollectibleCreationData& data,
                                             const Ref<SceneObject>& parent, const Wanted& wanted) {
  CollectibleTemplate* entry = Find(data.Type, templateId, model.get());
  if (!entry) return {};
  Ref<CollectibleView> original =
      data.Size == TemplateSize::Small ? entry->smallView.GetAssetReference() : nullptr;
  // A small view that yields no asset is no error, as the normal one is tried next. For other
  // sizes smallView is not looked at.
  if (!original) original = entry->normalView.GetAssetReference();
  if (!original) {
    AppLog::LogError("TemplateFactory.Create() : template does not have a main view! template=" + entry->id);
    return {};
  }
  // The type is checked on the original, before the pool is asked, so that a mismatch leaves no
  // view behind that would have to be given back.
  if (!wanted.Fits(original)) {
    AppLog::LogError(
        Format("{0} failed to create View object because template is not of {1} type! template={2}, {3}",
               TypeName(*this), TypeName(wanted.Type), entry->id, Describe(model.get())));
    return {};
  }
  const Ref<CollectibleView> view = objectPool.Acquire(original, parent);
  if (!view) return {};
  // The object is fitted before Build, so that Build already works on a view in its place.
  FillParent(view->GetObject());
  view->Build(model, data);
  return view;
}

void TemplateFactory::Destroy(const Ref<CollectibleView>& view) {
  if (!view) return;
  // Cleanup has to come before Release, because a released view may be handed out again for
  // another card.
  view->Cleanup();
  objectPool.Release(view);
}
}  // namespace Corvid
