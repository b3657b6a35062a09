/*
 * Collects the numbered tips, wraps each in a TextCyclerData and hands them on to be shuffled; the
 * inherited loop then gives one at a time to TextCyclerView::Init.
 */
#include "app/ui/widgets/TipCycler.h"

#include "app/core/text/TermLookup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(TextCyclerView, FIELD(label))
COMPONENT(TipCycler, FIELD(view), BASE(ObjectCyclerBase))

std::vector<TextCyclerData> TextCyclerData::GenerateData(const std::vector<std::string>& texts) {
  std::vector<TextCyclerData> data;
  // The first braces initialize the empty base, which an aggregate counts as an element before
  // Text.
  for (const std::string& text : texts) data.push_back({{}, text});
  return data;
}

void TextCyclerView::Init(const TextCyclerData& data) {
  label->SetText(data.Text);
}

std::vector<std::string> TipCycler::FindTips() {
  std::vector<std::string> tips;
  for (int i = 0; i < MAX_COUNT; ++i) {
    std::string tip = TermLookup::Get(LOC_KEY + std::to_string(i));
    if (tip.empty()) break;
    tips.push_back(std::move(tip));
  }
  return tips;
}

void TipCycler::OnCreated() {
  ObjectCycler::OnCreated();
  // Must come before StartSequence, which may start the loop and already reads allowSkip.
  Init(DISPLAY_TIME, ALLOW_SKIP, SKIP_DELAY);
  StartSequence(TextCyclerData::GenerateData(FindTips()), true);
}
}  // namespace Corvid
