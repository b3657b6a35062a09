// ServiceJournal: where the local form of an outside service notes what it was told, a line of JSON for each
// call, in "services/NAME.log" in the data folder. A full file becomes "NAME.old.log", in place of the
// former.
#pragma once
#include <boost/json/object.hpp>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class ServiceJournal {
 public:
  static constexpr std::uintmax_t LARGEST_FILE = 256 << 10;  // bytes

  // The values in the form in which a journal writes them.
  static boost::json::object Of(const OrderedMap<std::string, std::string>& values);

  constexpr explicit ServiceJournal(std::string_view name) : name(name) {}
  void Write(std::string_view call, const boost::json::object& details = {}) const;

 private:
  std::string_view name;
};
}  // namespace Corvid
