// StringRemapping: texts that content wants shown in place of others.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
class StringRemapping : public Component {
 public:
  void OnCreated() override;

  // A text for which there is no other stays as it is.
  std::string GetRemappedString(const std::string& str) const;

 private:
  OrderedMap<std::string, std::string> remapping;
};
}  // namespace Corvid
