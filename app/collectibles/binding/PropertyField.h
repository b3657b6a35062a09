// PropertyField: the base of all binders. A binder takes one value of a model and shows it in one kind of
// element.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binding/PropertyValue.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PropertyField : public Component {
 public:
  // A success with a message is a warning. Binders that load override this, the others Apply.
  virtual Task<TaskResult> SetValue(PropertyValue value);
  virtual void Cleanup() { meta = nullptr; }

  // What it shows just now, for messages. It is only worked out when one needs it.
  std::string GetMeta() const { return meta ? meta() : ""; }
  void SetMeta(std::function<std::string()> describe) { meta = std::move(describe); }
  void SetMeta(std::string text);

 protected:
  virtual TaskResult Apply(const PropertyValue& /*value*/) { return {true}; }

  // "'Name' TextPropertyField", as messages begin.
  std::string Describe() const;
  // Both log what they answer. A value of the wrong kind fails this binder alone.
  TaskResult Warn(const std::string& text) const;
  TaskResult Refuse(const PropertyValue& value, std::string_view wanted) const;
  TaskResult WarnOfMissingKey(const std::string& key) const;

  static void ShowAll(const std::vector<Ref<SceneObject>>& objects, bool on);
  // Models come from outside: only what lies on our own asset host is fetched, and only by https.
  static bool IsAssetAddress(const std::string& url);

 private:
  std::function<std::string()> meta;
};
}  // namespace Corvid
