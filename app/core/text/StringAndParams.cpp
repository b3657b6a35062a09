#include "app/core/text/StringAndParams.h"

#include "app/core/text/LocalizationManager.h"
#include "app/core/text/TermLookup.h"

namespace Corvid {
static std::string Translate(const StringAndParams& text) {
  return LocalizationManager::ParseStringAndParams(TermLookup::Get(text.GetText()), text.GetParams());
}

StringAndParams::StringAndParams(std::string term, FormatArguments args) {
  if (Trim(term).empty()) return;
  m_Text = std::move(term);
  m_Params = std::move(args);
  m_IsRaw = false;
}

StringAndParams StringAndParams::Raw(std::string text) {
  StringAndParams raw;
  raw.m_Text = std::move(text);
  return raw;
}

std::string StringAndParams::ToLocalizedString() const {
  if (m_IsRaw) return m_Text;
  const std::string text = Translate(*this);
  return text.empty() ? "?¿?" + m_Text + "?¿?" : text;
}

std::string StringAndParams::ToString() const {
  std::string arguments;
  for (const FormatArgument& argument : m_Params) arguments += " " + argument.ToText();
  return fmt::format("m_Text={} m_Params-{} m_IsRaw={}", m_Text, arguments, m_IsRaw ? "True" : "False");
}

const std::string& TranslatedTerm::GetFinalText() const {
  if (!m_FinalText)
    m_FinalText = IsRaw() || !TermLookup::HasTranslation(GetText()) ? GetText() : Translate(*this);
  return *m_FinalText;
}
}  // namespace Corvid
