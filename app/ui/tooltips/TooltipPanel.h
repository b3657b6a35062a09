// TooltipPanel: stacks a tooltip's blocks, each a copy of its template for that kind, and closes as the
// settings say.
#pragma once
#include "app/ui/tooltips/TooltipData.h"
#include "app/ui/tooltips/TooltipSettings.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TooltipBlock;

struct TooltipBlockPair {
  TooltipGenerationData::BlockType Type = TooltipGenerationData::BlockType::Title;
  Ref<TooltipBlock> Block;
};

class TooltipPanel : public Component {
 public:
  using Component::Show;
  // Without settings only the manager closes the tooltip.
  void Show(const TooltipData& data, TooltipDisplaySettings* settings);
  virtual void Hide();

  void OnCreated() override;
  void OnFrame() override;

 protected:
  // Whether the panel has neither blocks nor a close button.
  bool IsEmpty() const { return blocks.empty() && !closeButtonActive; }

 private:
  void SetupBlocks(const TooltipData& data);
  void SetupDisplay(TooltipDisplaySettings& settings);
  void SetupForcedInteraction(TooltipDisplaySettings& settings);
  void ShowCloseText(const std::string& ownText) const;
  bool OnBack();
  void OnClose();

  Ref<SceneObject> blockAttach;
  std::vector<TooltipBlockPair> tooltipBlocks;  // when a type is listed twice, the later block counts
  Ref<Button> closeButton;
  Ref<Text> closeText;
  std::string defaultCloseTerm;

  std::vector<Ref<TooltipBlock>> blocks;
  bool closeButtonActive = false, tapAnywhereToClose = false;
  std::optional<double> closeTimer;  // seconds left
  Subscription onForceElementClick;
  std::int64_t shownIn = 0;  // which frame
  int showings = 0;
};
}  // namespace Corvid
