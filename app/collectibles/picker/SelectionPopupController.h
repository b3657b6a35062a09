// SelectionPopupController: what all popups to pick things in have in common: a panel over the page that
// asks. It can be small or large, and is next time as the user left it, for each of those who ask.
#pragma once
#include "app/collectibles/picker/SelectionPopupData.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class EnhanceablePanel;
class LayoutEnhanceable;

class SelectionPopupController : public Component {
 public:
  void OnCreated() override;
  void OnResized() override { FitToPage(); }  // a page that is just opening hasn't its size yet

 protected:
  // Shows the popup. This showing lasts until the next one begins.
  template <class Selection>
  Latest::Run Open(const SelectionPopupData<Selection>& request) {
    const Latest::Run run = showing.Begin();
    Open(request.MinMargin, request.MaxMargin, request.SettingsKey);
    return run;
  }
  // Tells the outcome, and hides the popup, unless somebody else is using it by then.
  template <class Selection>
  Task<> Complete(Latest::Run run, SelectionCompleted<Selection> onComplete,
                  Task<SelectionResult<Selection>> selecting) {
    const SelectionResult<Selection> result = co_await selecting;
    onComplete(result.Selected, result.Code, result.Message);
    if (run.IsCurrent() && !IsGone()) Show(false);
  }

 private:
  void Open(std::optional<int> minimum, std::optional<int> maximum, std::string key);
  void FitToPage() const;
  PlayerPrefRecord<bool> GetRememberedState() const;
  void Remember(bool isMaximized) const;
  void OnMinimize() { Remember(false); }
  void OnMaximize() { Remember(true); }

  Ref<EnhanceablePanel> enhanceablePanel;    // unset: the popup has one size
  Ref<LayoutEnhanceable> layoutEnhanceable;  // the room above the popup
  int minMargin = 430, maxMargin = 0;
  double leastHeight = 0;  // of the panel when it is small: on low screens the page gives way

  std::optional<int> askedMinMargin, askedMaxMargin;  // in place of the usual ones, for this showing
  std::string settingsKey;
  bool initialized = false;
  Latest showing;
};
}  // namespace Corvid
