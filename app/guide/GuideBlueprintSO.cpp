/*
 * Turns an authored guide step into what the tooltips take: blocks, tracking options and display
 * settings. The getters build new values from the step's fields on each call, so a result doesn't
 * follow later changes to the step. ButtonActions has to be filled before GetData, which copies
 * the actions into the button blocks.
 */
#include "app/guide/GuideBlueprintSO.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
using BlockType = TooltipGenerationData::BlockType;

// A second argument gives the key in the content where it differs from the member's name:
// InteractionType is read from "interactionType".
RECORD(GuideBlueprintSO, FIELD(blueprintData), FIELD(DelayInMS, "delayInMS"),
       FIELD(InteractionType, "interactionType"), FIELD(FullScreen, "fullScreen"),
       FIELD(ProductId, "productId"), FIELD(AnalyticsActionEvent, "analyticsActionEvent"), FIELD(titleTerm),
       FIELD(subtitleTerm), FIELD(showTail), FIELD(showArrow), FIELD(showScrim), FIELD(scrimOnly),
       FIELD(blockInput), FIELD(enablePointerDrag), FIELD(autoPosition), FIELD(attachLocation),
       FIELD(offsetLocation), FIELD(offset), FIELD(closeMode), FIELD(closeTerm), FIELD(displayTime))
RECORD(GuideScriptSO, FIELD(Type, "type"), FIELD(Version, "version"), FIELD(Substeps, "substeps"))

static std::string TextOf(const std::string& term) {
  return term.empty() ? "" : TermLookup::Get(term);
}

std::string GuideBlueprintSO::GetTooltipTitle() const {
  return TextOf(titleTerm);
}

std::string GuideBlueprintSO::GetTooltipSubtitle() const {
  return TextOf(subtitleTerm);
}

TooltipData GuideBlueprintSO::GetData() const {
  TooltipData data;
  // Each block is a copy, so the title and the actions added below don't reach blueprintData, and
  // the next call starts from the authored blocks again.
  for (TooltipBlueprintData block : blueprintData) {
    if (block.Type == BlockType::Template) block.TemplateData.AddTitle(titleTerm, subtitleTerm);
    if (block.Type == BlockType::ButtonGroup) BindActions(block.ButtonGroupData);
    block.AddTo(data);
  }
  return data;
}

void GuideBlueprintSO::BindActions(TooltipButtonBlockData& buttons) const {
  // The shorter list decides: with three buttons and two actions, the third button keeps the
  // action it had.
  const size_t count = std::min(buttons.ButtonData.size(), ButtonActions.size());
  for (size_t i = 0; i < count; ++i) buttons.ButtonData[i].Action = ButtonActions[i];
}

TrackerTooltipData GuideBlueprintSO::GetTooltipData() const {
  return {.ShowTail = showTail,
          .ShowArrow = showArrow,
          .ShowScrim = showScrim,
          .ScrimOnly = scrimOnly,
          .BlockInput = blockInput,
          .EnablePointerDrag = enablePointerDrag,
          .AutoPosition = autoPosition,
          .AttachLocation = attachLocation,
          .OffsetLocation = offsetLocation,
          .Offset = offset};
}

TooltipDisplaySettings GuideBlueprintSO::GetTooltipDisplaySettings() const {
  return {.CloseModes = closeMode, .DisplayTime = displayTime, .CloseText = TextOf(closeTerm)};
}

bool GuideBlueprintSO::HasTemplateHeader() const {
  // A Template block whose Template is unset doesn't count as a header.
  return std::ranges::any_of(blueprintData, [](const TooltipBlueprintData& block) {
    return block.Type == BlockType::Template && block.TemplateData.Template;
  });
}
}  // namespace Corvid
