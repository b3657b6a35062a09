// RequestBody: any record, seen for as long as it takes to write it into a request. `{}` is no body.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Record.h"

namespace Corvid {
class RequestBody {
 public:
  RequestBody() = default;
  template <class T>
  RequestBody(const T& record) {
    if constexpr (std::is_polymorphic_v<T>) {
      table = &FindTable(typeid(record));
      fields = dynamic_cast<const void*>(&record);
    } else {
      table = &TableOf<T>();
      fields = &record;
    }
  }

  explicit operator bool() const { return fields; }
  std::string AsJson() const { return fields ? WriteRecord(*table, fields) : ""; }
  std::string AsForm() const { return fields ? WriteRecordForm(*table, fields) : ""; }

 private:
  const FieldTable* table = nullptr;
  const void* fields = nullptr;
};
}  // namespace Corvid
