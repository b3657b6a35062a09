// RichTextExtensions: search words lit up in a text, texts without their tags, labels that others mirror.
#pragma once
#include <string_view>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"

namespace Corvid {
class RichTextExtensions {
 public:
  // Tells a label whose text has changed, and the new text.
  static Engine::Event<const Ref<Text>&, const std::string&>& OnTextChange();
  static void SetTextWithEvent(const Ref<Text>& label, const std::string& text);

  // For a label that lies exactly over the one that shows the text: all is transparent but the words that
  // were found. The text is markup, so a name goes through EscapeMarkup first.
  static std::string HighlightText(std::string_view text, std::string_view textToHighlight, Color color);
  static void SetTextWithHighlights(const Ref<Text>& label, std::string_view text,
                                    std::string_view textToHighlight, Color color);

  // Puts each occurrence that isn't part of a tag into `pattern`, in place of {0}. It is found as by Find.
  static std::string MarkText(std::string_view text, std::string_view textToMark, std::string_view pattern);
  static std::string RemoveHtmlTags(std::string_view richText);
};
}  // namespace Corvid
