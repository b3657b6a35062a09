// What a view can be bound to: a model that answers one value for each key of its own enumeration.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/PropertyValue.h"

namespace Corvid {

template <class KT>
class IPropertyFieldModel : public virtual BoxedModel {
 public:
  virtual PropertyValue GetProperyFieldValue(KT key) const = 0;
};

// A value that carries a model for a nested group, whatever keys the model has.
// It is held by a shared pointer.
class IPropertyFieldWrapper : public virtual BoxedModel {
 public:
  virtual std::string GetKey() const = 0;

  // Null when the carried model has other keys than these.
  template <class KT>
  std::shared_ptr<IPropertyFieldModel<KT>> GetProperyFieldModel() {
    return std::dynamic_pointer_cast<IPropertyFieldModel<KT>>(GetWrapped());
  }
  virtual std::shared_ptr<BoxedModel> GetWrapped() = 0;
};
}  // namespace Corvid
