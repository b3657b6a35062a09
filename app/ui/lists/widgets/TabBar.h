// TabBar: a tab for each title, one of them selected. They share its room evenly, or by its layout.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class ActivityRooster;
enum class ActivityType;

class Tab : public Component {
 public:
  enum class AlignmentOptions { None, Left, Right };

  void Init(int index, const Handler<void(int)>& clicked, AlignmentOptions alignment);
  void RefeshAlignmentObjects(AlignmentOptions alignment);
  void SetTitle(const std::string& text);
  void SetIcon(const Sprite& sprite);
  void SetActivityType(std::optional<ActivityType> type);
  void SetSelected(bool selected);
  void SetUsable(bool usable);
  const Ref<Button>& GetButtonForTab() const { return button; }

 private:
  void SetTabTextColor(bool selected);

  Ref<Button> button;
  Ref<Text> title;
  Ref<Picture> icon;
  Ref<SceneObject> highlight;
  Ref<Toggle> toggle;  // used in place of highlight: the kit's tabs look chosen by their toggle
  Ref<ActivityRooster> activityRooster;
  std::string tabName = "Tab";
  std::vector<Ref<SceneObject>> defaultAlignmentDetails, leftAlignmentDetails, rightAlignmentDetails;
  Color regularColor, selectedColor;
  bool changeColorOnSelect = false;
};

class TabBar : public Component {
 public:
  enum class Direction { Horizontal, Vertical };
  BOOST_DESCRIBE_NESTED_ENUM(Direction, Horizontal, Vertical)

  Engine::Event<int> tabClicked;   // by the user, before it is selected
  Engine::Event<int> tabSelected;  // by whomever, Init too

  // A tab without an entry in `tabStates` is enabled.
  void Init(int startTab, const std::vector<bool>& tabStates, const std::vector<std::string>& tabTitles,
            const std::vector<Sprite>& tabIcons = {},
            const std::vector<std::optional<ActivityType>>& activityTypes = {});
  void FitTabs();
  void EnableTab(int index, bool enabled);
  void TabSelected(int index);
  void TabClicked(int index);
  const std::vector<Ref<Tab>>& GetTabs() const { return tabs; }  // hidden ones too

  void OnResized() override { FitTabs(); }

 private:
  void AddTab();

  Direction direction = Direction::Horizontal;
  double spacing = 0;
  Ref<Tab> tab;              // the template, and the first of them
  Ref<Rectangle> tabWindow;  // its own rectangle, if unset
  Vector2 tabPivot{0.5, 0.5};
  int numTabs = 0;
  std::vector<Ref<Tab>> tabs;
};
}  // namespace Corvid
