// PropertyField: the base of all binders. A binder takes one value of a model and shows it in one kind of
// element.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyValue.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PropertyField : public Component {
 public:
  // Shows a value. A success with a message is a warning.
  // Binders that load something override this, and all others override Apply.
  virtual Task<TaskResult> SetValue(PropertyValue value);
  virtual void Cleanup() { meta = nullptr; }

  // Describes what the binder shows just now, for messages. The text is only made when a message needs it.
  std::string GetMeta() const { return meta ? meta() : ""; }
  void SetMeta(std::function<std::string()> describe) { meta = std::move(describe); }
  void SetMeta(std::string text);

 protected:
  virtual TaskResult Apply(const PropertyValue& /*value*/) { return {true}; }

  // How messages name this binder: "'Name' TextPropertyField".
  std::string Describe() const;
  // These log what they answer. A value of the wrong kind fails this binder alone.
  TaskResult Warn(const std::string& text) const;
  TaskResult Refuse(const PropertyValue& value, std::string_view wanted) const;
  TaskResult WarnOfMissingKey(const std::string& key) const;

  static void ShowAll(const std::vector<Ref<SceneObject>>& objects, bool on);
  // Addresses come with models from outside.
  // So only what lies on our own asset host is fetched, and only by https.
  static bool IsAssetAddress(const std::string& url);

 private:
  std::function<std::string()> meta;
};
}  // namespace Corvid
