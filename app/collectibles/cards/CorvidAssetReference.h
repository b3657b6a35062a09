// CorvidAssetReference: a template whose root carries a T. Content gives its file ("cards/fronts/Printed"),
// which is read when it is first wanted.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Json.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class Reading;
}

namespace Corvid {
class TemplateReference {
 public:
  std::string Path;  // empty: no template

  // False when there is no template, or it can't be read.
  bool Load();

 protected:
  Ref<SceneObject> loaded;
};
void ReadValue(TemplateReference& value, const Json& json, Reading& reading);
void WriteValue(const TemplateReference& value, Json& json);

template <class T>
class CorvidAssetReference : public TemplateReference {
 public:
  Ref<T> GetAssetReference() { return Load() ? loaded->Get<T>() : nullptr; }
};
}  // namespace Corvid
