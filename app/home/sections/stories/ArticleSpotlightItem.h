// ArticleSpotlightItem: a piece of news: its picture with the title beneath, or the title alone.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"
#include "app/home/sections/stories/ArticleSpotlightController.h"

namespace Corvid {
class TextureFetchAsync;

class ArticleSpotlightItem final : public SpotlightItemOf<ArticleSpotlightData> {
  void OnCreated() override;
  void Fill() override;
  void OnClicked();

  Ref<SceneObject> headerRoot, headerImageRoot, noHeaderRoot;
  Ref<Text> headerTitle, noHeaderTitle;
  Ref<TextureFetchAsync> textureFetchAsync;
  Ref<Button> viewButton;
};
}  // namespace Corvid
