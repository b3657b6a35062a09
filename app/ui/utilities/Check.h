// BehaviourExtension, AssetObjectExtension: what components and data assets ask of their authored fields.
// For a reference, a component has Check(reference, "field") of its own.
#pragma once
#include <string_view>

#include "app/Corvid.h"
#include "engine/base/TypeName.h"

namespace Engine {
class Component;
}

namespace Corvid {
class BehaviourExtension {
 public:
  // Answers the condition; where it fails, a warning names the field.
  static bool Check(const Component& component, bool condition, std::string_view name);
};

class AssetObjectExtension {
 public:
  template <class T, class Condition>
  static bool Check(const T& asset, const Condition& condition, std::string_view name) {
    return bool(condition) || Warn(TypeName(asset), name);
  }

 private:
  friend class BehaviourExtension;
  static bool Warn(std::string_view type, std::string_view name, const Object* about = nullptr);
};
}  // namespace Corvid
