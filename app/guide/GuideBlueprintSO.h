// GuideScriptSO and GuideBlueprintSO: a guided tutorial and its steps, as content writes them. The scripts
// are found by name: "Guides/TideFTUE".
//
//   { "GuideBlueprintSO": {
//     "interactionType": "TIP", "closeMode": ["Button"],
//     "blueprintData": [{ "type": "Title", "title": { "term": "Guide/WELCOME" } }] } }
//
// One file is one object, so a step that a screen's anchors name is the very step that the guide runs.
#pragma once
#include "app/ui/tooltips/TooltipBlueprint.h"
#include "app/ui/tooltips/TooltipSettings.h"

namespace Corvid {
enum class GuideInteractionType {
  CLAIM,       // of a free reward; done after the celebration
  STORE,       // waits for a product's tile; done after the way to its page
  PURCHASE,    // done after the celebration
  NAV,         // done after the way to another screen
  AWARD,       // waits for an award's card; done after the celebration
  TIP,         // done when the tooltip closes
  MYSTERYBOX,  // done when the tooltip closes, like TIP
  NONE,        // done at once
};
BOOST_DESCRIBE_ENUM(GuideInteractionType, CLAIM, STORE, PURCHASE, NAV, AWARD, TIP, MYSTERYBOX, NONE)

class GuideBlueprintSO {
 public:
  using CloseMode = TooltipDisplaySettings::CloseMode;

  TooltipData GetData() const;
  // Empty without a term.
  std::string GetTooltipTitle() const;
  std::string GetTooltipSubtitle() const;
  // The anchor still has to fill in the elements.
  TrackerTooltipData GetTooltipData() const;
  TooltipDisplaySettings GetTooltipDisplaySettings() const;
  // True when one of the step's blocks brings a title of its own.
  bool HasTemplateHeader() const;

  std::vector<TooltipBlueprintData> blueprintData;
  int DelayInMS = 100;  // before the step begins
  GuideInteractionType InteractionType = GuideInteractionType::CLAIM;
  bool FullScreen = false;           // no element is pointed at
  std::string ProductId;             // the store product or the award that the step waits for
  std::string AnalyticsActionEvent;  // what is reported when the step is done
  std::string titleTerm, subtitleTerm;

  // These mean the same as in TrackerTooltipData.
  bool showTail = true, showArrow = true, showScrim = true, scrimOnly = false, blockInput = true,
       enablePointerDrag = true, autoPosition = true;
  Align attachLocation = Align::Upper, offsetLocation = Align::Lower;
  Vector2 offset;

  std::vector<CloseMode> closeMode;
  std::string closeTerm;
  double displayTime = 0;

  // ---- Never authored. The app gives these, and all who use the step see them.

  std::vector<std::function<void()>> ButtonActions;  // of the tooltip's buttons, in their order
  Engine::Event<GuideBlueprintSO&> TriggerTooltip;   // heard by the anchors that can show the tooltip

 private:
  void BindActions(TooltipButtonBlockData& buttons) const;
};

class GuideScriptSO {
 public:
  std::string Type;  // one of GuideTypes
  int Version = 0;
  std::vector<std::shared_ptr<GuideBlueprintSO>> Substeps;
};

// ---- What elements on screen tell of themselves, through GlobalEventDispatcher

// Raised when an element has come up. The item is the id of a store product, or of an award's definition.
struct ItemReadyEvent {
  std::string Item;
};
// Raised when an element that starts a guide was pressed.
struct GuideInteractionEvent {
  std::shared_ptr<GuideScriptSO> Guide;
};
}  // namespace Corvid
