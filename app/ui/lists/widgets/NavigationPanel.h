// NavigationPanelController and its view: back, next and close for something with pages, and a dot for each.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class NavigationPanelView : public Component {
 public:
  Engine::Event<> Next, Back, Close;

  void SetBackButtonText(std::string text);
  void SetDotCount(int count);
  void ShowDotAtIndex(int index);
  void SetNextClickable(bool clickable);

  void OnCreated() override;

 private:
  Ref<Button> nextButton, backButton, closeButton;
  Ref<Picture> nextButtonArrow;
  Ref<Text> nextButtonText, backButtonText;
  std::vector<Ref<SceneObject>> indicators;
  Color inactiveColor = BLACK, activeColor = BLACK;
};

class NavigationPanelController : public Component {
 public:
  Engine::Event<> Next, Back, Close;

  void SetDotCount(int count);  // where there are fewer pages than dots
  // SetBackButtonText and ShowDotAtIndex also show the panel.
  void SetBackButtonText(std::string text);
  void ShowDotAtIndex(int index);
  void HandleNextButtonEnabledLogic(bool clickable);
  void Hide() { Show(false); }

  void OnCreated() override;

 private:
  Ref<NavigationPanelView> navigationPanelView;
};
}  // namespace Corvid
