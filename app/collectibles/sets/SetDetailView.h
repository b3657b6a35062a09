// SetDetailView: what stands above the lists of a set's screen: the set, the progress of what is chosen, the
// name of the level and the way to the one above.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ComplexMeter;
class SetView;
struct SetModel;

class SetDetailView final : public Component {
 public:
  void SetSet(const SetModel& set);
  void SetDescriptionVisible(bool visible);
  void SetHeaderVisible(bool visible);
  void SetListTitle(std::string term);

  // The button is named after the level to which it leads.
  void SetBackButton(Handler<void()> callback, std::string term);
  void HideBackButton();

  void SetCompletionMeterVisibility(bool visible);
  // The meter keeps its room, and shows nothing until it is set.
  void SetCompletionMeterLoading();
  void SetCompletionMeter(int current, int total);

  void OnCreated() override;

 private:
  void GoBack() { std::invoke(Handler(onBack)); }  // a copy: the level above sets another

  Ref<SetView> setView;
  Ref<ComplexMeter> completionMeter;
  Ref<SceneObject> completionMeterRoot;
  Ref<Text> listTitle, backButtonText;
  Ref<Button> backButton;
  Handler<void()> onBack;
};
}  // namespace Corvid
