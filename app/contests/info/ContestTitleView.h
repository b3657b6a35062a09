// ContestTitleView: a contest's title, with an icon that tells how often its lineup may be changed. Once the
// user has had its prize, both look done.
#pragma once
#include "app/contests/ContestInfo.h"
#include "engine/base/math/Color.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct SwappingTypeIcons {
  ContestCardsSwappingType Type = ContestCardsSwappingType::LIMITED;
  Engine::Sprite InProgressIconSprite, CompletedIconSprite;  // either may be unset
};

class ContestIconView final : public Component {
 public:
  using Component::Show;
  void Show(ContestCardsSwappingType cardsSwappingType, bool completed);
  void Hide() { Component::Show(false); }

  void OnCreated() override;

 private:
  Ref<Picture> swappingTypeIconImage;
  std::vector<SwappingTypeIcons> swappingTypeIcons;

  Engine::Sprite defaultIcon;  // for types without an icon of their own
};

class ContestTitleView final : public Component {
 public:
  using Component::Show;
  // Null when there is no contest to tell of.
  void Show(const std::shared_ptr<const IContestInfo>& contest, bool completed = false);
  void Hide();

  void OnCreated() override;

 private:
  std::string GetTitle(const IContestInfo& contest, bool completed) const;

  Ref<ContestIconView> contestIconView;
  Ref<Text> titleText;  // with markup
  std::string completedTitleTemplate = "<#FFFFFF>{0}</color>";
  Color completedColorTint{0.35F, 0.35F, 0.35F, 1};
  Ref<Picture> titleImage;  // behind the title; may be unset
  std::vector<Ref<SceneObject>> objectsToShowOnCompleted, objectsToHideOnCompleted;

  Color defaultTitleImageColor = WHITE;
};
}  // namespace Corvid
