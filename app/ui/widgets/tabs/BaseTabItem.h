// BaseTabItem: one tab of a TabBarController, with a state that its decorations follow.
#pragma once
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ButtonDepressedDetection;

class BaseTabItem : public Component {
 public:
  enum class TabState { NotInteractable, Interactable, Depressed, DepressedNotInteractable, Highlighted };
  BOOST_DESCRIBE_NESTED_ENUM(TabState, NotInteractable, Interactable, Depressed, DepressedNotInteractable,
                             Highlighted)

  void Init(int place, std::string title, Handler<void(int)> callback, bool hidesIfEmpty);

  bool IsInteractable() const { return isInteractable; }
  bool GetHideIfEmpty() const { return hideIfEmpty; }
  TabState GetState() const { return myTabState; }
  // Also raised once before the first frame, so that decorations begin in step.
  Engine::Event<TabState> OnStateChange;

  void SetHighLighted(bool state);
  void SetInteractable(bool state);
  void ResetState();
  void OnDepress(bool isButtonInteractable);
  // The count stands behind the title in brackets, even when it is 0.
  void SetCounter(std::optional<int> counter);
  void ForceClick();
  void DebugStateChange();

  void OnCreated() override;
  void OnStarted() override { OnStateChange.Raise(myTabState); }

 private:
  void SetState(TabState state);
  void TellClick();

  Ref<Button> tabButton;
  Ref<ButtonDepressedDetection> depressedDetection;
  Ref<Text> textObject;

  Handler<void(int)> onClick;
  int index = -1;
  std::string text;
  bool hideIfEmpty = false, isInteractable = false, isHighLighted = false;
  TabState myTabState = TabState::NotInteractable;
};
}  // namespace Corvid
