// WebVariables: what an element's variables stand for. litehtml would know only those that were set before,
// and look for one that needs itself without end. For WebEffort and WebStyles.
#pragma once
#include <litehtml/litehtml.h>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {
class WebVariables {
 public:
  explicit WebVariables(const litehtml::element& element) : element(element) {}

  static bool AreUsedIn(std::string_view text) { return text.find(USE) != text.npos; }
  // Takes note of those that the declarations set.
  void AddFrom(const std::string& declarations);
  // The declaration without variables. Nothing when one has no value, but a ground or a variable that needs
  // an unset one is unset itself.
  std::optional<std::string> Fill(const std::string& property, const std::string& declaration) const;

 private:
  static constexpr std::string_view USE = "var(", MARK = "--";

  static std::string NameAt(std::string_view text, std::size_t use);
  std::optional<std::string> FillText(std::string text) const;
  std::optional<std::string> Find(const std::string& name) const;
  bool IsEndless(const std::string& name) const;

  const litehtml::element& element;
  litehtml::style written;
};
}  // namespace Engine
