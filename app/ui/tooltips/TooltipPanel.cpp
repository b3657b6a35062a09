/*
 * Builds a tooltip out of cloned block templates and watches for what may close it. Show makes the
 * blocks, then turns the close modes into a flag, a timer, a visible button or a listener on the
 * forced element. A tap, the timer, the back key, the close button and the forced element all end
 * in OnClose. That asks the manager rather than hiding the panel directly, so the manager's mode
 * is reset and OnHide is raised; the manager calls Hide in turn.
 */
#include "app/ui/tooltips/TooltipPanel.h"

#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/tooltips/TooltipBlock.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {
using CloseMode = TooltipDisplaySettings::CloseMode;

RECORD(TooltipBlockPair, FIELD(Type, "type"), FIELD(Block, "block"))
COMPONENT(TooltipPanel, FIELD(blockAttach), FIELD(tooltipBlocks), FIELD(closeButton), FIELD(closeText),
          FIELD(defaultCloseTerm))

void TooltipPanel::OnCreated() {
  // The templates stay hidden themselves; SetupBlocks shows their clones.
  for (const TooltipBlockPair& pair : tooltipBlocks) pair.Block.Show(false);
  if (closeButton) Listen(closeButton->Clicked, &TooltipPanel::OnClose);
}

void TooltipPanel::Show(const TooltipData& data, TooltipDisplaySettings* settings) {
  Show(true);
  shownIn = FrameNumber();
  SetupBlocks(data);
  TooltipDisplaySettings none;
  SetupDisplay(settings ? *settings : none);
}

void TooltipPanel::Hide() {
  Show(false);
  // The ways to close are reset here, but the blocks stay until the next SetupBlocks replaces
  // them.
  tapAnywhereToClose = false;
  closeTimer.reset();
  onForceElementClick.Drop();
  // A click callback keeps the number of its own showing, say 3. If it still runs after this, it
  // finds 4 and leaves the next tooltip open.
  ++showings;
}

void TooltipPanel::SetupBlocks(const TooltipData& data) {
  for (const Ref<TooltipBlock>& block : std::exchange(blocks, {})) block.Destroy();
  blockAttach.Show(!data.GenerationData.empty());
  for (const TooltipGenerationData& entry : data.GenerationData) {
    const auto pair =
        std::ranges::find(tooltipBlocks.rbegin(), tooltipBlocks.rend(), entry.Type, &TooltipBlockPair::Type);
    // A type without a template is skipped and the remaining blocks still appear. IsEmpty counts
    // the blocks made, not the entries in the data.
    if (pair == tooltipBlocks.rend()) continue;
    const Ref<TooltipBlock> block = blocks.emplace_back(Clone(pair->Block, blockAttach));
    block.Show();
    if (entry.BlockData) block->Init(*entry.BlockData);
  }
}

void TooltipPanel::SetupDisplay(TooltipDisplaySettings& settings) {
  // This has to come first: when the forced element is absent or hidden it adds TapAnywhere to the
  // settings, which the next line reads.
  if (settings.CloseModeEnabled(CloseMode::ForceInteraction)) SetupForcedInteraction(settings);
  tapAnywhereToClose = settings.CloseModeEnabled(CloseMode::TapAnywhere);
  if (tapAnywhereToClose)
    BackButtonManager::Instance().Try(&BackButtonManager::AddHandler,
                                      BackButtonManager::BackHandler(this, &TooltipPanel::OnBack));
  closeButtonActive = closeButton && settings.CloseModeEnabled(CloseMode::Button);
  closeButton.Show(closeButtonActive);
  // An empty timer means no time limit, so a DisplayTime without the Timed mode has no effect.
  closeTimer =
      settings.CloseModeEnabled(CloseMode::Timed) ? std::optional(settings.DisplayTime) : std::nullopt;
  if (closeText) ShowCloseText(settings.CloseText);
}

void TooltipPanel::SetupForcedInteraction(TooltipDisplaySettings& settings) {
  const Ref<Button> element = settings.ForceInteractionElement;
  if (!element || !element->GetObject()->IsActive()) {
    // A tooltip that waits for an element nobody can click might otherwise have no way to close.
    if (!settings.CloseModeEnabled(CloseMode::TapAnywhere))
      settings.CloseModes.push_back(CloseMode::TapAnywhere);
    return;
  }
  // The same click may have brought the next tooltip already.
  onForceElementClick = element->Clicked.Add(this, [this, showing = showings] {
    if (showing == showings) OnClose();
  });
}

void TooltipPanel::ShowCloseText(const std::string& ownText) const {
  // The settings' text is shown directly, whereas the default is a term that must be looked up
  // first.
  if (!ownText.empty()) return closeText->SetText(ownText);
  if (defaultCloseTerm.empty()) return AppLog::LogWarning("No default close term found!");
  closeText->SetText(TermLookup::Get(defaultCloseTerm));
}

void TooltipPanel::OnFrame() {
  if (shownIn == FrameNumber()) return;  // the press that opened the tooltip doesn't close it
  if (tapAnywhereToClose && Pointer::WentDown()) return OnClose();
  if (!closeTimer) return;
  *closeTimer -= FrameTime();
  // A DisplayTime of 0 still lasts past the frame that showed the tooltip, because OnFrame returns
  // before counting in that one.
  if (*closeTimer < 0) OnClose();
}

// The back key closes a tooltip that a tap anywhere would close, before it leaves the screen.
bool TooltipPanel::OnBack() {
  // Hide doesn't take the back handler out, so a call may come when the tooltip has gone or has
  // been replaced by one that a tap doesn't close.
  if (!tapAnywhereToClose || !IsActive()) return false;
  OnClose();
  return true;
}

void TooltipPanel::OnClose() {
  TooltipManager::Instance()->OnHideTooltips();
}
}  // namespace Corvid
