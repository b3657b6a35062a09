// Mangle: spoils a good answer.
#include "sandbox/Mangle.h"

#include <boost/json.hpp>
#include <random>

namespace Sandbox {
namespace {
namespace json = boost::json;

// Finds the n-th value below another one, counting n down on the way. Null when there are fewer values.
json::value* FindBelow(json::value& at, std::size_t& n) {
  const auto visit = [&n](json::value& child) { return n-- == 0 ? &child : FindBelow(child, n); };
  if (auto* object = at.if_object()) {
    for (auto& [key, child] : *object)
      if (json::value* found = visit(child)) return found;
  } else if (auto* array = at.if_array()) {
    for (json::value& child : *array)
      if (json::value* found = visit(child)) return found;
  }
  return nullptr;
}

std::size_t CountBelow(json::value& all) {
  std::size_t left = SIZE_MAX;
  FindBelow(all, left);
  return SIZE_MAX - left;
}

json::value Spoil(const json::value& good, unsigned how) {
  switch (how % 6) {
    case 0:
      return nullptr;
    case 1:
      return good.is_string() ? json::value(-7) : json::value("spoilt");
    case 2:
      return good.is_number() ? json::value(INT64_MAX) : json::value(json::array{});
    case 3:
      return good.is_number() ? json::value(-1e300) : json::value(json::object{});
    case 4:
      return good.is_string() ? json::value(std::string(5000, 'M')) : json::value(true);
    default:
      return json::value("");
  }
}

// Takes the value out of the object or list that holds it, however deep that lies.
void Remove(json::value& from, const json::value* gone) {
  if (auto* object = from.if_object()) {
    for (auto entry = object->begin(); entry != object->end(); ++entry)
      if (&entry->value() == gone) return void(object->stable_erase(entry));
    for (auto& [key, child] : *object) Remove(child, gone);
  } else if (auto* array = from.if_array()) {
    for (auto item = array->begin(); item != array->end(); ++item)
      if (&*item == gone) return void(array->erase(item));
    for (json::value& child : *array) Remove(child, gone);
  }
}
}  // namespace

std::string Mangle(const std::string& answer, unsigned seed) {
  static constexpr int SPOILT = 4;
  std::error_code error;
  json::value all = json::parse(answer, error);
  if (error) return answer;
  std::mt19937 chance(seed);
  for (int i = 0; i < SPOILT; ++i) {
    const std::size_t count = CountBelow(all);
    if (count == 0) break;
    std::size_t place = chance() % count;
    json::value* value = FindBelow(all, place);
    if (const unsigned how = chance(); how % 4 == 0)
      Remove(all, value);
    else
      *value = Spoil(*value, how / 4);
  }
  return json::serialize(all);
}

}  // namespace Sandbox
