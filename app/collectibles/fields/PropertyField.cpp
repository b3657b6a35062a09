/*
 * Gives binders their shared services: a default SetValue that finishes at once through Apply,
 * results that are logged as they are made, and the test for addresses that may be fetched.
 */
#include "app/collectibles/fields/PropertyField.h"

#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(PropertyField)

Task<TaskResult> PropertyField::SetValue(PropertyValue value) {
  co_return Apply(value);
}

void PropertyField::SetMeta(std::string text) {
  meta = [text = std::move(text)] { return text; };
}

std::string PropertyField::Describe() const {
  return Format("'{0}' {1}", GetObject()->GetName(), TypeName(*this));
}

TaskResult PropertyField::Warn(const std::string& text) const {
  AppLog::LogWarning(text);
  // The value counts as handled, so a warning doesn't make the load fail.
  return {true, text};
}

TaskResult PropertyField::Refuse(const PropertyValue& value, std::string_view wanted) const {
  std::string text = Format("{0} needs {1} but got {2}", Describe(), wanted, value.GetTypeName());
  if (const std::string what = GetMeta(); !what.empty()) text += " for " + what;
  AppLog::LogError(text);
  return {false, text};
}

TaskResult PropertyField::WarnOfMissingKey(const std::string& key) const {
  return Warn(Format("{0} could not find key [{1}]", Describe(), key));
}

void PropertyField::ShowAll(const std::vector<Ref<SceneObject>>& objects, bool on) {
  for (const Ref<SceneObject>& object : objects) object.Show(on);
}

bool PropertyField::IsAssetAddress(const std::string& url) {
  const std::string folder = URLs::GetEntityImageUrl();
  // The search starts behind the scheme, so it finds the slash that ends the host. That slash
  // stays in the compared prefix; without it, a longer host name with the same beginning would
  // match too.
  const size_t hostEnd = folder.find('/', std::string_view("https://").size());
  return folder.starts_with("https://") && hostEnd != folder.npos &&
         url.starts_with(folder.substr(0, hostEnd + 1));
}
}  // namespace Corvid
