// What the view of a screen implements to get the record it is opened with, and to have a say in being left.
#pragma once
#include <any>

#include "app/Corvid.h"

namespace Corvid {
class IInitializer {
 public:
  // The record may be empty. One of an unknown type counts as none.
  virtual void Initialize(const std::any& initializerData) = 0;
  // The container that shows the view begins to leave.
  virtual void TransitionOut() {}

 protected:
  ~IInitializer() = default;
};

// For a view that is opened with one type of record. Without one it gets that type's defaults.
template <class T>
class ITypedInitializer : public IInitializer {
 public:
  virtual void Initialize(const T& initializerData) = 0;

 protected:
  ~ITypedInitializer() = default;

 private:
  void Initialize(const std::any& initializerData) final {
    const T* record = std::any_cast<T>(&initializerData);
    Initialize(record ? *record : T{});
  }
};

class IEditableInitializer {
 public:
  // Asked before going back. False: the view refuses to be left.
  virtual Task<bool> TryHaltAsync() = 0;

 protected:
  ~IEditableInitializer() = default;
};
}  // namespace Corvid
