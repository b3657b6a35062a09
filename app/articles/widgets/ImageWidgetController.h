// ImageWidgetController: a picture in an article.
#pragma once
#include "app/articles/widgets/WidgetController.h"

namespace Corvid {
class ArticlePicture;

struct GraphicsData {
  std::string Url;  // the name of the file in the news folder
};

class ImageWidgetController final : public WidgetControllerOf<GraphicsData> {
 private:
  void ShowData(const GraphicsData& data) override;

  Ref<ArticlePicture> widgetImage;
};
}  // namespace Corvid
