// TooltipBlueprint: a tooltip as content writes it.
//
//   "TooltipBlueprint": { "blueprintData": [
//     { "type": "Title", "title": { "term": "Help/DOUBLES" } }, { "type": "Divider" }, … ] }
#pragma once
#include "app/ui/tooltips/TooltipData.h"
#include "engine/scene/Component.h"

namespace Corvid {
// One block of a tooltip. Only the data for the block's type are read.
struct TooltipBlueprintData {
  void AddTo(TooltipData& data) const;

  TooltipGenerationData::BlockType Type = TooltipGenerationData::BlockType::Title;
  TooltipTextBlockData TitleData, BodyData;
  TooltipImageBlockData ImageData;
  TooltipDividerBlockData DividerData;
  TooltipTemplateBlockData TemplateData;
  TooltipButtonBlockData ButtonGroupData;
};

class TooltipBlueprint : public Component {
 public:
  TooltipData GetData() const;
  // Without a blueprint the data are empty.
  static TooltipData DataOf(const Ref<TooltipBlueprint>& blueprint) {
    return blueprint ? blueprint->GetData() : TooltipData();
  }

 protected:
  std::vector<TooltipBlueprintData> blueprintData;
};

// A blueprint with two versions, between which code chooses.
class TooltipBlueprintToggler : public TooltipBlueprint {
 public:
  void SetActiveBlueprint(bool active) {
    blueprintData = active ? activeBlueprintData : inactiveBlueprintData;
  }

 private:
  std::vector<TooltipBlueprintData> activeBlueprintData, inactiveBlueprintData;
};
}  // namespace Corvid
