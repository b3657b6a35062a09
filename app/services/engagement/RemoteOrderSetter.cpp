/*
 * Gives scene objects their sibling index from a comma-separated list of names.
 */
#include "app/services/engagement/RemoteOrderSetter.h"

#include "app/core/utilities/Extensions.h"
#include "engine/base/text/Text.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
void RemoteOrderSetter::SetObjectOrder(const NamedObjects& objects, std::string_view order) {
  int index = 0;
  // Spaces and case don't matter. With "Google, other, Venzo" and no object called "other", google
  // gets 0 and venzo 1.
  for (const std::string& name : Split(ToLower(StringExtensions::RemoveWhiteSpace(order)), ','))
    if (const auto found = objects.find(name); found != objects.end() && found->second)
      found->second->SetIndex(index++);
}
}  // namespace Corvid
