// StringAndParams: a text to be shown later: a term with its arguments, or a raw text.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/Format.h"

namespace Corvid {
class StringAndParams {
 public:
  StringAndParams() = default;  // empty, and raw; so is one made of a blank term
  StringAndParams(std::string term, FormatArguments args = {});
  StringAndParams(const char* term) : StringAndParams(std::string(term)) {}
  static StringAndParams Raw(std::string text);

  const std::string& GetText() const { return m_Text; }
  const FormatArguments& GetParams() const { return m_Params; }
  bool IsRaw() const { return m_IsRaw; }
  void SetRaw(bool value) { m_IsRaw = value; }

  // A term without a translation shows between marks, so that somebody notices.
  std::string ToLocalizedString() const;
  std::string ToString() const;  // for logs

 private:
  std::string m_Text;
  FormatArguments m_Params;
  bool m_IsRaw = true;
};

// A text that is translated once, and stays so. A term without a translation shows as itself.
class TranslatedTerm : public StringAndParams {
 public:
  using StringAndParams::StringAndParams;
  TranslatedTerm(StringAndParams text) : StringAndParams(std::move(text)) {}

  const std::string& GetFinalText() const;

 private:
  mutable std::optional<std::string> m_FinalText;
};
using TranslatedTermEvent = Engine::Event<const TranslatedTerm&>;
}  // namespace Corvid
