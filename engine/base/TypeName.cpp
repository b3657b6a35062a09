/*
 * Turns the compiler's name of a type into a readable one. FullTypeName demangles it, drops
 * unnamed namespaces and puts dots for "::", and TypeName then cuts the namespaces off that
 * result.
 */
#include "engine/base/TypeName.h"

#include <cctype>
#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <string_view>

namespace Engine {
namespace {
std::string Demangled(const std::type_info& type) {
  int status = 0;
  // The demangler allocates the text with malloc, so free must release it. If it fails, the raw
  // name serves.
  const std::unique_ptr<char, decltype(&std::free)> text(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
  return text ? text.get() : type.name();
}
}  // namespace

std::string FullTypeName(const std::type_info& type) {
  const std::string text = Demangled(type);
  static constexpr std::string_view UNNAMED = "(anonymous namespace)::";
  std::string name;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text.compare(i, UNNAMED.size(), UNNAMED) == 0) {
      // One less, since the loop adds one itself.
      i += UNNAMED.size() - 1;
    } else if (text.compare(i, 2, "::") == 0) {
      name += '.';
      ++i;
    } else {
      name += text[i];
    }
  }
  return name;
}

std::string TypeName(const std::type_info& type) {
  const std::string full = FullTypeName(type);
  std::string name;
  // Namespaces are left out, within template arguments too.
  for (const char c : full) {
    if (c == '.') {
      // Takes back the identifier before the dot: "A.List<A.B>" becomes "List<B>".
      while (!name.empty() && (std::isalnum(static_cast<unsigned char>(name.back())) || name.back() == '_'))
        name.pop_back();
    } else {
      name += c;
    }
  }
  return name;
}
}  // namespace Engine
