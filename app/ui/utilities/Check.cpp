/*
 * Turns a failed test of an authored field into a logged warning that names the type and the
 * field; the false that Warn returns becomes the check's answer.
 */
#include "app/ui/utilities/Check.h"

#include "engine/base/text/Format.h"
#include "engine/scene/Component.h"

namespace Corvid {
bool BehaviourExtension::Check(const Component& component, bool condition, std::string_view name) {
  return condition || AssetObjectExtension::Warn(TypeName(component), name, &component);
}

bool AssetObjectExtension::Warn(std::string_view type, std::string_view name, const Object* about) {
  Log(LogLevel::Warning, Format("{0} has invalid '{1}' value", type, name), about);
  return false;
}
}  // namespace Corvid
