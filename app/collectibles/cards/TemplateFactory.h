// TemplateFactory: knows the designs of cards, those of all editions and those of the running one, and builds
// views from them. Screens ask the CollectibleFactory.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/cards/CorvidAssetReference.h"
#include "app/collectibles/cards/views/CollectibleView.h"
#include "app/core/config/GameConfig.h"
#include "app/ui/pools/PooledFactory.h"

namespace Corvid {

struct CollectibleTemplate {
  std::string id;                                               // the id by which cards name their template
  CorvidAssetReference<CollectibleView> normalView, smallView;  // without a small one the normal one serves
};

struct CollectibleTemplateGroup {
  std::vector<CollectibleTemplate> frontTemplates, backTemplates, uiTemplates, meshTemplates;

  void LoadCollectibleTemplates();
};

struct AppCollectibleTemplateGroup {
  GameConfig::AppName App = GameConfig::AppName::Unknown;
  std::shared_ptr<CollectibleTemplateGroup> TemplateGroup;
};

class TemplateFactory final : public SceneSingleton<TemplateFactory> {
 public:
  static constexpr const char* FALLBACK_TEMPLATE_ID = "998";

  // Builds a view of the kind and size that the data name, and makes it fill its parent.
  // Null, with the reason in the log, when there is neither this template nor a fallback.
  template <class T = CollectibleView>
  Ref<T> Create(const std::string& templateId, const std::shared_ptr<CollectibleModel>& model,
                const CollectibleCreationData& data, const Ref<SceneObject>& parent) {
    const Wanted wanted{typeid(T), [](const Ref<CollectibleView>& view) { return bool(view.As<T>()); }};
    return Create(templateId, model, data, parent, wanted).template As<T>();
  }
  void Destroy(const Ref<CollectibleView>& view);
  using Component::Destroy;

  // Offers the templates of the running edition, which take the place of common ones with the same id.
  void InitializeTemplates();
  // Reads the templates of all editions now, so that no card has to wait for its own.
  Task<> LoadTemplates();

  const std::shared_ptr<CollectibleTemplateGroup>& GetCommonTemplates() const { return commonTemplates; }
  // Both take effect with the next InitializeTemplates.
  void ClearAppTemplates() { appTemplates.clear(); }
  void ConfigAddAppTemplate(GameConfig::AppName app, std::shared_ptr<CollectibleTemplateGroup> group);

  void OnCreated() override;

 private:
  struct Wanted {
    const std::type_info& Type;
    bool (*Fits)(const Ref<CollectibleView>& view);
  };
  Ref<CollectibleView> Create(const std::string& templateId, const std::shared_ptr<CollectibleModel>& model,
                              const CollectibleCreationData& data, const Ref<SceneObject>& parent,
                              const Wanted& wanted);
  CollectibleTemplate* Find(TemplateType type, const std::string& id, const CollectibleModel* model);
  void Extract(const std::shared_ptr<CollectibleTemplateGroup>& group);
  void Extract(TemplateType type, const std::vector<CollectibleTemplate>& listed);

  std::shared_ptr<CollectibleTemplateGroup> commonTemplates;
  std::vector<AppCollectibleTemplateGroup> appTemplates;
  Ref<SceneObject> objectPoolRoot;

  std::map<TemplateType, std::map<std::string, CollectibleTemplate>> templates;
  PooledFactory<CollectibleView> objectPool;
};

// Prepares an object that comes out of a pool: unturned, at its parent's place and, in the
// interface, as large as its parent.
void FillParent(const Ref<SceneObject>& object);
}  // namespace Corvid
