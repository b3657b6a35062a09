// TextMarks: the caret and the selection, drawn over the text of the same node.
#pragma once
#include "engine/base/text/Text.h"
#include "engine/ui/Visual.h"

namespace Engine {
class TextMarks final : public Visual {
 public:
  // Without a caret the field isn't edited, or the caret just blinks.
  void Mark(const TextRange& selection, std::optional<std::size_t> caret);

 private:
  void Draw(Painter& painter) override;

  TextRange selection;
  std::optional<std::size_t> caret;
};
}  // namespace Engine
