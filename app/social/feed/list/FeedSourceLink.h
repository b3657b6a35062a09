// FeedSourceLink: names the article or the campaign that a thread belongs to, and opens it when it is tapped.
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/FeedPostModel.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class FeedSourceLink final : public Component {
 public:
  // Hidden for a thread that belongs to neither.
  void Show(FeedPost thread);
  void Hide() { GetObject()->SetActive(false); }

 private:
  using Component::Show;

  void OnCreated() override;
  Task<> Open();

  Ref<Text> title;
  Ref<Picture> image;
  Sprite articleSprite, eventSprite;

  FeedPost post;
};
}  // namespace Corvid
