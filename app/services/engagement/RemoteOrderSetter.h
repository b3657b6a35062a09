// RemoteOrderSetter: puts objects in the order that a setting names, such as "google, venzo".
#pragma once
#include <map>

#include "app/Corvid.h"

namespace Corvid {
class RemoteOrderSetter {
 public:
  using NamedObjects = std::map<std::string, Ref<SceneObject>>;  // by names in lower case

  // Objects that are named come first among their siblings. An unknown name takes no place.
  static void SetObjectOrder(const NamedObjects& objects, std::string_view order);
};
}  // namespace Corvid
