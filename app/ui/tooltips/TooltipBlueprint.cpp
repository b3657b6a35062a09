/*
 * Turns the block entries that content lists into the TooltipData that a panel shows. GetData
 * walks the entries in order and builds new data on each call, so switching a toggler changes what
 * later calls return, not data already handed out. AddTo lets the entry's type pick which one of
 * its data members goes in.
 */
#include "app/ui/tooltips/TooltipBlueprint.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(TooltipBlueprintData, FIELD(Type, "type"), FIELD(TitleData, "title"), FIELD(BodyData, "body"),
       FIELD(ImageData, "image"), FIELD(DividerData, "divider"), FIELD(TemplateData, "template"),
       FIELD(ButtonGroupData, "buttonGroup"))
COMPONENT(TooltipBlueprint, FIELD(blueprintData))
COMPONENT(TooltipBlueprintToggler, FIELD(activeBlueprintData), FIELD(inactiveBlueprintData),
          METHOD(SetActiveBlueprint), BASE(TooltipBlueprint))

void TooltipBlueprintData::AddTo(TooltipData& data) const {
  using enum TooltipGenerationData::BlockType;
  // AddBlock takes the data by value, so the tooltip owns a copy and the blueprint can be used
  // again.
  switch (Type) {
    case Title:
      return data.AddBlock(Title, TitleData);
    case Body:
      return data.AddBlock(Body, BodyData);
    case Image:
      return data.AddBlock(Image, ImageData);
    case Divider:
      return data.AddBlock(Divider, DividerData);
    case ButtonGroup:
      return data.AddBlock(ButtonGroup, ButtonGroupData);
    case Template:
      return data.AddBlock(Template, TemplateData);
  }
}

TooltipData TooltipBlueprint::GetData() const {
  TooltipData data;
  for (const TooltipBlueprintData& entry : blueprintData) entry.AddTo(data);
  return data;
}
}  // namespace Corvid
