// What the view of a screen implements to get the record it is opened with, and to have a say in being left.
#pragma once
#include <any>

#include "app/Corvid.h"

namespace Corvid {
void LogWrongOpeningRecord(const std::type_info& given, const std::type_info& wanted);

// Null when the screen was opened without a record. A record of another type is the caller's mistake: it is
// logged, and counts as none.
template <class T>
const T* OpeningRecord(const std::any& initializerData) {
  const T* record = std::any_cast<T>(&initializerData);
  if (!record && initializerData.has_value()) LogWrongOpeningRecord(initializerData.type(), typeid(T));
  return record;
}

class IInitializer {
 public:
  // The record may be empty. Read it with OpeningRecord.
  virtual void Initialize(const std::any& initializerData) = 0;
  // Called when the container that shows the view begins to leave.
  virtual void TransitionOut() {}

 protected:
  ~IInitializer() = default;
};

// For a view that is opened with one type of record. Opened without one, the view gets that type's defaults.
template <class T>
class ITypedInitializer : public IInitializer {
 public:
  virtual void Initialize(const T& initializerData) = 0;

 protected:
  ~ITypedInitializer() = default;

 private:
  void Initialize(const std::any& initializerData) final {
    const T* record = OpeningRecord<T>(initializerData);
    Initialize(record ? *record : T{});
  }
};

class IEditableInitializer {
 public:
  // Asked before the app goes back. Answering false keeps the view on screen.
  virtual Task<bool> TryHaltAsync() = 0;

 protected:
  ~IEditableInitializer() = default;
};
}  // namespace Corvid
