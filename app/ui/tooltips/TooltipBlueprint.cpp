#include "app/ui/tooltips/TooltipBlueprint.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(TooltipBlueprintData, FIELD(Type, "type"), FIELD(TitleData, "title"), FIELD(BodyData, "body"),
       FIELD(ImageData, "image"), FIELD(DividerData, "divider"), FIELD(TemplateData, "template"),
       FIELD(ButtonGroupData, "buttonGroup"))
COMPONENT(TooltipBlueprint, FIELD(blueprintData))
COMPONENT(TooltipBlueprintToggler, FIELD(activeBlueprintData), FIELD(inactiveBlueprintData),
          METHOD(SetActiveBlueprint), BASE(TooltipBlueprint))

static void AddEntry(TooltipData& data, const TooltipBlueprintData& entry) {
  using enum TooltipGenerationData::BlockType;
  switch (entry.Type) {
    case Title:
      return data.AddBlock(Title, entry.TitleData);
    case Body:
      return data.AddBlock(Body, entry.BodyData);
    case Image:
      return data.AddBlock(Image, entry.ImageData);
    case Divider:
      return data.AddBlock(Divider, entry.DividerData);
    case ButtonGroup:
      return data.AddBlock(ButtonGroup, entry.ButtonGroupData);
    case Template:
      return data.AddBlock(Template, entry.TemplateData);
  }
}

TooltipData TooltipBlueprint::GetData() const {
  TooltipData data;
  for (const TooltipBlueprintData& entry : blueprintData) AddEntry(data, entry);
  return data;
}
}  // namespace Corvid
