#include "engine/draw/text/Words.h"

#include <memory>
#include <unicode/brkiter.h>

namespace Engine {
TextRange WordAt(const TextLayout& layout, Vector2 point) {
  const std::string& text = layout.GetText();
  const TextRange all{0, text.size()};
  if (layout.GetStyle().Masked || text.empty()) return all;
  // The caret that is nearest to a point in a letter may be the one behind the letter.
  std::size_t letter = layout.OffsetAt(point);
  if (letter == text.size() || layout.CaretAt(letter).X > point.X) letter = layout.Before(letter);

  UErrorCode failed = U_ZERO_ERROR;
  const std::unique_ptr<icu::BreakIterator> words(
      icu::BreakIterator::createWordInstance(icu::Locale::getDefault(), failed));
  UText* const read = utext_openUTF8(nullptr, text.data(), std::int64_t(text.size()), &failed);
  TextRange word = all;
  if (words) words->setText(read, failed);
  if (U_SUCCESS(failed)) {
    word.End = std::size_t(words->following(std::int32_t(letter)));
    word.Begin = std::size_t(words->previous());
  }
  utext_close(read);
  return word;
}
}  // namespace Engine
